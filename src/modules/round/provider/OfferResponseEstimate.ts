/**
 * How a bot votes on an offer, and why. An offer fixes how many of the remaining tricks one player gets, its
 * target. All numbers here are remaining tricks of that player.
 */
export interface OfferResponseEstimate {
  readonly agree: boolean;
  readonly reason: {
    /** The offer gives the voter the best possible result, so nothing had to be calculated. */
    readonly noCountAccept?: boolean;
    readonly offerContract?: number;
    /** The fewest tricks that the player named in the offer may still take if the deal goes on. */
    readonly minContract?: number;
    /** The most tricks that the player named in the offer may still take if the deal goes on. */
    readonly maxContract?: number;
  };
}
