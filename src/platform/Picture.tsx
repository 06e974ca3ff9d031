import type { CSSProperties } from 'react';

interface PictureProps {
  readonly uri: string;
  readonly width: number;
  readonly height: number;
  /** Drawn as a shape of this colour. */
  readonly tint?: string;
}

/** A picture that is there with the frame in which it is asked for: one that replaces another never flashes. */
export function Picture({ uri, width, height, tint }: PictureProps) {
  if (tint === undefined) {
    return (
      <img src={uri} width={width} height={height} alt="" draggable={false} decoding="sync" style={block} />
    );
  }
  const mask = `url("${uri}") 0 0 / 100% 100%`;
  return <div style={{ width, height, backgroundColor: tint, mask, WebkitMask: mask }} />;
}

const block: CSSProperties = { display: 'block' };

/** A picture of a screen, taken at two dots a point. It keeps its size where there is room, and else its shape. */
export const ScreenPicture = ({ uri }: { uri: string }) => (
  <img srcSet={`${uri} 2x`} alt="" draggable={false} style={screen} />
);

const screen: CSSProperties = { display: 'block', maxWidth: '90%', borderRadius: 12 };
