/** How far the sending of a report has got. */
export type SendStatus =
  | { readonly type: 'READY' | 'SENDING' | 'DONE' }
  /** `error` is the message for the user. */
  | { readonly type: 'ERROR'; readonly error: string };
