/** Scales the content, turns it (in degrees clockwise), and moves it to the point. */
export function place(content: string, x: number, y: number, scale = 1, turn = 0): string {
  const rotation = turn ? ` rotate(${turn})` : '';
  const size = scale === 1 ? '' : ` scale(${round(scale)})`;
  return `<g transform="translate(${round(x)} ${round(y)})${rotation}${size}">${content}</g>`;
}

/** Draws the content twice, the second time rotated by 180 degrees around the point. */
export function twice(content: string, x: number, y: number): string {
  return `${content}<g transform="rotate(180 ${x} ${y})">${content}</g>`;
}

/** Draws the content and its mirror image on the other side of the vertical line at `x`. */
export function mirrored(content: string, x = 0): string {
  return `${content}<g transform="matrix(-1 0 0 1 ${2 * x} 0)">${content}</g>`;
}

/** Draws the content `count` times, in a circle around the origin. */
export function around(count: number, content: string): string {
  return Array.from(
    { length: count },
    (_, index) => `<g transform="rotate(${round((index * 360) / count)})">${content}</g>`,
  ).join('');
}

export function path(d: string, fill: string, more = ''): string {
  return `<path d="${d}" fill="${fill}" ${more}/>`;
}

export function line(d: string, color: string, width: number, more = ''): string {
  return `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
}

export function circle(x: number, y: number, radius: number, fill: string, more = ''): string {
  return `<circle cx="${round(x)}" cy="${round(y)}" r="${round(radius)}" fill="${fill}" ${more}/>`;
}

export function round(value: number): number {
  return Math.round(value * 100) / 100;
}
