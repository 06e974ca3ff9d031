/** A picture that is no card. */
export interface Picture {
  readonly key: string;
  readonly svg: string;
  /** Its width in pixels. */
  readonly width: number;
  /** How many colours it keeps. */
  readonly colors: number;
}

export function canvas(width: number, height: number, content: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${content}</svg>`;
}
