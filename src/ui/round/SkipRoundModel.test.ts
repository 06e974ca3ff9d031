/*
 * Checks how the remaining tricks are shared out and how `SkipRoundModel` asks the user, estimates
 * and ends the deal. The estimating service is mocked, so each test sets the declarer's tricks
 * itself. `skipping` wires a model to a plain table object and collects the panels, whose
 * callbacks the tests call in place of the user.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { playOf } from '../../../tests/support/deals';
import { RoundState } from '../../core/model/RoundState';
import * as EvolutionOpenService from '../../core/service/evolution/EvolutionOpenService';
import type { PanelConfig } from '../../modules/round/PanelConfig';
import { SkipRoundModel } from './SkipRoundModel';
import { shareTricks, shareWithDefenders } from './SkipRoundTricks';

vi.mock('../../core/service/evolution/EvolutionOpenService');
const estimate = vi.mocked(EvolutionOpenService.calc);
// `mockReset` returns the mock, which is a function, and Vitest would run a function returned from
// `beforeEach` as cleanup. `void` prevents that.
beforeEach(() => void estimate.mockReset());

// In the first row, each share of 3.33 rounds to 3, and the missing trick goes to the first of the
// equal hands. In the third, 0.83, 1.67 and 2.5 round to 1, 2 and 3, one too many, so the highest
// hand gives one back.
test.each([
  [10, [1, 1, 1], [4, 3, 3]],
  [8, [4, 0, 1], [6, 0, 2]],
  [5, [1, 2, 3], [1, 2, 2]],
  [7, [0, 0, 0], [3, 2, 2]],
])('shares %d tricks of an all-pass deal in proportion to the estimates %j', (remain, estimates, shares) => {
  expect(shareTricks(remain, estimates)).toEqual(shares);
});

// The last row has an estimate above the tricks that remain: 5 is clamped to 2, which leaves
// nothing for the defenders.
test.each([
  [7, 0, 4, [4, 1, 2]],
  [7, 2, 0, [3, 4, 0]],
  [2, 1, 5, [0, 2, 0]],
])(
  'of %d tricks, the declarer in seat %d gets the estimated %d, and the defenders the rest',
  (remain, declarer, own, shares) => {
    expect(shareWithDefenders(remain, declarer, own)).toEqual(shares);
  },
);

/** A deal in which seat 0 plays six spades against an open whist of both defenders. */
const open = (contract = '006') =>
  new RoundState(playOf('♠AKQJ ♣AKQ ♦AK ♥A', contract, 0, '', { is_phase_open: true }).fields);

function skipping(round: RoundState) {
  const panels: PanelConfig[] = [];
  const table = {
    round,
    isSkipRoundEnabled: true,
    showPanel: (config: PanelConfig) => void panels.push(config),
  };
  return { model: new SkipRoundModel(table), panels, table };
}

test('a user who chose to watch is asked again only in the next deal', async () => {
  const { model, panels, table } = skipping(open());
  const resolved = model.resolveRoundSkip();
  // The panel is already there without waiting, because `resolveRoundSkip` runs synchronously up
  // to its first `await`.
  panels[0].left.callback?.();
  await resolved;
  await model.resolveRoundSkip();
  expect(panels).toHaveLength(1);
  // The cards are the same, but the model compares deals by identity, so a new `RoundState` counts
  // as the next deal.
  table.round = open();
  void model.resolveRoundSkip();
  expect(panels).toHaveLength(2);
});

test('skipping completes the deal with the estimated tricks', async () => {
  const round = open();
  estimate.mockResolvedValue([{ contract: 7 }] as never);
  const { model, panels } = skipping(round);
  const resolved = model.resolveRoundSkip();
  panels[0].right.callback?.();
  await resolved;
  expect([round.phase, round.tricks]).toEqual([1000, [7, 1, 2, 0]]);
});

test('estimates again if a trick ends in the meantime', async () => {
  const round = open();
  // The three cards finish a trick during the first estimate, so its 7 is out of date. Sharing it
  // out would bring the sum to 11 instead of 10.
  estimate.mockImplementationOnce(async () => {
    for (const card of [7, 0, 1]) round.appendMove(card);
    return [{ contract: 7 }] as never;
  });
  estimate.mockResolvedValue([{ contract: 6 }] as never);
  await skipping(round).model.skipRound();
  expect(round.tricks.reduce((sum, count) => sum + count)).toBe(10);
});

test('shares out the tricks once, even while the last trick is still on the table', async () => {
  const round = open();
  estimate.mockResolvedValue([{ contract: 7 }] as never);
  for (const card of [7, 0]) round.appendMove(card);
  const { model } = skipping(round);
  // The two simultaneous calls share one promise. The later call returns early because the deal is
  // already skipped.
  await Promise.all([model.skipRound(), model.skipRound()]);
  const shared = round.skipRoundTricks;
  await model.skipRound();
  expect([estimate.mock.calls.length, round.skipRoundTricks]).toEqual([1, shared]);
});

test('the deal goes on if there is no estimate', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const round = open();
  estimate.mockResolvedValue([]);
  const { model, panels } = skipping(round);
  const resolved = model.resolveRoundSkip();
  panels[0].right.callback?.();
  await resolved;
  expect(round.isSkipped).toBe(false);
  expect(warn).toHaveBeenCalledOnce();
});

// No estimate is set up here: the declarer's 0 comes from the hand alone, and the defenders share
// the 10 tricks.
test('expects no tricks for a safe misère', async () => {
  const round = new RoundState(playOf('♠789 ♣789 ♦78 ♥78', 'misere', 0).fields);
  expect(await skipping(round).model.getPlayersTricks()).toEqual([0, 5, 5]);
});
