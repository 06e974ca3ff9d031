/** A bar of a chart. */
export interface BarItem {
  readonly label: string;
  readonly value: number;
  readonly color: string;
  /** A part of `value`, drawn inside the bar in a colour of its own. */
  readonly valueB?: number;
  readonly colorB?: string;
}

/** A slice of a pie chart. Its value is in percent. */
export interface PieItem {
  readonly name: string;
  readonly value: number;
  readonly color: string;
}

/** The colours of bars and slices. */
export const ChartColors = {
  won: '#009588',
  lost: '#F44336',
  /** The colour of whisted deals, and of bids that would have been possible. */
  whist: '#1565C0',
  neutral: '#BDBDBD',
  allPass: '#757575',
  incomplete: '#EF9A9A',
  didBid: '#80CBC4',
  allContracts: 'rgb(83,106,133)',
} as const;
