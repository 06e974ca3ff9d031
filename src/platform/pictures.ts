/** Pictures that are loaded and decoded: they are drawn at once as long as somebody holds them. */
export type LoadedPictures = readonly HTMLImageElement[];

const loading = new Set<Promise<LoadedPictures>>();

/** Ends when all pictures that have been asked for are there, or cannot be had. */
export async function whenPicturesLoaded(): Promise<void> {
  while (loading.size > 0) await Promise.allSettled(loading);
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
  loading.add(pictures);
  const forget = () => loading.delete(pictures);
  pictures.then(forget, forget);
  return pictures;
}

/**
 * So many pictures of people are fetched at a time. A list has dozens, strangers choose how large they are, and on a phone's line
 * nothing else would come through for a minute.
 */
const MAX_LOADING = 2;

const loaded = new Set<string>();
const waiting = new Set<() => void>();
let numLoading = 0;

/** It is drawn without being fetched. */
export const isLoaded = (address: string): boolean => loaded.has(address);

/** Fetches a person's picture when its turn has come. Answers how to call it off. */
export function loadInTurn(address: string, onLoad: () => void): () => void {
  const picture = new Image();
  const start = () => {
    numLoading++;
    picture.onload = () => {
      loaded.add(address);
      end();
      onLoad();
    };
    picture.onerror = end;
    picture.src = address;
  };
  const end = () => {
    if (waiting.delete(start) || picture.onload === null) return;
    picture.onload = null;
    picture.onerror = null;
    if (!picture.complete) picture.src = '';
    numLoading--;
    startNext();
  };
  if (!loaded.has(address)) {
    waiting.add(start);
    startNext();
  }
  return end;
}

function startNext(): void {
  const [next] = waiting;
  if (!next || numLoading >= MAX_LOADING) return;
  waiting.delete(next);
  next();
}
