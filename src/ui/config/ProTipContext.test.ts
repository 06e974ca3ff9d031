/*
 * Checks which tip ProTipContext shows in which situation, and what it remembers between runs of
 * the app. The `App` class supplies storage, navigation and toasts as simple substitutes that
 * record what was asked of them. A test starts the app, changes its observable state and compares
 * the ids of the toasts so far. Starting it again keeps the stored tips but resets everything
 * else, which separates the limit for one run from the limit for good.
 */
import { observable, runInAction } from 'mobx';
import type { ReactElement, ReactNode } from 'react';
import { expect, test } from 'vitest';
import { settle } from '../../../tests/support/settle';
import type { JsonType } from '../../common/json/JsonType';
import type { StoredKey } from '../../modules/persistence/StorageKey';
import { join } from '../../modules/utils/join';
import type { ProTipInput, ProTipItem } from '../protip/ProTipModel';
import { ProTipContext } from './ProTipContext';

/**
 * Toasts are kept as unrendered React elements. The tests read the tip from the props and call
 * `onPress` directly to imitate a tap.
 */
type Shown = ReactElement<{ item: ProTipItem; onPress: () => void }>;

/**
 * Imitates the app. Each call of `start` is like opening it again: it still knows which tips it has shown.
 */
class App {
  /**
   * The only field that has to outlive a run for the model's sake. `start` resets the toasts and
   * the state but leaves this one alone.
   */
  stored: string | null = null;
  toasts: Shown[] = [];
  readonly calls: string[] = [];
  state!: { -readonly [Name in keyof Omit<ProTipInput, 'storageApi'>]: ProTipInput[Name] };

  async start(): Promise<void> {
    this.toasts = [];
    // With `deep: false` only the replacement of a property is tracked, so the nested objects must
    // be replaced as a whole and not changed inside.
    this.state = observable(
      {
        currentScreen: 'HOME',
        prevScreen: null,
        currentTab: 'SINGLE',
        dealSpecials: { deal: 0, talon: 0 },
        dailyQuestStatus: { type: 'FirstTime' },
        questFinishConfirmed: false,
        isEnergyDataLoaded: true,
        totalEnergy: 5,
      },
      {},
      { deep: false },
    );
    const own = {
      storage: {
        api: <T>(_: StoredKey, type: JsonType<T>) => ({
          get: async () => type.parse(this.stored ?? ''),
          set: async (value: T | null) => {
            // Null is stored as null, and any other value is written as JSON text first.
            this.stored = value && type.write(value);
          },
        }),
      },
      showToast: (toast: ReactNode) => void this.toasts.push(toast as Shown),
      hideToast: () => void this.calls.push('hide'),
      dismissAllOverlays: async () => void this.calls.push('close windows'),
      popScreen: async (name: string | null = null) => void this.calls.push(`back to ${name}`),
      setTab: (tab: string) => void this.calls.push(tab),
    };
    new ProTipContext(join(own, this.state));
    // Changes nothing, but waits until the stored tips have been read, so that a test starts from
    // a settled state.
    await this.change({});
  }

  /** Changes the state of the app. Returns the ids of all tips that have been shown in this run. */
  async change(values: Partial<App['state']>): Promise<readonly string[]> {
    // One action applies all the values together. Otherwise a tip could be chosen from a mixture
    // of old and new state.
    runInAction(() => Object.assign(this.state, values));
    await settle();
    return this.toasts.map(({ props }) => props.item.id);
  }
}

const atSettings = { currentScreen: 'SETTINGS', prevScreen: 'HOME' } as const;
const atHome = { currentScreen: 'HOME', prevScreen: 'GAME' } as const;
const quest = (type: 'NextNotAvailable') => ({ dailyQuestStatus: { type, time: 1 } }) as const;

test('each tip is shown once, and only one in each run of the app', async () => {
  const app = new App();
  await app.start();
  // The settings were opened here without a previous screen, so no tip may appear. The next line
  // adds 'HOME' as the previous screen, and the tip comes.
  expect(await app.change({ currentScreen: 'SETTINGS' }), 'not on the first screen').toEqual([]);
  expect(await app.change(atSettings)).toEqual(['SettingsSpecialDeals']);
  // An energy of 4 at home brings a tip in the next run, but this run has already had its one tip.
  // The list therefore still holds the first tip alone.
  expect(await app.change({ ...atHome, totalEnergy: 4 })).toEqual(['SettingsSpecialDeals']);

  await app.start();
  // The tip is known from storage now. It also must not use up this run's turn, as the next line
  // expects another tip.
  expect(await app.change(atSettings), 'not a second time').toEqual([]);
  expect(await app.change({ ...atHome, totalEnergy: 4 })).toEqual(['DailyQuestIntro']);
  await app.start();
  await app.change({ ...atHome, ...quest('NextNotAvailable'), currentTab: 'DAILYQUEST' });
  expect(await app.change({ questFinishConfirmed: true })).toEqual(['DailyQuestJustCompletedInfo']);
  // The ids are stored in the order in which they were shown, across all three runs.
  expect(app.stored).toBe('["SettingsSpecialDeals","DailyQuestIntro","DailyQuestJustCompletedInfo"]');
});

test('each run of the app tells that a quest is over, and a tap opens it', async () => {
  const app = new App();
  const isOver = { dailyQuestStatus: { type: 'RequiresConfirm', reason: 1 } } as const;
  // The second run must show the result again although the first already did, unlike the tips in
  // the test above.
  for (const run of [1, 2]) {
    await app.start();
    expect(await app.change({ ...atSettings, dealSpecials: { deal: 1, talon: 0 }, ...isOver })).toEqual([
      'DailyQuestResult',
    ]);
    expect(await app.change({ ...atHome }), `once in run ${run}`).toHaveLength(1);
  }
  // From another screen a tap has to go back first, so 'back to HOME' is expected among the calls.
  await app.change({ currentScreen: 'GAME' });
  app.toasts[0]!.props.onPress();
  // `onPress` returns nothing to wait for, so the calls are polled until the last step has
  // happened.
  await expect.poll(() => app.calls).toEqual(['hide', 'close windows', 'back to HOME', 'DAILYQUEST']);
});
