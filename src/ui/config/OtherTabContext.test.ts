/*
 * Checks when OtherTabContext opens its warning and when it holds back, by changing an observable
 * table and counting the alerts that arrive.
 */
import { observable, runInAction } from 'mobx';
import { expect, test } from 'vitest';
import { settle } from '../../../tests/support/settle';
import type { AlertConfig } from '../overlay/AlertConfig';
import { OtherTabContext } from './OtherTabContext';

test('a user who plays on although another tab has the game is asked again with the next deal', async () => {
  const alerts: AlertConfig[] = [];
  const table = observable({ isElsewhere: false, roundNum: 0 });
  new OtherTabContext({
    alert: (config) => alerts.push(config),
    holder: {
      get isElsewhere() {
        return table.isElsewhere;
      },
      takeOver: async () => {},
    },
    get roundNum() {
      return table.roundNum;
    },
  });
  const set = (values: Partial<typeof table>) => {
    runInAction(() => Object.assign(table, values));
    return settle();
  };
  await set({ roundNum: 1 });
  expect(alerts).toHaveLength(0);
  await set({ isElsewhere: true });
  // The warning from deal 1 is still open, so the new deal must not add a second one.
  await set({ roundNum: 2 });
  expect(alerts).toHaveLength(1);
  alerts[0]!.onClose?.();
  // Closing alone changes neither the tab nor the deal, so nothing is asked until `roundNum`
  // becomes 3.
  expect(alerts).toHaveLength(1);
  await set({ roundNum: 3 });
  expect(alerts).toHaveLength(2);
});
