interface Area {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Lets the user choose a picture. Returns a URL that works in this page, or `undefined` if they cancel. */
export function choosePicture(): Promise<string | undefined> {
  const field = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*' });
  return new Promise((resolve) => {
    field.onchange = () => resolve(field.files?.[0] && URL.createObjectURL(field.files[0]));
    field.oncancel = () => resolve(undefined);
    field.click();
  });
}

async function loadPicture(address: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  return picture;
}

/** Whether the browser can show the file as a picture. */
export const isPicture = (address: string): Promise<boolean> =>
  loadPicture(address).then(
    () => true,
    () => false,
  );

/** Frees the memory of a picture from `choosePicture`. Its URL no longer works afterwards. */
export const forgetPicture = (address: string): void => URL.revokeObjectURL(address);

/**
 * Returns a square part of a picture as a JPEG file, at most `size` pixels wide. Rejects if the browser can't
 * read the picture.
 */
export async function cropPicture(
  address: string,
  { x, y, width, height }: Area,
  size: number,
): Promise<Uint8Array> {
  const picture = await loadPicture(address);
  const side = Math.round(Math.min(size, width));
  const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side });
  const pen = canvas.getContext('2d')!;
  // JPEG has no transparency: without a white background, transparent parts would become black.
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, side, side);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(picture, x, y, width, height, 0, 0, side, side);
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.9));
  if (!file) throw new Error('The picture cannot be drawn');
  return new Uint8Array(await file.arrayBuffer());
}
