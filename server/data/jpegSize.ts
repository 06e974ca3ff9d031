/**
 * Begins the part that tells the size, where each point is packed once, as browsers do it. A picture in layers can have
 * forty thousand of them, and everybody who sees it waits for seconds.
 */
const FRAMES = new Set([0xc0, 0xc1]);

/** What may stand before it. Of others the length is read in another way, and a browser would find another size. */
const isPassed = (kind: number) => [0xc4, 0xdb, 0xdd, 0xfe].includes(kind) || (kind >= 0xe0 && kind <= 0xef);

/** The longer side of a JPEG in points, read from its head; nothing where the content is no such picture. */
export function jpegSize(content: Uint8Array): number | undefined {
  const data = Buffer.from(content.buffer, content.byteOffset, content.length);
  if (data.length < 4 || data.readUInt16BE(0) !== 0xffd8) return undefined;
  // Parts follow each other, each with its kind and its length.
  for (let at = 2; at + 9 <= data.length && data[at] === 0xff; at += 2 + data.readUInt16BE(at + 2)) {
    if (isPassed(data[at + 1]!) && data.readUInt16BE(at + 2) >= 2) continue;
    if (!FRAMES.has(data[at + 1]!)) return undefined;
    const [height, width] = [data.readUInt16BE(at + 5), data.readUInt16BE(at + 7)];
    return height > 0 && width > 0 ? Math.max(height, width) : undefined;
  }
  return undefined;
}
