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

/** They grow without end, which is too much luck for a league with ratings. */
export const ENDLESS_PROGRESSIONS: readonly PassProgression[] = [
  'PASS_PROGRESSION_1248',
  'PASS_PROGRESSION_1234',
];

export const STALINGRADS = ['STALINGRAD_OFF', 'STALINGRAD_6', 'STALINGRAD_MIN_GAME'] as const;
export type Stalingrad = (typeof STALINGRADS)[number];

/** What the players choose of a convention. */
export interface ConventionOptions {
  readonly name: ConventionName;
  readonly numPlayers: number;
  /** The pool that ends the game. */
  readonly pool: number;
  /** In all-pass play the talon's cards are turned up in the first two tricks and set their suit. */
  readonly pass_show_talon: boolean;
  /** The start contract drops back to six from time to time in a series of all-pass deals. */
  readonly pass_soft_exit: boolean;
  /** A deal that nobody whisted ends the series. */
  readonly pass_exit_on_nonwhist: boolean;
  /** A failed contract ends the series. */
  readonly pass_exit_on_lost: boolean;
  /** Start contracts through a series. */
  readonly pass_exit: PassExit;
  /** Multipliers of the scores through a series. */
  readonly pass_progression: PassProgression;
  /** Only the tricks above the fewest that anybody took count for the heap. */
  readonly pass_amnesty: boolean;
  /** A ten is whisted, openly, and scored without whists. */
  readonly check_10: boolean;
  /** The declarer may concede after taking the talon. */
  readonly give_up: boolean;
  /** The whists on a failed contract are shared with the defender who passed. */
  readonly gentlemen: boolean;
  /** A defender short of the obligation writes the full heap instead of half. */
  readonly responsible: boolean;
  /** The contract in spades that must be whisted. */
  readonly stalingrad: Stalingrad;
  /** In open whist the cards are shown before the declarer's first lead. */
  readonly first_move_open: boolean;
  /** Half-whist is allowed on six and seven. */
  readonly halfwhist: boolean;
}

/** How a preset settles the scores; no option changes it. */
export interface ConventionScores {
  readonly poolToWhist: number;
  readonly heapToWhist: number;
  readonly passoutTrickToHeap: number;
  /** 0 when all-pass deals are scored by heap. */
  readonly passoutTrickToWhist: number;
  readonly passoutTrickToPool: number;
}

export type ConventionPreset = ConventionOptions & ConventionScores;
