/*
 * Plays whole deals at random through a `GameRunner` and checks how it numbers, replays, saves and
 * restores them. `open` builds a runner whose rules can change later, and `play` finishes deals,
 * records them and deals the next. `reopen` sends the current game through writing and parsing,
 * which gives the loading tests a valid record to spoil. The tests share one random sequence, so
 * the cards that a test gets depend on the tests that ran before it.
 */
import { autorun, observable, runInAction } from 'mobx';
import { beforeEach, expect, test, vi } from 'vitest';
import { playAtRandom } from '../../../tests/support/randomDeal';
import { Card } from '../../core/model/Card';
import { Convention } from '../../core/model/Convention';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import type { ConventionOptions } from '../../core/model/convention/ConventionOptions';
import { Player } from '../../core/model/Player';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { MT } from '../../core/utils/MersenneTwister';
import * as StateUtils from '../../core/utils/StateUtils';
import { setRandomSource } from '../../platform/random';
import { GameStateData } from '../persistence/data/GameStateData';
import { GameRunner } from './GameRunner';
import { GameState } from './GameState';
import * as SavedGame from './SavedGame';

const random = new MT(5).randomFloat;
// Sets the same generator again without restarting it. Both the dealing and the random play draw
// from it.
beforeEach(() => setRandomSource(random));

const rules = (options: Partial<ConventionOptions>) => new Convention({ ...getPreset('Sochi'), ...options });

