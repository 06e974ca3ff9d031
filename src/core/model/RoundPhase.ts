/** Where a deal stands. Phases are compared as numbers: play lies between 199 and 1000. */
export type RoundPhase = number;

const NAMES = {
  TRADE_START: 100,
  /** The trade is over; the talon is not shown yet, or the all-pass contract not set. */
  TRADE_CYCLE_COMPLETE: 101,
  /** The declarer holds the talon and must drop two cards. */
  TRADE_CYCLE_COMPLETE_TALON_VERIFIED: 102,
  /** The declarer names the contract. */
  TRADE_CYCLE_COMPLETE_DROP_COMMITED: 103,
  TRADE_REPLY_CYCLE_START: 104,
  /** Open or closed whist is to be chosen. */
  TRADE_REPLY_PHASE_SELECT: 105,
  /** A bound to compare with; no deal is ever in it. */
  TRADE_COMPLETE: 199,
  WHIST_OPEN: 200,
  WHIST_CLOSED: 201,
  MISERE: 202,
  PASSOUT: 203,
  COMPLETE: 1000,
} as const;

export const RoundPhase = {
  ...NAMES,

  toString(phase: RoundPhase): string {
    const known = Object.entries(NAMES).find(([, number]) => number === phase);
    return known ? known.join(' ') : 'UNKNOWN -1';
  },
};
