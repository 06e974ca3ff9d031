const ALL = ['not_set', 'pass', 'misere', 'SIX', 'SEVEN', 'EIGHT', 'NINE', 'TEN'] as const;

/** What a contract is, whatever its suit. */
export type BidType = (typeof ALL)[number];

export const BidType = { ALL: ALL as readonly BidType[] };
