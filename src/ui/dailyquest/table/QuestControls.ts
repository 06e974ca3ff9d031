interface QuestButton {
  readonly label: string;
  readonly isEnabled?: boolean;
  readonly onPress: () => void;
}

/** What the panel below a quest's table says, and its buttons. */
export interface QuestControls {
  readonly header: string;
  /** Where there is room for only one, it takes the header's place. */
  readonly text: string;
  /** The room for the text stays when there is none, so that the cards above keep their places. */
  readonly isSteady?: boolean;
  /** The last one is the main one. */
  readonly buttons: readonly QuestButton[];
}
