/** Colours that have a meaning. Colours that are only decoration are written in the styles of the views. */
export const Colors = {
  /** Main text, and the background of the header bars at the table. */
  text: 'rgb(31,48,62)',
  /** Window headers, labels, links, and tabs that are not selected. */
  secondary: 'rgb(83,106,133)',
  /** Text and outlines on a dark background. */
  onDark: '#F0F0F0',
  /** Notes, and the labels of values. */
  muted: 'rgb(117,117,117)',
  /** Hairlines, dividers, and anything that is disabled. */
  hairline: '#c1c1c1',
  /** The selected tab, totals on the score sheet, and links in articles. */
  accent: '#00756A',
  /** The main button of a window, the bar below the active tab, and progress. */
  action: '#FECB58',
  /** Places on a leaderboard, and rewards. */
  place: '#ffb300',
  /** A darker form of `place` for text on a light background. */
  placeText: '#8A5A00',
  danger: '#D32F2F',
  /** The dimmed screen behind an alert. */
  backdrop: 'rgba(0,0,0,0.4)',
} as const;
