/** How the deal of a quest is played. */
export type ReplayMode =
  /** As the attempt that counts. */
  | 'ATTEMPT'
  /** Once more, as the defenders. */
  | 'DEFENDER'
  /** Once more, as the misère player. */
  | 'PLAYER'
  /** By bots alone, trick by trick. */
  | 'SOLUTION';
