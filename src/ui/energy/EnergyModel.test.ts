import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '../../../tests/support/MemoryStore';
import type { EnergyData } from '../../modules/persistence/data/EnergyData';
import { EnergyModel } from './EnergyModel';

const HOUR = 3_600_000;
const INTERVAL = 17 * HOUR;
const START = Date.UTC(2030, 0, 1);
const KEY = 'dravik:energy';

let store: MemoryStore;
let toasts: string[];

// The fake timers stay for the whole file, because all models share one clock that ticks every second.
beforeAll(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', Object.assign(new EventTarget(), { visibilityState: 'visible' }));
  vi.stubGlobal('addEventListener', () => {});
});
afterAll(() => vi.unstubAllGlobals());
beforeEach(() => {
  vi.setSystemTime(START);
  store = new MemoryStore();
  toasts = [];
});

const pass = (time: number) => vi.advanceTimersByTimeAsync(time);
const stored = () => store.read(KEY) as EnergyData;

async function start(): Promise<EnergyModel> {
  const model = new EnergyModel({ storage: store.open(), showToast: (text) => void toasts.push(text) });
  await pass(10);
  return model;
}

async function open(energy: Partial<EnergyData> = {}): Promise<EnergyModel> {
  const full = { countdownStarted: START, freeEnergy: 3, rewardedEnergy: 0, unlimitedEnergyExpire: 0 };
  store.write(KEY, { ...full, ...energy });
  return start();
}

const read = (model: EnergyModel) => [model.totalEnergy, model.secondsLeft];

test('a new user has five games; the countdown starts with the first free one that is spent', async () => {
  const model = await start();
  for (let game = 0; game < 2; game++) await model.consumeEnergy();
  expect([stored().rewardedEnergy, ...read(model)]).toEqual([0, 3, '']);
  await model.consumeEnergy();
  expect(read(model)).toEqual([2, '16:59:59']);
  await pass(HOUR);
  for (let game = 0; game < 2; game++) await model.consumeEnergy();
  expect(read(model)).toEqual([0, '15:59:59']);
  await expect(model.checkEnergy()).rejects.toMatchObject({ code: 402 });
  await expect(model.consumeEnergy()).rejects.toMatchObject({ code: 402 });
  expect(toasts).toHaveLength(5);
  await pass(16 * HOUR + 1000);
  expect([...read(model), stored().freeEnergy]).toEqual([1, '16:59:58', 1]);
});

test.each<[string, Partial<EnergyData>, [number, string]]>([
  [
    'the app was closed for 40 hours',
    { freeEnergy: 0, countdownStarted: START - 40 * HOUR },
    [2, '10:59:59'],
  ],
  ['it was closed for a year', { freeEnergy: 0, countdownStarted: START - 9000 * HOUR }, [3, '']],
  [
    'time has passed without a countdown being shown',
    { freeEnergy: 1, rewardedEnergy: 3, countdownStarted: START - INTERVAL },
    [5, ''],
  ],
  ['the clock was set back', { freeEnergy: 1, countdownStarted: START + 9000 * HOUR }, [1, '16:59:59']],
])('%s', async (_, energy, expected) => {
  expect(read(await open(energy))).toEqual(expected);
});

test('a free unit that is already due is added as soon as the countdown would start', async () => {
  const model = await open({ freeEnergy: 2, rewardedEnergy: 1 });
  await pass(INTERVAL + HOUR);
  expect(model.totalEnergy).toBe(3);
  await model.consumeEnergy();
  await pass(1000);
  expect(model.totalEnergy).toBe(3);
});

test('setting the clock back while the app is open restarts the countdown at most', async () => {
  const model = await open({ freeEnergy: 0 });
  vi.setSystemTime(START - 1000 * HOUR);
  await pass(1100);
  expect(read(model)).toEqual([0, '16:59:59']);
});

test('games cost nothing during the unlimited time that was won', async () => {
  const model = await open({ freeEnergy: 0, unlimitedEnergyExpire: START + 2 * HOUR });
  await model.rewardUnlimitedEnergy(86_400);
  expect([model.isUnlimited, model.unlimitedSecondsLeft]).toEqual([true, '25:59:59']);
  await Promise.all([model.checkEnergy(), model.consumeEnergy()]);
  expect([model.totalEnergy, toasts]).toEqual([0, []]);
  await pass(26 * HOUR);
  expect([model.isUnlimited, model.unlimitedSecondsLeft]).toEqual([false, '']);
});

test('loses no change made before loading, at the same time as another, or while the store is down', async () => {
  store.isDown = true;
  const model = await open({ rewardedEnergy: 10 });
  const changes = Promise.all([model.rewardEnergy(2), model.consumeEnergy(), model.rewardEnergy(3)]);
  await pass(1000);
  expect(model.isEnergyDataLoaded).toBe(false);
  store.isDown = false;
  await pass(1000);
  await changes;
  expect(stored().rewardedEnergy).toBe(14);
  store.isDown = true;
  await expect(model.consumeEnergy()).rejects.toMatchObject({ code: 500 });
  expect([model.totalEnergy, toasts.length]).toEqual([17, 3]);
});
