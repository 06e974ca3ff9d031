import type { Page } from 'playwright-core';

export interface Frame {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** The quality of the WebP files, from 0 to 1. */
const QUALITY = 0.6;

/** Returns a screenshot of a page, or of a part of it, as a WebP file. */
export async function photograph(page: Page, clip?: Frame): Promise<Buffer> {
  const png = await page.screenshot({ clip });
  const webp = await page.evaluate(
    async ([data, quality]) => {
      const image = new Image();
      image.src = `data:image/png;base64,${data}`;
      await image.decode();
      const canvas = Object.assign(document.createElement('canvas'), {
        width: image.width,
        height: image.height,
      });
      canvas.getContext('2d')!.drawImage(image, 0, 0);
      return canvas.toDataURL('image/webp', quality).split(',')[1]!;
    },
    [png.toString('base64'), QUALITY] as const,
  );
  return Buffer.from(webp, 'base64');
}
