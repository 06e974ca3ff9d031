import { observable, runInAction } from 'mobx';
import { expect, test } from 'vitest';
import { settingsPlace as place } from '../../../tests/support/settings';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import type { Settings } from './Settings';
import { SettingsDataProvider, type SettingsDependencies } from './SettingsDataProvider';

const create = (given: Partial<Settings> = {}, dependencies: SettingsDependencies = place) =>
  new SettingsDataProvider(dependencies, given);

test('rules that are not given are the defaults of the convention', () => {
  expect(create()).toMatchObject({ name: 'Sochi', stalingrad: 'STALINGRAD_6', gentlemen: false, pool: 11 });
  const { convention } = create({ name: 'Leningrad', halfwhist: true });
  expect(convention).toMatchObject({ pass_exit: 'PASS_EXIT_6777', poolToWhist: 20, halfwhist: true });
});

test('with two players the talon stays hidden in all-pass deals, even after a reset', () => {
  const settings = create({ name: 'Leningrad' });
  settings.update({ numPlayers: 2, pool: 20, gentlemen: false });
  expect(settings.disabledItems).toEqual(['PASS_SHOW_TALON']);
  settings.resetConvention();
  expect(settings.convention).toMatchObject({
    numPlayers: 2,
    pool: 20,
    pass_show_talon: false,
    gentlemen: true,
  });
  settings.update({ numPlayers: 3 });
  expect(settings.pass_show_talon).toBe(false);
  expect(settings.disabledItems).toEqual([]);
});

test('games with special deals or steep progressions are never rated, even if the table prescribes it', () => {
  const forced = observable.box<Partial<Settings>>({ ratedGame: true });
  const settings = create(
    {},
    {
      ...place,
      get forcedSettings() {
        return forced.get();
      },
    },
  );
  for (const change of [
    { dealType: 1 },
    { talonType: 2 },
    { pass_progression: 'PASS_PROGRESSION_1248' } as const,
  ]) {
    settings.update(change);
    expect(settings.ratedGame).toBe(false);
    settings.reset();
    expect(settings.ratedGame).toBe(true);
  }
  runInAction(() => forced.set({ ratedGame: false, dealType: 0 }));
  settings.update({ ratedGame: true, dealType: 3 });
  expect(settings).toMatchObject({ ratedGame: false, dealType: 0, disabledItems: ['RATEDGAME', 'DEALTYPE'] });
});

test('a reset keeps the language and the e-mail address', () => {
  const settings = create({ name: 'Rostov', language: 'ENGLISH', useremail: 'a@b.c', leftStyle: 'HARD' });
  settings.toggleLanguage();
  settings.reset();
  expect(settings).toMatchObject({
    name: 'Sochi',
    pass_show_talon: true,
    leftStyle: 'NORMAL',
    language: 'RUSSIAN',
    useremail: 'a@b.c',
  });
});

test('the settings that a game depends on can not be changed while it is in progress', () => {
  const { disabledItems } = create({ numPlayers: 2 }, { ...place, displayMode: 'DISPLAY_SINGLE_GAME' });
  expect(disabledItems).toHaveLength(27);
  expect(disabledItems).not.toContain('CARDDECK');
});

test('every row and every option has a text in both languages', () => {
  const settings = create();
  for (const locale of ['en', 'ru'] as const) {
    runInAction(() => {
      LanguageTranslations.locale = locale;
    });
    const items = Object.values(settings.items).filter(({ id }) => id !== 'SHOWCHAT');
    const rows = [...items, ...Object.values(settings.navigationItems)];
    expect(rows.filter(({ label }) => !label).map(({ id }) => id)).toEqual([]);
    const options = items.flatMap((item) => item.options);
    expect(options.filter(({ label }) => !label)).toEqual([]);
  }
});

test('a section opens beside the list, or on a screen of its own', () => {
  const layout = observable.box<SettingsDependencies['layout']>('SPLIT_SCREEN');
  let opened = 0;
  const settings = create(
    {},
    {
      ...place,
      get layout() {
        return layout.get();
      },
      navigateToDeep: () => opened++,
    },
  );
  settings.navigationItems.UI.open();
  expect([settings.currentSection.children[0].children[0].id, opened]).toEqual(['SHOWSCORES', 0]);
  runInAction(() => layout.set('SINGLE_SCREEN'));
  settings.navigationItems.CONVENTION.open();
  expect([settings.currentSection.children.length, opened]).toEqual([2, 1]);
});

test.each([
  ['en', 'South', 'West', 'North'],
  ['ru', 'Юг', 'Запад', 'Север'],
] as const)('a name that is unchanged or deleted is the default one: %s', (locale, own, left, opposite) => {
  const { locale: before } = LanguageTranslations;
  const settings = create({ leftName: '', crossName: 'North', rightName: 'Анна' });
  runInAction(() => Object.assign(LanguageTranslations, { locale }));
  const { username, leftName, crossName, rightName } = settings;
  expect([username, leftName, crossName, rightName]).toEqual([own, left, opposite, 'Анна']);
  runInAction(() => Object.assign(LanguageTranslations, { locale: before }));
});
