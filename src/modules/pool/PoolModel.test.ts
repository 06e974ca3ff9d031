/*
 * Plays random games to their end and checks the score sheet after each deal, then gives the same
 * history to a second model, which must arrive at the same results. Two more tests use short
 * histories from `playDeals`: one with an unfinished and a repeated deal, one with a change of
 * game. A model scores up to ten new deals without a pause but needs several batches for more, so
 * the tests that load a history wait until `isLoading` is false.
 */
import { observable, runInAction, when } from 'mobx';
import { beforeEach, expect, test } from 'vitest';
import { playAtRandom } from '../../../tests/support/randomDeal';
import { Convention } from '../../core/model/Convention';
import { ConventionName } from '../../core/model/ConventionName';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import { PASS_EXITS, PASS_PROGRESSIONS } from '../../core/model/convention/ConventionOptions';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { MT } from '../../core/utils/MersenneTwister';
import { random, setRandomSource } from '../../platform/random';
import { BySide } from '../game/BySide';
import { GameRunner } from '../game/GameRunner';
import * as SavedGame from '../game/SavedGame';
import { PoolModel } from './PoolModel';
import { calcScore } from './PoolRoundResultUtil';

// Restarts the random sequence before each test, so that a failing game can be repeated, whichever
// tests ran before it.
beforeEach(() => {
  setRandomSource(new MT(3).randomFloat);
});

function startGame(convention: Convention) {
  const runner = new GameRunner({
    convention,
    dealSpecials: { deal: 0, talon: 0 },
    isBot: {},
    misereDefenderControlByUser: [],
  });
  runner.newGame();
  return runner;
}

const follow = (runner: GameRunner, decimalPlaces = 0) =>
  new PoolModel({
    // A getter, so that the model asks for the runner's current game each time. A plain property
    // would keep the game of the moment when the model was created.
    get game() {
      return runner.game;
    },
    decimalPlaces,
  });

const getExactScores = ({ sides, resultsBySide, convention }: PoolModel) =>
  BySide.create(sides, (side) => calcScore(resultsBySide, side, convention));

const sumUp = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0);

const tables = ConventionName.ALL.flatMap((name) => [2, 3, 4].map((numPlayers) => ({ name, numPlayers })));

test.each(tables)(
  'games of $name for $numPlayers end with full pools, and have the same scores when loaded again',
  async (table) => {
    const pick = <T>(items: readonly T[]): T => items[Math.floor(random() * items.length)];
    // The index serves twice: as the number of decimal places, and to give pools of 5, 6 and 7
    // points.
    for (let i = 0; i < 3; i++) {
      const convention = new Convention({
        ...getPreset(table.name),
        ...table,
        pool: 5 + i,
        pass_show_talon: random() < 0.5,
        pass_amnesty: random() < 0.5,
        halfwhist: random() < 0.5,
        check_10: random() < 0.5,
        gentlemen: random() < 0.5,
        responsible: random() < 0.5,
        pass_progression: pick(PASS_PROGRESSIONS),
        pass_exit: pick(PASS_EXITS),
      });
      const runner = startGame(convention);
      const pool = follow(runner, i);
      // A single new deal is scored without a pause, so the answer is true or false again by the
      // time the loop comes back here. `undefined` would end the loop, too.
      while (pool.isGameComplete === false) {
        const before = pool.sumScoresBySide;
        const exactBefore = getExactScores(pool);
        // Going through the iterator plays the deal, so the loop needs no body.
        for (const _ of playAtRandom(runner.round, { bid: 0.5, misere: 0.2, offer: 0.01 }, random));
        runner.appendHistory(runner.round);

        const { lastScoresBySide: changes, sumScoresBySide: after } = pool;
        const exact = getExactScores(pool);
        for (const side of pool.sides) {
          expect(before[side]! + changes[side]!).toBeCloseTo(after[side]!, 9);
          // The values shown differ from the exact ones by less than one unit of the last decimal place.
          expect(Math.abs(after[side]! - exact[side]!) * 10 ** i).toBeLessThan(0.99);
          expect(Math.abs(changes[side]! - exact[side]! + exactBefore[side]!) * 10 ** i).toBeLessThan(0.99);
        }
        for (const scores of [changes, after].map(Object.values)) {
          // With at most two decimal places, hundredths are whole numbers, so their sum can be
          // compared with 0 exactly.
          const units = scores.map((score) => Math.round(score * 100));
          expect(sumUp(units)).toBe(0);
          // Dividing again must give the very same number, which rules out values such as
          // 0.30000000000000004.
          expect(scores).toEqual(units.map((unit) => unit / 100));
        }
        if (table.name !== 'Leningrad') {
          for (const line of Object.values(pool.resultsBySide)) expect(line.pool).toBeLessThanOrEqual(5 + i);
        }
        runner.newRound();
      }

      const again = startGame(convention);
      again.loadGame(JSON.parse(JSON.stringify(SavedGame.create(runner.game))));
      const loaded = follow(again, i);
      // The eleventh deal is scored after the first pause, so a longer history can't be ready yet.
      if (pool.resultsByRound.size > 10) expect(loaded.isGameComplete).toBeUndefined();
      await when(() => !loaded.isLoading);
      expect(loaded.resultListBySide).toEqual(pool.resultListBySide);
      expect(loaded.isGameComplete).toBe(true);
    }
  },
);

/** Creates a game with only the data that the score sheet needs. */
function gameOf(history: readonly RoundStateSerialized[]) {
  return { id: '1', convention: Convention.createDefault('Sochi'), roundHistory: history };
}

function playDeals(count: number): RoundStateSerialized[] {
  const runner = startGame(Convention.createDefault('Sochi'));
  for (let i = 0; i < count; i++) {
    for (const _ of playAtRandom(runner.round, { bid: 0.5, misere: 0, offer: 0 }, random));
    runner.appendHistory(runner.round);
    runner.newRound();
  }
  return [...runner.roundHistory];
}

test('an unfinished deal is not scored, and no deal is scored twice', async () => {
  const [first, second, third] = playDeals(3);
  // Deal 1 has lost its moves, and deal 2 appears twice. All four records count as processed, but
  // only deals 0 and 2 get a result.
  const game = gameOf([first, { ...second, turns: [], trade: ['', '', ''], offers: [] }, third, third]);
  const pool = new PoolModel({ game });
  await when(() => !pool.isLoading);
  expect([...pool.resultsByRound.keys()]).toEqual([0, 2]);
  expect(pool.resultListBySide.South).toHaveLength(2);
});

test('another game with the same number of deals has its own score sheet', async () => {
  // Both calls draw from the same running random sequence, so the histories differ although they
  // are equally long. The model has to notice the change by the identity of the game, as the
  // number of deals stays the same.
  const [games, last] = [playDeals(2), playDeals(2)].map(gameOf);
  const current = observable.box(games, { deep: false });
  const pool = new PoolModel({
    get game() {
      return current.get();
    },
  });
  await when(() => !pool.isLoading);
  const before = pool.resultListBySide;
  runInAction(() => current.set(last));
  const expected = new PoolModel({ game: last });
  await when(() => !expected.isLoading);
  expect(pool.resultListBySide).toEqual(expected.resultListBySide);
  expect(pool.resultListBySide).not.toEqual(before);
});
