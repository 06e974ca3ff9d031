/** How a bot votes on an offer, and why. Numbers are tricks that the offer's target still takes. */
export interface OfferResponseEstimate {
  readonly agree: boolean;
  readonly reason: {
    /** The offer gives the voter the best possible result, so nothing had to be calculated. */
    readonly noCountAccept?: boolean;
    readonly offerContract?: number;
    /** The fewest tricks that the target can expect if the deal goes on. */
    readonly minContract?: number;
    /** The most tricks that the target can expect if the deal goes on. */
    readonly maxContract?: number;
  };
}
