import type { ConventionName } from '../ConventionName';

export const PASS_EXITS = ['PASS_EXIT_6666', 'PASS_EXIT_6777', 'PASS_EXIT_6788', 'PASS_EXIT_678678'] as const;
export type PassExit = (typeof PASS_EXITS)[number];

export const PASS_PROGRESSIONS = [
  'PASS_PROGRESSION_1111',
  'PASS_PROGRESSION_1222',
  'PASS_PROGRESSION_1233',
  'PASS_PROGRESSION_1234',
  'PASS_PROGRESSION_1244',
  'PASS_PROGRESSION_1248',
  'PASS_PROGRESSION_123123',
] as const;
export type PassProgression = (typeof PASS_PROGRESSIONS)[number];

/**
 * Progressions in which the factor for the scores of all-pass deals grows without limit. Tables with ratings
 * refuse them.
 */
export const ENDLESS_PROGRESSIONS: readonly PassProgression[] = [
  'PASS_PROGRESSION_1248',
  'PASS_PROGRESSION_1234',
];

export const STALINGRADS = ['STALINGRAD_OFF', 'STALINGRAD_6', 'STALINGRAD_MIN_GAME'] as const;
export type Stalingrad = (typeof STALINGRADS)[number];

/** The options of a convention that players can change. */
export interface ConventionOptions {
  readonly name: ConventionName;
  readonly numPlayers: number;
  /**
   * The size of a pool. The game ends when every pool has reached it or, under the Leningrad rules, when all
   * pools together hold this number times the number of players.
   */
  readonly pool: number;
  /** Whether all-pass play turns up a talon card for each of the first two tricks, which follow its suit. */
  readonly pass_show_talon: boolean;
  /** Whether the lowest bid allowed goes back to six after a certain number of all-pass deals in a row. */
  readonly pass_soft_exit: boolean;
  /**
   * Whether deals that don't count as played can also end a series of all-pass deals, for example a misère or
   * a contract that nobody whisted (see `AllPassRules.isRoundPlayed`).
   */
  readonly pass_exit_on_nonwhist: boolean;
  /** Whether a failed contract also ends a series of all-pass deals. */
  readonly pass_exit_on_lost: boolean;
  /** How the lowest allowed bid rises with each all-pass deal in a row: 6777 means to seven, then no more. */
  readonly pass_exit: PassExit;
  /** The factors for pool and penalty points of all-pass deals in a row: 1233 means 1, 2, then always 3. */
  readonly pass_progression: PassProgression;
  /** Whether all-pass play only charges the tricks beyond the lowest number that anybody took. */
  readonly pass_amnesty: boolean;
  /** Whether a contract of ten is always whisted with open cards, without points for the defenders. */
  readonly check_10: boolean;
  /** Whether the declarer may give up after taking the talon, except on a misère. */
  readonly give_up: boolean;
  /** Whether a defender who passed gets half of the whists for the defenders' tricks if a contract fails. */
  readonly gentlemen: boolean;
  /**
   * Whether defenders who take too few tricks are charged all penalty points, not half of them. Against a
   * contract of nine, they always are.
   */
  readonly responsible: boolean;
  /**
   * The contract in spades that both defenders have to whist, if any (forced whist). Not in games for two.
   */
  readonly stalingrad: Stalingrad;
  /** Whether a declarer who leads sees the defenders' open cards before the lead, not after it. */
  readonly first_move_open: boolean;
  /** Whether half-whist is allowed against contracts of six and seven. */
  readonly halfwhist: boolean;
}

/** The scores that follow from the convention. Players can't change them. */
export interface ConventionScores {
  /** How many whists a point in the pool is worth at the end of the game. */
  readonly poolToWhist: number;
  /** How many whists a penalty point costs at the end of the game. */
  readonly heapToWhist: number;
  /** Penalty points for each trick taken in all-pass play, or 0 if `passoutTrickToWhist` is set. */
  readonly passoutTrickToHeap: number;
  /**
   * Whists for the player who took the fewest tricks in an all-pass deal, for each trick of the others. 0 if
   * all-pass deals are charged in penalty points instead.
   */
  readonly passoutTrickToWhist: number;
  /** Points for the pool of a player who took no trick in all-pass play. */
  readonly passoutTrickToPool: number;
}

export type ConventionPreset = ConventionOptions & ConventionScores;
