/** How far a report has come. */
export type SendStatus =
  | { readonly type: 'READY' | 'SENDING' | 'DONE' }
  /** With what the user is told. */
  | { readonly type: 'ERROR'; readonly error: string };
