/** Begins the part that tells the size. Browsers know more kinds of it, which keep a picture in layers. */
const FRAME_MARKERS = new Set([0xc0, 0xc1]);

/** Begins the points themselves. */
const SCAN_MARKER = 0xda;

/** What may stand before them. Of others the length is read in another way, and a browser would find another size. */
const isSkipped = (marker: number) =>
  [0xc4, 0xdb, 0xdd, 0xfe].includes(marker) || (marker >= 0xe0 && marker <= 0xef);

/**
 * The longer side of a JPEG in points, read from its head; nothing where the content is no such picture, or packs its points more
 * than once. One in layers, or with its colours apart, can do so forty thousand times, and everybody who sees it waits for seconds.
 */
export function jpegSize(content: Uint8Array): number | undefined {
  const data = Buffer.from(content.buffer, content.byteOffset, content.length);
  if (data.length < 4 || data.readUInt16BE(0) !== 0xffd8) return undefined;
  let frame: { readonly size: number; readonly colours: number } | undefined;
  // Parts follow each other, each with its marker and its length.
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
