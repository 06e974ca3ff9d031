/**
 * The state of the quest of the day. `time` is the number of seconds until the next quest, or until the app
 * may ask for one again.
 */
export type DailyQuestStatus =
  /** The stored quest is still being read. */
  | { readonly type: 'Loading' }
  | { readonly type: 'FirstTime' }
  | { readonly type: 'HaveCurrent'; readonly time: number }
  /** The quest has expired, as far as the device can tell. Only the server knows how it ended. */
  | { readonly type: 'TimeUp' }
  /**
   * The quest is over, but the user hasn't seen its result. `reason` is 0 if the time ran out, 1 if the quest
   * was finished in time, and 2 if no attempts are left.
   */
  | { readonly type: 'RequiresConfirm'; readonly reason: number }
  | { readonly type: 'FetchNotAvailable'; readonly time: number }
  | { readonly type: 'NextAvailable' }
  | { readonly type: 'NextNotAvailable'; readonly time: number };
