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
  /** What is asked, for who hears the panel: without a header only the buttons tell it. */
  readonly spokenHeader?: string;
  readonly left: PanelButton;
  readonly right: PanelButton;
}