/** Creates a runner with certain rules in the settings. `set` changes them later. */
function open(options: Partial<ConventionOptions> = {}) {
  const settings = observable.box(rules(options), { deep: false });
  const runner = new GameRunner({
    // A getter lets the runner read the box whenever it needs the rules. A plain property would
    // keep the first value, and `set` would have no effect on the runner.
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

/** Plays `count` deals to their end. If `bid` is 0, everybody passes. */
function play(runner: GameRunner, count: number, bid = 0) {
  for (let i = 0; i < count; i++) {
    // The body is empty because going through the iteration is what plays the deal.
    for (const _ of playAtRandom(runner.round, { bid, misere: 0, offer: 0 }, random));
    // Has to come before `newRound`, which takes the number of the next deal from the length of
    // the history and its first hand from the last record. Without it, the same number and first
    // hand would come again.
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
    // Read before `play`, which moves on to the next deal.
    const { first_round } = runner.round;
    play(runner, 1);
    return first_round;
  });
  expect(first).toEqual(hands);
});

test('a new game starts from the beginning and replaces the old one in a single change', () => {
  const { runner } = open({ pass_exit: 'PASS_EXIT_6788' });
  runner.newGame();
  play(runner, 2);
  expect(describe(runner)).toEqual([2, 2, '008']);
  const games: GameState[] = [];
  // `autorun` runs once immediately, which records the old game, and again after each change. Two
  // entries therefore mean that the new game came without a dummy game in between.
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

test('after a replay the finished deal is restored', () => {
  const { runner } = open();
  runner.newGame();
  expect(() => runner.stopReplayRound()).toThrow('Some value expected but none found');
  for (const _ of playAtRandom(runner.round, { bid: 0.5, misere: 0, offer: 0 }, random));
  runner.appendHistory(runner.round);
  // Taken at the end of the deal, since the replay below puts the round back to its start.
  const finished = StateUtils.serialize(runner.round);
  // The second replay begins before the first one has ended.
  for (let i = 0; i < 2; i++) {
    // The second call must keep the existing backup. By then `runner.round` is already the deal at
    // its start, and saving that would lose the finished one.
    runner.newReplayRound();
    // The deal still counts as added to the history, because a replay keeps its number and the
    // history is searched by number.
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

test('an all-pass deal keeps its position in the series after its end and during a replay', () => {
  const { runner } = open();
  const place = () => runner.allPassRules.passRound;
  runner.newGame();
  play(runner, 1);
  for (const _ of playAtRandom(runner.round, { bid: 0, misere: 0, offer: 0 }, random));
  runner.appendHistory(runner.round);
  // The history already holds two all-pass deals, but the rules only look at those before the
  // current deal number, 1. One earlier deal gives position 2; counting the finished deal itself
  // would give 3.
  expect(place()).toBe(2);
  runner.newReplayRound();
  expect(place()).toBe(2);
  // Also ends the replay. The new deal has number 2, so both finished deals now count.
  runner.newRound();
  expect(place()).toBe(3);
});

const reopen = (runner: GameRunner) =>
  GameStateData.parse(GameStateData.write(SavedGame.create(runner.game)));

test('a game keeps the rules that it started with; one saved without rules takes those of the settings', () => {
  const changes = { pool: 20, gentlemen: true };
  const { runner, set } = open();
  runner.newGame();
  play(runner, 4);
  const data = reopen(runner);
  set(changes);
  // The deal that follows is dealt after the settings have changed, yet takes its rules from the
  // game.
  play(runner, 1);
  expect([runner.game.convention, runner.round.convention]).toEqual([rules({}), rules({})]);
  runner.loadGame(data);
  expect([runner.game.convention, runner.round.convention]).toEqual([rules({}), rules({})]);
  expect(reopen(runner)).toEqual(data);
  // Removes the rules from the record, as in older saved games, so that loading falls back to the
  // current settings.
  const { convention: _, ...older } = data;
  runner.loadGame(older);
  expect([runner.game.convention, runner.round.convention]).toEqual([rules(changes), rules(changes)]);
});

type Mutable<T> = { -readonly [Name in keyof T]: T[Name] };
type Deal = Mutable<RoundStateSerialized>;

// Each row gives the number of players and a function that spoils one deal. In the last row, 27
// turns are nine tricks of three cards, so the tenth trick should be credited to somebody, but all
// three counts are 0.
test.each<[string, number, (deal: Deal) => unknown]>([
  ['a hand that lacks a card', 3, (deal) => (deal.deal = deal.deal.with(1, deal.deal[1]!.slice(1)))],
  ['no cards at all', 3, (deal) => (deal.deal = [[], [], [], []])],
  ['a talon of one card', 3, (deal) => (deal.deal = deal.deal.with(3, deal.deal[3]!.slice(1)))],
  ['no lowest bid', 3, (deal) => (deal.start_bid = '')],
  ['a pass as its lowest bid', 3, (deal) => (deal.start_bid = 'pass')],
  ['the dummy as first hand', 2, (deal) => (deal.first_round = Player.after(deal.first_round))],
  ['a card that should have followed suit', 3, revoke],
  [
    'skipped tricks that nobody got',
    3,
    (deal) => Object.assign(deal, { turns: deal.turns.slice(0, 27), skip_round_tricks: [0, 0, 0] }),
  ],
])('a saved game can go on despite one deal with %s, but not despite two', (_, numPlayers, spoil) => {
  const { runner } = open({ numPlayers });
  runner.newGame();
  play(runner, 2);
  // Finishes a third deal without adding it to the history, so the record holds two earlier deals
  // and a complete current one.
  for (const _ of playAtRandom(runner.round, { bid: 0, misere: 0, offer: 0 }, random));
  const data = reopen(runner);
  expect(data.history).toHaveLength(2);
  const [round, ...history] = [data.round!, ...data.history].map((deal) => {
    // The copy keeps `data` intact, because the checks below combine spoiled deals with sound
    // ones.
    const broken = { ...deal };
    spoil(broken);
    return broken;
  });

  // A broken current deal is replaced by a fresh one with the same number, 2, and no turns; the
  // history stays as it was.
  runner.loadGame({ ...data, round: round! });
  expect([runner.round.roundNum, runner.round.turns, runner.roundHistory]).toEqual([2, [], data.history]);
  // A broken earlier deal stays in the history but loses its turns, while the finished current
  // deal is kept.
  runner.loadGame({ ...data, history: [history[0]!, data.history[1]!] });
  expect([runner.isRoundComplete, runner.roundHistory[0]!.turns]).toEqual([true, []]);
  expect(() => runner.loadGame({ ...data, history })).toThrow('against the rules');
});

test('a saved game with deals out of order is refused', () => {
  const { runner } = open();
  runner.newGame();
  play(runner, 2);
  const data = reopen(runner);
  const [first, second] = data.history;
  expect(() => runner.loadGame({ ...data, history: [second!, first!] })).toThrow('out of order');
  expect(() => runner.loadGame({ ...data, round: { ...data.round!, round_num: 7 } })).toThrow('out of order');
});

/** Breaks the rules in a deal: the first hand no longer follows the suit of the talon card. */
function revoke(deal: Deal): void {
  const [first] = deal.turns;
  // Picks a card of another suit from the same hand. Swapping the two in the turns leaves every
  // card played exactly once, so the spoiled deal differs only in the order of play.
  const other = deal.deal[deal.first_round]!.find((card) => Card.suit(card) !== Card.suit(first!))!;
  deal.turns = deal.turns.map((card) => (card === first ? other : card === other ? first! : card));
}

test('a broken record is refused, and the current game stays', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { runner } = open();
  runner.newGame();
  play(runner, 1);
  const { game } = runner;
  const data = reopen(runner);
  expect(() => runner.loadGame({ ...data, round: null })).toThrow('game state is not valid');
  expect(() => runner.loadGame({ ...data, history: [{ ...data.history[0], trade: ['x'] }] })).toThrow();
  // Identity matters here: the record is restored completely before the game is replaced, so an
  // error leaves the very same object in place.
  expect(runner.game).toBe(game);
  expect(
    GameStateData.tryParse(GameStateData.write(SavedGame.create(GameState.dummyGame))).error,
  ).toBeDefined();
  warn.mockRestore();
});
