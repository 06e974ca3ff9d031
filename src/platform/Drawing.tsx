import type { CSSProperties } from 'react';

interface Shape {
  /** An SVG path, the content of its `d` attribute. */
  readonly path: string;
  readonly fill?: string;
  readonly line?: string;
  readonly lineWidth?: number;
}

interface DrawingProps {
  readonly width: number;
  readonly height: number;
  /** Whether the point (0, 0) is in the middle of the drawing instead of its top left corner. */
  readonly isCentered?: boolean;
  /** Later shapes are drawn over earlier ones. */
  readonly shapes: readonly Shape[];
}

/**
 * Draws shapes, such as a chart. Screen readers skip it, so the same information has to be near it as text.
 */
export const Drawing = ({ width, height, isCentered = false, shapes }: DrawingProps) => (
  <svg
    width={width}
    height={height}
    viewBox={`${isCentered ? `${-width / 2} ${-height / 2}` : '0 0'} ${width} ${height}`}
    style={block}
    aria-hidden="true"
  >
    {shapes.map(({ path, fill = 'none', line, lineWidth }, index) => (
      <path key={index} d={path} fill={fill} stroke={line} strokeWidth={lineWidth} strokeLinejoin="round" />
    ))}
  </svg>
);

const block: CSSProperties = { display: 'block' };
