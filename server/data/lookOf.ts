/** Cyrillic letters that look like Latin ones, small or capital. */
const LOOKS = {
  а: 'a',
  в: 'b',
  е: 'e',
  к: 'k',
  м: 'm',
  н: 'h',
  о: 'o',
  р: 'p',
  с: 'c',
  т: 't',
  у: 'y',
  х: 'x',
};

/**
 * What a name in small letters looks like, as SQL: "сара" in Cyrillic letters and "capa" in Latin ones are equal. The database
 * has an index of it, which another expression would not use.
 */
export const lookOf = (name: string): string =>
  Object.entries(LOOKS).reduce((sql, [letter, like]) => `replace(${sql}, '${letter}', '${like}')`, name);
