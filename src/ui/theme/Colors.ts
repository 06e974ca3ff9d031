/** Colours that mark a role or a state. Any other colour in a view's styles is only its look. */
export const Colors = {
  /** Main text; the ground of the table's header bars. */
  text: 'rgb(31,48,62)',
  /** Window headers, labels, links, tabs that are not selected. */
  secondary: 'rgb(83,106,133)',
  /** Text and outlines on dark grounds. */
  onDark: '#F0F0F0',
  /** Notes and value labels. */
  muted: 'rgb(117,117,117)',
  /** Hairlines and dividers; what is disabled. */
  hairline: '#c1c1c1',
  /** The selected tab, totals on the score sheet, links in articles. */
  accent: '#00756A',
  /** The main action of a window; the bar under the active tab; progress. */
  action: '#FECB58',
  /** Places in a list of leaders; the reward. */
  place: '#ffb300',
  /** The same as words on a light ground. */
  placeText: '#8A5A00',
  danger: '#D32F2F',
  /** The dimmed screen behind an alert. */
  backdrop: 'rgba(0,0,0,0.4)',
} as const;
