/** A vote on an offer, in tricks that its target still takes. */
export interface OfferResponseEstimate {
  readonly agree: boolean;
  readonly reason: {
    /** Nothing better is possible, so nothing was worked out. */
    readonly noCountAccept?: boolean;
    readonly offerContract?: number;
    /** What the cards are worth. */
    readonly minContract?: number;
    readonly maxContract?: number;
  };
}
