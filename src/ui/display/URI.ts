/** A picture in the form that image views expect. */
interface Picture {
  readonly uri: string;
}

const files = import.meta.glob<string>(
  [
    '../../../resources/cards/*/*.png',
    '../../../resources/images/*.png',
    '../../../resources/articles/*.webp',
  ],
  { eager: true, query: '?url&no-inline', import: 'default' },
);

const articles = import.meta.glob<string>('../../../resources/articles/*.{xml,md}', {
  query: '?raw',
  import: 'default',
});

/** Returns the name of a file without folder and extension. */
const keyOf = (path: string): string => path.slice(path.lastIndexOf('/') + 1, path.lastIndexOf('.'));

const texts = new Map(Object.entries(articles).map(([path, load]) => [keyOf(path), load]));

/**
 * Finds pictures and articles by the name of their file, without extension. For example, "default_37" is the
 * ace of hearts in the default deck, and "default_card_back" is the back of its cards.
 */
export const URI = {
  map: new Map<string, Picture>(Object.entries(files).map(([path, uri]) => [keyOf(path), { uri }])),

  get: (key: string): Picture | undefined => URI.map.get(key),

  /** Loads the text of an article. */
  getText: (key: string): Promise<string> | undefined => texts.get(key)?.(),
};
