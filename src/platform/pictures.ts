/** Loaded and decoded pictures. As long as this list is kept, the browser can draw them without delay. */
export type LoadedPictures = readonly HTMLImageElement[];

/** All calls of `loadPictures` that are in progress. */
const loading = new Set<Promise<LoadedPictures>>();

/** Waits until every call of `loadPictures` has finished or failed. */
export async function whenPicturesLoaded(): Promise<void> {
  while (loading.size > 0) await Promise.allSettled(loading);
}

/** Loads and decodes pictures. Rejects if one of them fails. */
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
 * Maximum number of users' pictures that are loaded at the same time. Lists show dozens of them, and they can
 * be large. On a slow connection, loading all at once would block everything else for a minute.
 */
const MAX_LOADING = 2;

const loaded = new Set<string>();
/** Functions that start to load one picture each. The picture that was requested first comes first. */
const waiting = new Set<() => void>();
let numLoading = 0;

/** Whether `loadInTurn` has already loaded this picture. */
export const isLoaded = (address: string): boolean => loaded.has(address);

/** Loads a user's picture when fewer than `MAX_LOADING` are loading. Returns a function that cancels this. */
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
