import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { getPreset } from './ConventionConfig';
import type { ConventionOptions } from './ConventionOptions';
import { SPECIALS, type Specials } from './Specials';

const MARKED_OPTIONS = [
  'pass_exit',
  'pass_progression',
  'pass_show_talon',
  'give_up',
  'gentlemen',
  'responsible',
  'stalingrad',
  'pass_soft_exit',
  'check_10',
] as const satisfies (keyof ConventionOptions)[];

/**
 * Returns which of the `MARKED_OPTIONS` differ from the preset, as a number with a bit for each entry of
 * `SPECIALS`.
 */
export function ofConvention(convention: ConventionOptions): number {
  const preset = getPreset(convention.name);
  return MARKED_OPTIONS.filter((option) => convention[option] !== preset[option])
    .map((option) => specialOf(option, convention[option]))
    .reduce((mask, special) => mask | (1 << SPECIALS.indexOf(special)), 0);
}

const specialOf = (option: string, value: string | boolean): Specials =>
  (typeof value === 'string' ? value : `${option}_${value}`.toUpperCase()) as Specials;

/** Names the changed options in the current language. If there are none, returns one text that says so. */
export function toLanguageStrings(mask: number | null | undefined): string[] {
  const traits = SPECIALS.filter((_, bit) => (mask ?? 0) & (1 << bit));
  return traits.length > 0
    ? traits.map((special) => LanguageTranslations[`TRAIT_${special}`])
    : [LanguageTranslations.TRAIT_NONE];
}
