export interface HintItem {
  readonly value: string;
  readonly comment: string;
}

export interface HintDetails {
  readonly label: string;
  readonly info: string;
  readonly items: readonly HintItem[];
}

/** Advice for the step that the deal waits for, as its window shows it. */
export interface HintData {
  readonly header: string;
  /** By what the user may know. */
  readonly hint: HintItem;
  /** By all cards. */
  readonly cheat_hint?: HintItem;
  /** The candidates behind the advice. */
  readonly details?: readonly HintDetails[];
  /** There is no advice; the comment says why. */
  readonly isInvalid?: boolean;
}
