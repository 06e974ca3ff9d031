import { afterEach, expect, test } from 'vitest';
import { RoundPhase } from '../../../core/model/RoundPhase';
import { DisplayModel } from '../../display/DisplayModel';
import { findNoticePlace } from './findNoticePlace';
import type { RootDisplayModel } from './RootDisplayModel';
import type { RootModel } from './RootModel';

const { TRADE_START, TRADE_CYCLE_COMPLETE_TALON_VERIFIED: DROP, WHIST_CLOSED, PASSOUT } = RoundPhase;
const { device } = DisplayModel;
afterEach(() => {
  DisplayModel.device = device;
});

test.each([
  ['a phone', 'phone', 740, TRADE_START, 'North', false],
  ['a tablet', 'tablet', 740, TRADE_START, 'North', true],
  ['a tablet with a hand and its bid at the top', 'tablet', 740, TRADE_START, 'East', false],
  ['a tablet with a hand at the top, in the choice of the drop', 'tablet', 740, DROP, 'East', true],
  ['a tablet with a hand at the top, in the play', 'tablet', 716, WHIST_CLOSED, 'East', true],
  ['a laptop', 'tablet', 566, WHIST_CLOSED, 'North', true],
  ['a laptop with a card of the talon above the trick', 'tablet', 566, PASSOUT, 'North', false],
] as const)('in landscape, notices leave the title free if they can: %s', (...row) => {
  const [, kind, height, phase, talonSide, isTitleFree] = row;
  DisplayModel.device = { kind, display: { width: 1280, height: 800 } };
  const rootDimensions = { x: 0, y: 60, width: 1280, height };
  const cardScaleModel = { cardWidth: 78, cardHeight: 114 };
  const root = { input: { rootDimensions, phase, cardScaleModel }, layoutGroups: {}, talonSide };
  const { top } = findNoticePlace(root as unknown as RootModel, {} as RootDisplayModel);
  expect(top! > rootDimensions.y).toBe(isTitleFree);
});
