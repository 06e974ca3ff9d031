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
  /** What a bot would do that knows as much as the user. */
  readonly hint: HintItem;
  /** What a bot would do that sees all cards. */
  readonly cheat_hint?: HintItem;
  /** Lists of the cards or drops that the bot has considered. */
  readonly details?: readonly HintDetails[];
  /** There is no advice. The comment of `hint` says why. */
  readonly isInvalid?: boolean;
}
