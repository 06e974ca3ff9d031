/*
 * Plays random deals and checks what the statistics record about them, both in memory and in the
 * store. `startGame` and `open` connect a real game, score sheet and statistics, and `play` moves
 * a deal forward. The last test skips the playing and classifies deals built by hand. The import
 * of fake-indexeddb comes first so that its in-memory IndexedDB is in place before other modules
 * load.
 */
import 'fake-indexeddb/auto';
import { when } from 'mobx';
import { expect, test, vi } from 'vitest';
import { playAtRandom } from '../../../tests/support/randomDeal';
import { Bid } from '../../core/model/Bid';
import { BidReply } from '../../core/model/BidReply';
import { Convention } from '../../core/model/Convention';
import { getPreset } from '../../core/model/convention/ConventionConfig';
import { Offer } from '../../core/model/Offer';
import type { RoundInit } from '../../core/model/RoundFields';
import { RoundState } from '../../core/model/RoundState';
import { MT } from '../../core/utils/MersenneTwister';
import { setRandomSource } from '../../platform/random';
import { storage as store } from '../../platform/storage';
import { GameRunner } from '../game/GameRunner';
import * as SavedGame from '../game/SavedGame';
import { GameStats, type RoundStatsType } from '../persistence/data/GameStats';
import { StorageProxy } from '../persistence/StorageProxy';
import { PoolModel } from '../pool/PoolModel';
import { PoolSideResult } from '../pool/PoolSideResult';
import { StatsGameModel } from './StatsGameModel';

const storage = new StorageProxy({ store, holder: { claimed: Promise.resolve(), isElsewhere: false } });
/**
 * One seeded sequence serves the app's random source and the random moves, so a run can be
 * repeated. Each test goes on where the one before stopped, so changing one test can change the
 * deals of later ones.
 */
const random = new MT(3).randomFloat;

function startGame(numPlayers: number) {
  setRandomSource(random);
  const runner = new GameRunner({
    convention: new Convention({ ...getPreset('Sochi'), numPlayers, pool: 1 }),
    dealSpecials: { deal: 0, talon: 0 },
    isBot: {},
    misereDefenderControlByUser: [],
  });
  runner.newGame();
  return runner;
}

/** Creates the score sheet and the statistics of a game, connected as in the app. */
function open(runner: GameRunner) {
  const pool = new PoolModel({
    get game() {
      return runner.game;
    },
  });
  // `game` is read once here, so the statistics stay with this game, while the score sheet follows
  // the runner. The results must be getters because they change as deals are scored.
  const stats = new StatsGameModel({
    game: runner.game,
    storage,
    get resultsByRound() {
      return pool.resultsByRound;
    },
    get isGameComplete() {
      return pool.isGameComplete;
    },
    ratingBySide: { West: -6 },
  });
  return { pool, stats };
}

/**
 * Without `steps` the deal is played to its end. With 4, the loop stops after the fourth step and
 * leaves the deal unfinished.
 */
function play({ round }: GameRunner, steps = Number.POSITIVE_INFINITY) {
  for (const _ of playAtRandom(round, { bid: 0.5, misere: 0.1, offer: 0.01 }, random)) {
    if (--steps <= 0) break;
  }
}

const readAll = async () => await storage.multiGet('dravik:gamestats_', GameStats);

test.each([3, 4])('each deal of a game for %i is recorded once, with its score', async (numPlayers) => {
  const runner = startGame(numPlayers);
  const { pool, stats } = open(runner);
  const writing = vi.spyOn(store, 'set');
  while (pool.isGameComplete === false) {
    play(runner);
    runner.appendHistory(runner.round);
    // In a game for four the user sits out deals 1, 5, 9 and so on. No bids are simulated for
    // these, so waiting for `final_cheat_bid` would never end.
    const isOut = numPlayers === 4 && runner.round.roundNum % 4 === 1;
    // Deals are numbered from 0 and recorded in order, so the number serves as the index. The wait
    // lets both versions of the record arrive before the next deal starts.
    await when(() => {
      const last = stats.rounds[runner.round.roundNum];
      return last !== undefined && (isOut || last.final_cheat_bid !== undefined);
    });
    // The last deal stays on the table, which the restart below relies on.
    if (!pool.isGameComplete) runner.newRound();
  }
  // The record is first stored without the bids of players who see all cards. Computing these bids takes a
  // while, and the user may close the browser before it is done.
  const [first] = writing.mock.calls.filter(([, text]) => text?.includes('"num":0'));
  expect(first![1]).not.toContain('cheat_bid');
  const { rounds } = stats.gameStats;
  expect(rounds.map((round) => round.num)).toEqual([...pool.resultsByRound.keys()]);
  expect(rounds.map((round) => round.user_score)).toEqual(
    pool.resultListBySide.South?.map((line) => line.score),
  );
  for (const { num, type, trade_highest, base_cheat_bid } of rounds) {
    const isOut = numPlayers === 4 && num % 4 === 1;
    // The number is part of both arrays only to show which deal failed.
    expect([num, trade_highest === undefined, base_cheat_bid === undefined]).toEqual([num, isOut, isOut]);
    if (isOut) expect(['TALON', 'ALL_PASS']).toContain(type.type);
  }
  // The record changes in memory before it is written, so the store may lag behind for a moment.
  await expect.poll(readAll).toContainEqual(stats.gameStats);
  expect(stats.gameStats.isComplete).toBe(true);

  // The app is restarted while the last deal is still on the table.
  const again = startGame(numPlayers);
  again.loadGame(SavedGame.create(runner.game));
  const { stats: later } = open(again);
  // The call first waits for the stored records, finds this deal among them and rejects, so
  // nothing is recorded twice.
  await expect(later.computeAndSaveRound(again.round)).rejects.toThrow('round exitsts or dummy');
  expect(later.gameStats.rounds).toEqual(rounds);
});

