/** What the deal of a quest is played for, and by whom. */
export type ReplayMode =
  /** The user plays an attempt, which the server will judge. */
  | 'ATTEMPT'
  /** The user plays a finished quest again, as both defenders. */
  | 'DEFENDER'
  /** The user plays a finished quest again, as the misère player. */
  | 'PLAYER'
  /** Bots show the solution, one trick at a time. */
  | 'SOLUTION';
