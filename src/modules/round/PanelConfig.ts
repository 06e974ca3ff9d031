export interface PanelButton {
  /** Write the label as a getter, so that it follows a change of language while the panel is open. */
  readonly label: string;
  /** Called after the button has closed the panel. */
  readonly callback?: () => void;
}

/** A panel with a question and two answers. */
export interface PanelConfig {
  readonly id: string;
  readonly header?: string;
  /**
   * The question for screen readers, if there is no `header`. Sighted users understand it from the buttons.
   */
  readonly spokenHeader?: string;
  readonly left: PanelButton;
  readonly right: PanelButton;
}
