/** Position and size of the table's view, or of the area in it that the cards may use, in points. */
export interface LayoutDimensions {
  readonly width: number;
  readonly height: number;
  readonly x: number;
  readonly y: number;
}

export const LayoutDimensions = {
  /** The dimensions of a view that hasn't been measured yet. */
  DEFAULT: { width: 0, height: 0, x: 0, y: 0 } as LayoutDimensions,

  isDefault: ({ width, height }: LayoutDimensions): boolean => width <= 0 || height <= 0,

  isEqual: (a: LayoutDimensions, b: LayoutDimensions): boolean =>
    a.width === b.width && a.height === b.height && a.x === b.x && a.y === b.y,
};
