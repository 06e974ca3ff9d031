/*
 * Follows the rules library through its articles and checks how the tips resume from a stored
 * position. Articles load asynchronously and positions are written the same way, so those checks
 * poll. The locale is shared by both models and stays at 'ru' after the first test.
 */
import { runInAction } from 'mobx';
import { expect, test } from 'vitest';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { KnowledgeModel } from './KnowledgeModel';
import { TipsModel } from './TipsModel';

test('each article links to the next one, and going back shows another tip', async () => {
  const calls: string[] = [];
  const model = new KnowledgeModel({
    bumpTip: () => calls.push('tip'),
    startTutorial: () => calls.push('tutorial'),
    showToast: () => {},
  });
  // Index 0 is the tutorial entry, so this opens the first real article.
  model.setSection(model.content[1]!.section);
  await expect.poll(() => model.currentSectionData).toContain('The table');
  runInAction(() => {
    LanguageTranslations.locale = 'ru';
  });
  await expect.poll(() => model.currentSectionData).toContain('Игровой стол');

  model.onNext();
  expect([model.header, model.nextSectionTitle]).toEqual(['Правила игры', 'Пройти обучение']);
  // Starts the tutorial without a change of section.
  model.onNext();
  expect(calls).toEqual(['tutorial']);

  model.setSection('SCORES_REC');
  model.onNext();
  model.onNext();
  // Following links to the contents shows no tip, so the count stays at 1; `onBack` does show one.
  expect([model.section, model.onBack, calls.length]).toEqual(['CONTENTS', undefined, 1]);
  model.setSection('SCORES_COMP');
  model.onBack?.();
  expect([model.section, ...calls]).toEqual(['CONTENTS', 'tutorial', 'tip']);
});

test.each<[string, () => Promise<number>, string, number]>([
  ['continue where the last run of the app ended', async () => 27, 'TIP_1', 28],
  [
    "start from the beginning if the stored position can't be read",
    () => Promise.reject(new Error()),
    'TIP_0',
    1,
  ],
])('the tips %s', async (_, get, tip, next) => {
  const written: (number | null)[] = [];
  const storageApi: StorageApi<number> = { get, set: async (value) => void written.push(value) };
  const model = new TipsModel({ storageApi });
  await expect.poll(() => written.length).toBe(1);
  // Compared through the translations, so the result does not depend on the current locale.
  expect(model.tip).toBe(LanguageTranslations[tip as 'TIP_0']);
  model.bumpTip();
  await expect.poll(() => written.at(-1)).toBe(next);
});
