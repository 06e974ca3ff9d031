/**
 * Markers of the JPEG segment that contains the picture's size. Progressive JPEGs use other markers, and are
 * refused.
 */
const FRAME_MARKERS = new Set([0xc0, 0xc1]);

/** Marker of the JPEG segment that contains the pixels. */
const SCAN_MARKER = 0xda;

/**
 * Whether a JPEG segment before the pixels can be skipped. Files with any unknown segment are refused: a
 * browser might read its length differently, and then find another picture size further on.
 */
const isSkipped = (marker: number) =>
  [0xc4, 0xdb, 0xdd, 0xfe].includes(marker) || (marker >= 0xe0 && marker <= 0xef);

/**
 * Returns the longer side of a JPEG in pixels, or `undefined` if the content isn't an ordinary JPEG, which
 * stores all pixels in one pass. Progressive JPEGs, and those that store each colour separately, can contain
 * forty thousand passes, and would keep every device that shows them busy for seconds.
 */
export function jpegSize(content: Uint8Array): number | undefined {
  const data = Buffer.from(content.buffer, content.byteOffset, content.length);
  if (data.length < 4 || data.readUInt16BE(0) !== 0xffd8) return undefined;
  let frame: { readonly size: number; readonly colours: number } | undefined;
  // A JPEG file consists of segments. Each begins with a marker and its length.
  for (let at = 2; at + 9 <= data.length && data[at] === 0xff; at += 2 + data.readUInt16BE(at + 2)) {
    const marker = data[at + 1]!;
    if (isSkipped(marker) && data.readUInt16BE(at + 2) >= 2) continue;
    if (frame) return marker === SCAN_MARKER && data[at + 4] === frame.colours ? frame.size : undefined;
    if (!FRAME_MARKERS.has(marker)) return undefined;
    const [height, width] = [data.readUInt16BE(at + 5), data.readUInt16BE(at + 7)];
    if (height === 0 || width === 0) return undefined;
    frame = { size: Math.max(height, width), colours: data[at + 9]! };
  }
  return undefined;
}
