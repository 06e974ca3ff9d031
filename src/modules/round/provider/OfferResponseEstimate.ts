/**
 * How a bot votes on an offer, and why. An offer names one player, who gets a certain number of the remaining
 * tricks. All numbers here count tricks of that player.
 */
export interface OfferResponseEstimate {
  readonly agree: boolean;
  readonly reason: {
    /** The bot agrees without any calculation, because no result could be better for it. */
    readonly noCountAccept?: boolean;
    readonly offerContract?: number;
    /** The fewest tricks that the player named in the offer may still take if the deal goes on. */
    readonly minContract?: number;
    /** The most tricks that the player named in the offer may still take if the deal goes on. */
    readonly maxContract?: number;
  };
}
