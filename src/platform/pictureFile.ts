interface Area {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Lets the user choose a picture, and gives its address within the page; nothing when he thinks better of it. */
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

/** Whether the browser can show what the user has chosen. */
export const isPicture = (address: string): Promise<boolean> =>
  loadPicture(address).then(
    () => true,
    () => false,
  );

/** The address leads nowhere from then on. */
export const forgetPicture = (address: string): void => URL.revokeObjectURL(address);

/** The square part of a picture as a JPEG file, at most `size` wide. Rejects when it is no picture. */
export async function cropPicture(
  address: string,
  { x, y, width, height }: Area,
  size: number,
): Promise<Uint8Array> {
  const picture = await loadPicture(address);
  const side = Math.round(Math.min(size, width));
  const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side });
  const pen = canvas.getContext('2d')!;
  // What is transparent would turn black.
  pen.fillStyle = 'white';
  pen.fillRect(0, 0, side, side);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(picture, x, y, width, height, 0, 0, side, side);
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.9));
  if (!file) throw new Error('The picture cannot be drawn');
  return new Uint8Array(await file.arrayBuffer());
}
