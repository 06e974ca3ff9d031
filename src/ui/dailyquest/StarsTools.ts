import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';

/** What a quest has earned, 0 to 3. Each star is paid with one unit of energy. */
export type Stars = 0 | 1 | 2 | 3;

export const STARS: readonly Stars[] = [0, 1, 2, 3];

/** The goal counts in full when the first attempt reaches it and no later one does better. */
export function stars(attempts: readonly number[], goal: number): Stars {
  const best = Math.max(0, ...attempts);
  if (best === 0) return 0;
  if (best < goal) return 1;
  return attempts[0] === best ? 3 : 2;
}

export const toLabel = (count: Stars): string => LanguageTranslations[`DQ_STARS_REASON_${count}_LABEL`];

const COLORS = ['#EF5350', '#DCEDC8', '#9CCC65', '#689F38'] as const;

export const toColor = (count: Stars): string => COLORS[count];

/** How many of the results earned each number of stars. */
export function countStars(results: readonly Stars[]): readonly number[] {
  return STARS.map((count) => results.filter((result) => result === count).length);
}
