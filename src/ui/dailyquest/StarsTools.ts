import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';

/** The stars that a quest can earn. Each is rewarded with one unit of energy. */
export type Stars = 0 | 1 | 2 | 3;

export const STARS: readonly Stars[] = [0, 1, 2, 3];

/**
 * Computes the stars of a quest. `attempts` contains how many tricks the misère player took in each attempt,
 * and `goal` how many they can be forced to take.
 * - 0 stars: the misère player never took a trick.
 * - 1 star: they took some, but always fewer than `goal`.
 * - 2 stars: an attempt reached `goal`.
 * - 3 stars: the first attempt reached it, and no later one was better.
 */
export function stars(attempts: readonly number[], goal: number): Stars {
  const best = Math.max(0, ...attempts);
  if (best === 0) return 0;
  if (best < goal) return 1;
  return attempts[0] === best ? 3 : 2;
}

export const toLabel = (count: Stars): string => LanguageTranslations[`DQ_STARS_REASON_${count}_LABEL`];

const COLORS = ['#EF5350', '#DCEDC8', '#9CCC65', '#689F38'] as const;

export const toColor = (count: Stars): string => COLORS[count];

/** Counts how many results earned 0, 1, 2 and 3 stars. */
export function countStars(results: readonly Stars[]): readonly number[] {
  return STARS.map((count) => results.filter((result) => result === count).length);
}
