import { autorun, observable, runInAction } from 'mobx';
import { beforeEach, expect, test, vi } from 'vitest';
import { playAtRandom } from '../../../tests/support/randomDeal';
import { Convention } from '../../core/model/Convention';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import type { ConventionOptions } from '../../core/model/convention/ConventionOptions';
import { MT } from '../../core/utils/MersenneTwister';
import * as StateUtils from '../../core/utils/StateUtils';
import { setRandomSource } from '../../platform/random';
import { GameStateData } from '../persistence/data/GameStateData';
import { GameRunner } from './GameRunner';
import { GameState } from './GameState';
import * as SavedGame from './SavedGame';

const random = new MT(5).randomFloat;
beforeEach(() => setRandomSource(random));

const rules = (options: Partial<ConventionOptions>) => new Convention({ ...getPreset('Sochi'), ...options });

/** A session whose settings can change. */
function open(options: Partial<ConventionOptions> = {}) {
  const settings = observable.box(rules(options), { deep: false });
  const runner = new GameRunner({
    get convention() {
      return settings.get();
    },
    dealSpecials: { deal: 0, talon: 0 },
    isBot: { West: true, East: true },
    misereDefenderControlByUser: [],
  });
  const set = (changes: Partial<ConventionOptions>) => runInAction(() => settings.set(rules(changes)));
  return { runner, set };
}

/** Plays deals to their end; with `bid` 0 they are all-pass. */
function play(runner: GameRunner, count: number, bid = 0) {
  for (let i = 0; i < count; i++) {
    for (const _ of playAtRandom(runner.round, { bid, misere: 0, offer: 0 }, random));
    runner.appendHistory(runner.round);
    runner.newRound();
  }
}

const describe = ({ round }: GameRunner) => [round.roundNum, round.first_round, round.start_bid.serialize()];

test.each([
  [2, [0, 1, 0, 1]],
  [3, [0, 1, 2, 0]],
  [4, [0, 0, 0, 0]],
])('with %i players the first hands are %j', (numPlayers, hands) => {
  const { runner } = open({ numPlayers });
  runner.newGame();
  const first = hands.map(() => {
    const { first_round } = runner.round;
    play(runner, 1);
    return first_round;
  });
  expect(first).toEqual(hands);
});

test('a new game starts anew, in one step', () => {
  const { runner } = open({ pass_exit: 'PASS_EXIT_6788' });
  runner.newGame();
  play(runner, 2);
  expect(describe(runner)).toEqual([2, 2, '008']);
  const games: GameState[] = [];
  const stop = autorun(() => games.push(runner.game));
  runner.newGame();
  stop();
  expect(games).toHaveLength(2);
  expect(describe(runner)).toEqual([0, 0, '006']);
  expect(runner.roundHistory).toEqual([]);
  runner.quitGame();
  expect([runner.isGameInProgress, runner.game, runner.round.isDummy]).toEqual([
    false,
    GameState.dummyGame,
    true,
  ]);
});

test('a deal is played again and the finished one comes back', () => {
  const { runner } = open();
  runner.newGame();
  expect(() => runner.stopReplayRound()).toThrow('Some value expected but none found');
  for (const _ of playAtRandom(runner.round, { bid: 0.5, misere: 0, offer: 0 }, random));
  runner.appendHistory(runner.round);
  const finished = StateUtils.serialize(runner.round);
  // Once more before the replay has ended.
  for (let i = 0; i < 2; i++) {
    runner.newReplayRound();
    expect([runner.isReplay, runner.isRoundComplete, runner.isCurrentRoundAddedToHistory]).toEqual([
      true,
      false,
      true,
    ]);
    expect(runner.round.player0).toEqual(finished.deal[0]);
  }
  runner.stopReplayRound();
  expect([runner.isReplay, StateUtils.serialize(runner.round)]).toEqual([false, finished]);
});

test('an all-pass deal keeps its place in the series when it is finished, and when it is played again', () => {
  const { runner } = open();
  const place = () => runner.allPassRules.passRound;
  runner.newGame();
  play(runner, 1);
  for (const _ of playAtRandom(runner.round, { bid: 0, misere: 0, offer: 0 }, random));
  runner.appendHistory(runner.round);
  expect(place()).toBe(2);
  runner.newReplayRound();
  expect(place()).toBe(2);
  runner.newRound();
  expect(place()).toBe(3);
});

const reopen = (runner: GameRunner) =>
  GameStateData.parse(GameStateData.write(SavedGame.create(runner.game)));

test('a saved game goes on by the rules of the settings, which do not touch one in progress', () => {
  const changes = { pool: 20, gentlemen: true };
  const { runner, set } = open();
  runner.newGame();
  play(runner, 4);
  const data = reopen(runner);
  set(changes);
  play(runner, 1);
  expect([runner.game.convention, runner.round.convention]).toEqual([rules({}), rules({})]);
  runner.loadGame(data);
  expect([runner.game.convention, runner.round.convention]).toEqual([rules(changes), rules(changes)]);
  expect(reopen(runner)).toEqual(data);
});

test('a broken record is refused and costs nothing', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { runner } = open();
  runner.newGame();
  play(runner, 1);
  const { game } = runner;
  const data = reopen(runner);
  expect(() => runner.loadGame({ ...data, round: null })).toThrow('game state is not valid');
  expect(() => runner.loadGame({ ...data, history: [{ ...data.history[0], trade: ['x'] }] })).toThrow();
  expect(runner.game).toBe(game);
  expect(
    GameStateData.tryParse(GameStateData.write(SavedGame.create(GameState.dummyGame))).error,
  ).toBeDefined();
  warn.mockRestore();
});
