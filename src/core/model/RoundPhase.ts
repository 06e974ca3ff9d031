/** How far a deal has got. Phases are compared as numbers: cards are played between 199 and 1000. */
export type RoundPhase = number;

const NAMES = {
  TRADE_START: 100,
  /** The bidding is over. Next the talon is shown or, if everybody passed, the all-pass contract is set. */
  TRADE_CYCLE_COMPLETE: 101,
  /** The declarer has picked up the talon and has to drop two cards. */
  TRADE_CYCLE_COMPLETE_TALON_VERIFIED: 102,
  /** The declarer has dropped two cards and has to name the contract. */
  TRADE_CYCLE_COMPLETE_DROP_COMMITED: 103,
  /** The defenders answer the contract: whist, half-whist or pass. */
  TRADE_REPLY_CYCLE_START: 104,
  /**
   * The defenders have answered the contract. If only one of them whists, that defender now chooses between
   * open and closed whist, unless the rules leave no choice.
   */
  TRADE_REPLY_PHASE_SELECT: 105,
  /** Never the phase of a deal. Only used in comparisons: cards are only played in phases above it. */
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
