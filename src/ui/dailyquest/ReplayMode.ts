/** Who plays the deal of a quest, and what for. */
export type ReplayMode =
  /** The user plays an attempt, which the server will judge. */
  | 'ATTEMPT'
  /** The user plays a finished quest again, as both defenders. */
  | 'DEFENDER'
  /** The user plays a finished quest again, as the misère player. */
  | 'PLAYER'
  /** Bots show the solution, one trick at a time. */
  | 'SOLUTION';