test('a deal that the user leaves is recorded as unfinished, and only once', async () => {
  const runner = startGame(3);
  const { stats } = open(runner);
  play(runner, 4);
  runner.newGame();
  // Both calls wait for the same loading. The first to continue marks the deal as pending, and the
  // second finds that mark and rejects.
  const requests = await Promise.allSettled([stats.onGameSwitch(), stats.onGameSwitch()]);
  expect(requests.map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);
  // An unfinished deal has no line on the score sheet, so its score counts as 0.
  expect(stats.rounds).toMatchObject([{ num: 0, type: { type: 'IN_PROGRESS' }, user_score: 0 }]);
});

/**
 * Builds a deal in which one player bids `contract` and the others pass. `replies` and `tricks`
 * are indexed by player, and the declarer's reply is an empty string.
 */
const seat = (
  declarer: 0 | 1 | 2,
  contract: string,
  replies: readonly string[],
  tricks: readonly number[],
) => {
  const bids = [0, 1, 2].map((player) => Bid.create(player === declarer ? contract : 'pass', player));
  const [a, b, c] = [0, 1, 2].map((player) => BidReply.create(replies[player], player));
  return {
    trade: [bids[0], bids[1], bids[2]],
    trade_highest: [bids[0], bids[1], bids[2]],
    current_bid: bids[declarer],
    trade_reply: [a, b, c],
    skipRoundTricks: tricks,
  } satisfies Partial<RoundInit>;
};

const allPass = [Bid.createPass(0), Bid.createPass(1), Bid.createPass(2)] as const;
/**
 * Both cases below share this state. Only the sign of the score tells whether the user gave up:
 * -10 gives PLAYER, 10 gives PASS.
 */
const givenUp = { offers: [Offer.createGiveUp(0)], is_offer_confirmed: true };

// The user is player 0. Against '006', 6 tricks of the declarer make the contract and 5 don't,
// which is WIN_REMISE. If it is made, a heap of 1 turns EVEN_GAME into LOST_HEAP, except in a
// misère, where the heap is ignored.
test.each<[string, Partial<RoundInit>, { score?: number; heap?: number }, RoundStatsType]>([
  ['in play', { trade: allPass, skipRoundTricks: [] }, {}, { type: 'IN_PROGRESS' }],
  [
    'all-pass',
    { trade: allPass, current_bid: Bid.createPass(), skipRoundTricks: [4, 3, 3] },
    {},
    { type: 'ALL_PASS' },
  ],
  ['declared', seat(0, '006', ['', 'whist', 'pass'], [6, 2, 2]), {}, { type: 'PLAYER' }],
  ['given up', givenUp, { score: -10 }, { type: 'PLAYER' }],
  ['given up by another', givenUp, { score: 10 }, { type: 'PASS' }],
  ['passed', seat(1, '006', ['pass', '', 'whist'], [2, 6, 2]), {}, { type: 'PASS' }],
  ['whisted', seat(1, '006', ['whist', '', 'pass'], [2, 6, 2]), {}, { type: 'WHIST', o: 'EVEN_GAME' }],
  [
    'whisted at a loss',
    seat(1, '006', ['whist', '', 'pass'], [1, 8, 1]),
    { heap: 1 },
    { type: 'WHIST', o: 'LOST_HEAP' },
  ],
  [
    'whisted and won',
    seat(1, '006', ['whist', '', 'pass'], [3, 5, 2]),
    {},
    { type: 'WHIST', o: 'WIN_REMISE' },
  ],
  [
    'a misère made',
    seat(1, 'misere', ['whist', '', 'whist'], [5, 0, 5]),
    { heap: 1 },
    { type: 'WHIST', o: 'EVEN_GAME' },
  ],
  [
    'a misère caught',
    seat(1, 'misere', ['whist', '', 'whist'], [5, 1, 4]),
    {},
    { type: 'WHIST', o: 'WIN_REMISE' },
  ],
])('a deal %s', (_, init, line, expected) => {
  const { stats } = open(startGame(3));
  // Replaces the lookup on the score sheet, so that score and heap come from the case and the deal
  // needn't be scored.
  vi.spyOn(stats, 'getUserSideResult').mockReturnValue(PoolSideResult.create({ side: 'South', ...line }));
  const round = new RoundState({ convention: stats.game.convention, first_round: 0, ...init });
  expect(stats.getRoundType(round, 0)).toEqual(expected);
});
