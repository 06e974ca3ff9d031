export interface HintItem {
  readonly value: string;
  readonly comment: string;
}

export interface HintDetails {
  readonly label: string;
  readonly info: string;
  readonly items: readonly HintItem[];
}

/** A hint for the user's next decision, in the form in which the hint window shows it. */
export interface HintData {
  readonly header: string;
  /** The advice of a bot that knows only what the user may know. */
  readonly hint: HintItem;
  /** The advice of a bot that sees all cards. */
  readonly cheat_hint?: HintItem;
  /** Lists of the cards or drops that the bot has considered. */
  readonly details?: readonly HintDetails[];
  /** There is no advice. `hint.comment` says why. */
  readonly isInvalid?: boolean;
}
