/** Colours that have a meaning. Colours that are only decoration are written in the styles of the views. */
export const Colors = {
  /** The colour of main text, and of dark header bars. */
  text: 'rgb(31,48,62)',
  /** The colour of window headers, labels, links, and tabs that are not selected. */
  secondary: 'rgb(83,106,133)',
  /** The colour of text and outlines on a dark background. */
  onDark: '#F0F0F0',
  /** The colour of notes, and of the labels of values. */
  muted: 'rgb(117,117,117)',
  /** The colour of thin lines and dividers, and of anything that is disabled. */
  hairline: '#c1c1c1',
  /** The colour of the selected tab, totals on the score sheet, and links in articles. */
  accent: '#00756A',
  /** The colour of a window's main button, the bar below the active tab, and lines that show progress. */
  action: '#FECB58',
  /** The colour of places on a leaderboard, and of rewards. */
  place: '#ffb300',
  /** A darker form of the colour `place`, for text on a light background. */
  placeText: '#8A5A00',
  danger: '#D32F2F',
  /** The colour that dims the screen behind an alert. */
  backdrop: 'rgba(0,0,0,0.4)',
} as const;
