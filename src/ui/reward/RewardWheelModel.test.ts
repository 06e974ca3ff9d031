import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '../../../tests/support/MemoryStore';
import type { RewardData } from '../../modules/persistence/data/RewardData';
import { nativeRandom, setRandomSource } from '../../platform/random';
import { RewardModel } from './RewardModel';
import { RewardWheelModel, rollItem } from './RewardWheelModel';

const KEY = 'dravik:reward';
const START = Date.UTC(2030, 0, 1);
const ONE = { id: 'ENERGY_1', value: { ENERGY: { val: 1 } } };

let store: MemoryStore;
let calls: string[];

// The fake timers stay for the whole file, because all models share one clock that ticks every second.
beforeAll(() => void vi.useFakeTimers());
beforeEach(() => {
  vi.setSystemTime(START);
  store = new MemoryStore();
  calls = [];
});
afterEach(() => setRandomSource(nativeRandom));

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);

async function open(requestAds?: () => Promise<void>) {
  const reward = new RewardModel({
    storage: store.open(),
    rewardEnergy: async (units) => void calls.push(`energy ${units}`),
    rewardUnlimitedEnergy: async (seconds) => void calls.push(`unlimited ${seconds}`),
  });
  const wheel = new RewardWheelModel({
    get isFreeSpin() {
      return reward.isFreeSpin;
    },
    primeReward: reward.primeReward,
    appendReward: reward.appendReward,
    requestAds,
    showToast: () => void calls.push('toast'),
  });
  await pass(10);
  /** Spins the wheel for `time` ms and closes the display of the prize. */
  const spin = async (time = 3000) => {
    await wheel.onSpin();
    await pass(time);
    void wheel.onSpinComplete();
    expect(wheel.isAnimationInProgress).toBe(true);
    wheel.setAnimation(false);
    await pass(10);
  };
  return { reward, wheel, spin };
}

test.each([
  [0, 'ENERGY_1'],
  [55, 'ENERGY_1'],
  [55.01, 'ENERGY_2'],
  [100, 'ENERGY_2'],
  [100.01, 'ENERGY_UNLIMITED_1'],
  [109.99, 'ENERGY_UNLIMITED_1'],
])('%d of 110 wins %s', (drawn, id) => {
  setRandomSource(() => drawn / 110);
  expect(rollItem().type.id).toBe(id);
});

test('every spin is free and gives its prize', async () => {
  const { reward, wheel, spin } = await open();
  for (const drawn of [0, 0.6, 0.99]) {
    setRandomSource(() => drawn);
    await spin();
  }
  expect(calls).toEqual(['energy 1', 'energy 2', 'unlimited 86400']);
  expect([wheel.canSpin, reward.listExpires, store.read(KEY)]).toEqual([true, 0, { list: [], valid: 0 }]);
});

test('a prize that cannot be stored is not given; the user is told and can spin again', async () => {
  const { wheel, spin } = await open();
  store.isDown = true;
  await spin();
  expect([calls, wheel.canSpin]).toEqual([['toast'], true]);
  store.isDown = false;
  await spin();
  expect(calls).toHaveLength(2);
});

test('while two prizes are active, a spin costs an ad, and their time is paused during the spin', async () => {
  store.write(KEY, { list: [ONE, ONE], valid: START + 90_000 });
  let isEarned = false;
  const requestAds = async () => {
    if (!isEarned) throw new Error('closed');
  };
  expect((await open()).wheel.canSpin).toBe(false);
  const { reward, wheel, spin } = await open(requestAds);
  await wheel.onSpin();
  expect([wheel.isSpinning, wheel.canSpin, calls]).toEqual([false, true, []]);
  isEarned = true;
  const left = reward.listExpires;
  await spin(25_000);
  const { list, valid } = store.read(KEY) as RewardData;
  expect([list.length, valid]).toEqual([3, START + 115_000]);
  expect(Math.abs(reward.listExpires - left)).toBeLessThan(1100);
  await spin(70_000);
  expect((store.read(KEY) as RewardData).valid).toBe(START + 155_000);
  await pass(61_000);
  expect([reward.isFreeSpin, store.read(KEY)]).toEqual([true, { list: [], valid: 0 }]);
});

test('expired prizes no longer count, even if they cannot be deleted from the store', async () => {
  store.write(KEY, { list: [ONE, ONE], valid: START - 1 });
  const refused = vi.spyOn(store, 'set').mockRejectedValue(new Error('full'));
  const { reward } = await open();
  await pass(60_000);
  expect([reward.isFreeSpin, refused.mock.calls.length]).toEqual([true, 1]);
  refused.mockRestore();
  await open();
  expect(store.read(KEY)).toEqual({ list: [], valid: 0 });
});
