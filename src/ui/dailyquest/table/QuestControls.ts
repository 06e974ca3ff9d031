interface QuestButton {
  readonly label: string;
  readonly isEnabled?: boolean;
  readonly onPress: () => void;
}

/** What the panel below a quest's table says, and its buttons. */
export interface QuestControls {
  readonly header: string;
  /** Stands over the table. */
  readonly text: string;
  readonly left?: QuestButton;
  readonly right: QuestButton;
}
