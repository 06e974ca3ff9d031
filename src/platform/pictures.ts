/** Pictures that are loaded and decoded: they are drawn at once as long as somebody holds them. */
export type LoadedPictures = readonly HTMLImageElement[];

const coming = new Set<Promise<LoadedPictures>>();

/** Ends when all pictures that have been asked for are there, or cannot be had. */
export async function whenPicturesLoaded(): Promise<void> {
  while (coming.size > 0) await Promise.allSettled(coming);
}

/** Rejects when one of them cannot be had. */
export function loadPictures(addresses: readonly string[]): Promise<LoadedPictures> {
  const pictures = Promise.all(
    addresses.map(async (address) => {
      const picture = new Image();
      picture.src = address;
      await picture.decode();
      return picture;
    }),
  );
  coming.add(pictures);
  const forget = () => coming.delete(pictures);
  pictures.then(forget, forget);
  return pictures;
}
