interface QuestButton {
  readonly label: string;
  readonly isEnabled?: boolean;
  readonly onPress: () => void;
}

/** The texts and buttons of the panel below the table of a quest. */
export interface QuestControls {
  readonly header: string;
  /** A text below the header or, if `isSteady` is set, in place of it. */
  readonly text: string;
  /** Reserves room for a text even if there is none, so that the cards above the panel don't move. */
  readonly isSteady?: boolean;
  readonly buttons: readonly QuestButton[];
}
