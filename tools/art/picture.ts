/** A picture that isn't a card. */
export interface Picture {
  readonly key: string;
  readonly svg: string;
  /** The width of the PNG, in pixels. */
  readonly width: number;
  /** Maximum number of colours in the PNG. */
  readonly colors: number;
}

export function canvas(width: number, height: number, content: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${content}</svg>`;
}
