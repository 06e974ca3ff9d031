const ALL = ['not_set', 'pass', 'misere', 'SIX', 'SEVEN', 'EIGHT', 'NINE', 'TEN'] as const;

/** The kind of a bid or contract, regardless of its suit. */
export type BidType = (typeof ALL)[number];

export const BidType = { ALL: ALL as readonly BidType[] };
