interface QuestButton {
  readonly label: string;
  readonly isEnabled?: boolean;
  readonly onPress: () => void;
}

/** The texts and buttons of the panel below the table of a quest. */
export interface QuestControls {
  readonly header: string;
  /** A text below the header. If `isSteady` is set, it replaces the header. */
  readonly text: string;
  /** Reserves room for a text even if there is none, so that the cards above the panel don't move. */
  readonly isSteady?: boolean;
  readonly buttons: readonly QuestButton[];
}
