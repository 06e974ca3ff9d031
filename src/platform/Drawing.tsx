import type { CSSProperties } from 'react';

interface Shape {
  /** In the language of SVG paths. */
  readonly path: string;
  readonly fill?: string;
  readonly line?: string;
  readonly lineWidth?: number;
}

interface DrawingProps {
  readonly width: number;
  readonly height: number;
  /** The point 0, 0 is its middle, not its top left corner. */
  readonly isCentered?: boolean;
  /** The lower ones first. */
  readonly shapes: readonly Shape[];
}

/** Shapes that are worked out from figures. What they tell, a text beside them tells as well. */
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
