/** Pictures that are loaded and decoded: they are drawn at once as long as somebody holds them. */
export type LoadedPictures = readonly HTMLImageElement[];

/** Rejects when one of them cannot be had. */
export function loadPictures(addresses: readonly string[]): Promise<LoadedPictures> {
  return Promise.all(
    addresses.map(async (address) => {
      const picture = new Image();
      picture.src = address;
      await picture.decode();
      return picture;
    }),
  );
}
