/** Cyrillic letters and the Latin ones that they look like, either as small or as capital letters. */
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
 * Returns an SQL expression for what a lower-case name looks like. Its value is the same for "сара" in
 * Cyrillic and "capa" in Latin letters. Don't change the expression: the database has an index for exactly
 * this one.
 */
export const lookOf = (name: string): string =>
  Object.entries(LOOKS).reduce((sql, [letter, like]) => `replace(${sql}, '${letter}', '${like}')`, name);
