/*
 * Checks that a convention takes its fixed scores from the named preset and derives its contract
 * tables from them and from `check_10`. The options are also turned into a bit mask of traits, and
 * that mask into texts. `create` lays the options of a test row over a preset.
 */
import { expect, test } from 'vitest';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { Convention } from './Convention';
import type { ConventionName } from './ConventionName';
import { getPreset } from './convention/ConventionConfig';
import type { ConventionOptions } from './convention/ConventionOptions';
import * as ConventionSpecials from './convention/ConventionSpecials';

const create = (name: ConventionName, options: Partial<ConventionOptions> = {}) =>
  new Convention({ ...getPreset(name), ...options });

test('the scores follow from the preset, and those of a contract of ten from "check_10"', () => {
  const leningrad = Convention.createDefault('Leningrad');
  // With `heapToPool` at 2, the penalty and whist tables are the basic ones doubled: a contract of
  // seven gives 4 * 2 = 8.
  expect(leningrad).toMatchObject({ heapToPool: 2, poolToWhist: 20, passoutTrickToPool: 2 });
  expect(leningrad.contractTrickToHeap).toEqual({ 0: 20, 6: 4, 7: 8, 8: 12, 9: 16, 10: 20 });
  expect(leningrad.contractTrickToWhist).toEqual({ 0: 0, 6: 4, 7: 8, 8: 12, 9: 16, 10: 20 });

  // The constructor reads `poolToWhist` from the preset, so the 20 passed here has no effect. The
  // inner spread keeps TypeScript from reporting the extra property.
  const checked = new Convention({ ...getPreset('Sochi'), check_10: true, ...{ poolToWhist: 20 } });
  expect(checked.poolToWhist).toBe(10);
  expect(checked.whistTricksToFulfill).toEqual({ 0: 0, 6: 4, 7: 2, 8: 1, 9: 1, 10: 0 });
  expect(checked.contractWhistToHeap).toEqual({ 0: 0, 6: 2, 7: 4, 8: 6, 9: 8, 10: 0 });
  expect(checked.contractFulfillToPool).toEqual({ 0: 10, 6: 2, 7: 4, 8: 6, 9: 8, 10: 10 });
});

// A mask of 0 still yields one text, `TRAIT_NONE`. In the Rostov row, `halfwhist` adds neither a
// bit nor a text.
test.each<[ConventionName, Partial<ConventionOptions>, number, (keyof typeof LanguageTranslations)[]]>([
  ['Leningrad', {}, 0, ['TRAIT_NONE']],
  ['Sochi', { check_10: true }, 1 << 24, ['TRAIT_CHECK_10_TRUE']],
  [
    'Rostov',
    { give_up: true, pass_exit: 'PASS_EXIT_6788', halfwhist: true },
    (1 << 2) | (1 << 13),
    ['TRAIT_PASS_EXIT_6788', 'TRAIT_GIVE_UP_TRUE'],
  ],
  ['Leningrad', { pass_progression: 'PASS_PROGRESSION_1111' }, 1 << 4, ['TRAIT_PASS_PROGRESSION_1111']],
])('%s with %j has the right traits', (name, options, mask, keys) => {
  expect(ConventionSpecials.ofConvention(create(name, options))).toBe(mask);
  expect(ConventionSpecials.toLanguageStrings(mask)).toEqual(keys.map((key) => LanguageTranslations[key]));
});

test('an unknown value is refused', () => {
  // The cast is needed because the type doesn't allow this name; the check happens at run time.
  const unknown = { ...getPreset('Sochi'), name: 'Moscow' } as unknown as ConventionOptions;
  expect(() => new Convention(unknown)).toThrow('Unknown name: Moscow');
});
