export interface PanelButton {
  /** Written as a getter it follows the language while the panel stands. */
  readonly label: string;
  /** The button closes the panel in any case. */
  readonly callback?: () => void;
}

/** A question with two answers. */
export interface PanelConfig {
  readonly id: string;
  readonly header?: string;
  readonly left: PanelButton;
  readonly right: PanelButton;
}
