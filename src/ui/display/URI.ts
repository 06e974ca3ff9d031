/** A picture as an image view takes it. */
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

/** A file's name without its extension. */
const keyOf = (path: string): string => path.slice(path.lastIndexOf('/') + 1, path.lastIndexOf('.'));

const texts = new Map(Object.entries(articles).map(([path, load]) => [keyOf(path), load]));

/**
 * The table of pictures and articles, by the names of their files: "back", "ico_suit0"; "default_37" is the ace of hearts of
 * the default deck, "default_card_back" its back.
 */
export const URI = {
  map: new Map<string, Picture>(Object.entries(files).map(([path, uri]) => [keyOf(path), { uri }])),

  get: (key: string): Picture | undefined => URI.map.get(key),

  /** An article is loaded when it is read. */
  getText: (key: string): Promise<string> | undefined => texts.get(key)?.(),
};
