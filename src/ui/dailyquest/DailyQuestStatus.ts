/** How it stands with the quest of the day. Each `time` is in whole seconds from now. */
export type DailyQuestStatus =
  /** What is stored is being read. */
  | { readonly type: 'Loading' }
  | { readonly type: 'FirstTime' }
  | { readonly type: 'HaveCurrent'; readonly time: number }
  /** The device's clock says so, and may be wrong. Only the server knows how the quest has ended. */
  | { readonly type: 'TimeUp' }
  /** The quest is over, and the user has not seen its result: it is expired (0), finished (1), or tried too often (2). */
  | { readonly type: 'RequiresConfirm'; readonly reason: number }
  | { readonly type: 'FetchNotAvailable'; readonly time: number }
  | { readonly type: 'NextAvailable' }
  | { readonly type: 'NextNotAvailable'; readonly time: number };
