/*
 * Checks how a history of finished deals sets the place of the next all-pass deal, the lowest
 * opening bid and the score multiplier. The cases share a few serialized records, and `rules`
 * combines them with a Sochi convention in which single options are changed. The last test watches
 * the cache that `AllPassRules` keeps for each record.
 */
import { expect, test } from 'vitest';
import { Convention } from '../../model/Convention';
import type { ConventionOptions } from '../../model/convention/ConventionOptions';
import type { RoundStateSerialized } from '../../object/RoundStateSerialized';
import * as StateUtils from '../../utils/StateUtils';
import { AllPassRules } from './AllPassRules';

/**
 * Some bids are missing here, so the record neither lengthens nor ends a series.
 */
const empty = StateUtils.serialize(StateUtils.dummyState);

const allPass: RoundStateSerialized = { ...empty, trade: ['pass', 'pass', 'pass'], current_bid: 'pass' };

/** A finished deal with seat 0 as declarer. `reply` is what the first defender answered. */
const contract = (bid: string, reply: string, tricks: readonly number[]): RoundStateSerialized => ({
  ...empty,
  trade: [bid, 'pass', 'pass'],
  current_bid: bid,
  player: 0,
  trade_reply: ['', reply, 'pass'],
  skip_round_tricks: tricks,
});
const made = contract('006', 'whist', [6, 2, 2]);
const failed = contract('006', 'whist', [5, 3, 2]);
const unwhisted = contract('006', 'pass', []);
/**
 * Zero tricks make the misère, but it doesn't count as a played contract.
 */
const misere = contract('misere', 'whist', [0, 5, 5]);
const ten = contract('010', 'whist', [10, 0, 0]);

/**
 * Each call creates a new convention. Cached effects only hold for the same convention object, so
 * cases that share a record don't reuse each other's results.
 */
const rules = (options: Partial<ConventionOptions>, roundHistory: readonly RoundStateSerialized[]) =>
  new AllPassRules({
    convention: new Convention({ ...Convention.createDefault('Sochi'), ...options }),
    roundHistory,
  });

test.each<[string, RoundStateSerialized, Partial<ConventionOptions>, number]>([
  ['a contract that is made ends the series', made, {}, 2],
  ['a misère does not end it', misere, {}, 3],
  ['a misère ends it if unplayed contracts do', misere, { pass_exit_on_nonwhist: true }, 2],
  ['a failed contract does not end it', failed, {}, 3],
  ['a failed contract ends it if the convention says so', failed, { pass_exit_on_lost: true }, 2],
  ['a contract that nobody whisted does not end it', unwhisted, {}, 3],
  [
    'a contract that nobody whisted ends it if unplayed contracts do',
    unwhisted,
    { pass_exit_on_nonwhist: true },
    2,
  ],
  ['a placeholder for a broken deal never ends it', empty, { pass_exit_on_nonwhist: true }, 3],
  ['a contract of ten ends it', ten, {}, 2],
  ['a contract of ten does not end it if it is only checked', ten, { check_10: true }, 3],
])('%s', (_, between, options, passRound) => {
  // The history is read from the newest deal back. If `between` ends the series, only the last
  // all-pass deal counts: 1 + 1 = 2. Otherwise both do: 1 + 2 = 3.
  expect(rules(options, [allPass, between, allPass]).passRound).toBe(passRound);
});

// Digit i is the lowest bid after i all-pass deals. For three players, the soft exit of 6777
// restarts after 3 + 1 = 4 deals, hence 6777 6777.
test.each<[Partial<ConventionOptions>, string]>([
  [{ pass_exit: 'PASS_EXIT_6777' }, '67777777'],
  [{ pass_exit: 'PASS_EXIT_6777', pass_soft_exit: true }, '67776777'],
  [{ pass_exit: 'PASS_EXIT_6777', pass_soft_exit: true, numPlayers: 2 }, '67767767'],
  [{ pass_exit: 'PASS_EXIT_6788' }, '67888888'],
  [{ pass_exit: 'PASS_EXIT_6788', pass_soft_exit: true }, '67888678'],
  [{ pass_exit: 'PASS_EXIT_6788', pass_soft_exit: true, numPlayers: 4 }, '67888867'],
  [{ pass_exit: 'PASS_EXIT_678678', pass_soft_exit: true }, '67867867'],
  [{ pass_soft_exit: true }, '66666666'],
])('start contracts with %o', (options, expected) => {
  const starts = Array.from(expected, (_, i) => rules(options, Array(i).fill(allPass)).startContract);
  expect(starts.join('')).toBe(expected);
});

test.each<[ConventionOptions['pass_progression'], number[]]>([
  ['PASS_PROGRESSION_1111', [1, 1, 1, 1, 1]],
  ['PASS_PROGRESSION_1222', [1, 2, 2, 2, 2]],
  ['PASS_PROGRESSION_1233', [1, 2, 3, 3, 3]],
  ['PASS_PROGRESSION_1234', [1, 2, 3, 4, 5]],
  ['PASS_PROGRESSION_1244', [1, 2, 4, 4, 4]],
  ['PASS_PROGRESSION_1248', [1, 2, 4, 8, 16]],
  ['PASS_PROGRESSION_123123', [1, 2, 3, 1, 2]],
])('%s', (pass_progression, expected) => {
  // Entry i follows i all-pass deals, so `passRound` is i + 1.
  const multipliers = expected.map((_, i) => rules({ pass_progression }, Array(i).fill(allPass)).multiplier);
  expect(multipliers).toEqual(expected);
});

test('each deal is read only once', () => {
  let reads = 0;
  const first: RoundStateSerialized = {
    ...allPass,
    // Stands after the spread so that it replaces the copied `trade`.
    get trade() {
      reads++;
      return allPass.trade;
    },
  };
  // Both calls need this same object, as another convention would make the cache miss.
  const convention = Convention.createDefault('Sochi');
  const passRoundAfter = (deals: number) =>
    new AllPassRules({ convention, roundHistory: [first, ...Array(deals).fill(allPass)] }).passRound;
  expect(passRoundAfter(1)).toBe(3);
  // Deserializing may read `trade` several times, so the count is compared with this one, not with
  // 1.
  const once = reads;
  expect(passRoundAfter(2)).toBe(4);
  expect(reads).toBe(once);
});
