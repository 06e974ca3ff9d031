import { runInAction } from 'mobx';
import { expect, test } from 'vitest';
import type { Side } from '../../modules/game/Side';
import { DisplayModel } from '../display/DisplayModel';
import { CalloutLayoutModel } from './CalloutLayoutModel';

const setScreen = (width: number, height: number, kind: 'phone' | 'tablet' = 'phone') =>
  runInAction(() => {
    DisplayModel.device = { kind, display: { width, height } };
    DisplayModel.isLandscape = width > height;
  });

const layoutOf = (side: Side, numPlayers: number, talonSide: Side, dialog?: 'wheel' | 'panel') =>
  new CalloutLayoutModel({
    side,
    numPlayers,
    talonSide,
    isTradeDialogShow: dialog === 'wheel',
    isTradePanelShow: dialog === 'panel',
    cardWidth: 60,
    cardHeight: 90,
  });

const UPRIGHT = [412, 915] as const;
const SIDEWAYS = [915, 412] as const;

test.each([
  [UPRIGHT, 3, 'North', 'West', 'CENTER', { top: 90, left: 60, bottom: 180 }],
  [UPRIGHT, 3, 'North', 'East', 'TOP', { top: 0, right: 60 }],
  [UPRIGHT, 3, 'North', 'North', 'NONE', {}],
  [SIDEWAYS, 3, 'North', 'West', 'TOP', { top: 0, left: 60 }],
  [SIDEWAYS, 2, 'East', 'North', 'RIGHT', { top: 90, right: 90 }],
  [SIDEWAYS, 2, 'East', 'South', 'LEFT', { bottom: 90, left: 60 }],
  [UPRIGHT, 4, 'South', 'West', 'BOTTOM', { bottom: 90, left: 60 }],
  [UPRIGHT, 4, 'South', 'East', 'CENTER', { top: 90, right: 60, bottom: 90 }],
  [SIDEWAYS, 4, 'West', 'North', 'LEFT', { top: 90, left: 90 }],
  [SIDEWAYS, 4, 'North', 'East', 'TOP', { top: 0, right: 60 }],
] as const)(
  'on a screen of %j with %d players and no hand at %s, the bubble of %s is at %s',
  (screen, players, talon, side, align, box) => {
    setScreen(screen[0], screen[1]);
    const layout = layoutOf(side, players, talon);
    expect([layout.align, layout.style]).toEqual([align, box]);
  },
);

test('bubbles are centred on a tablet and make room for the bidding wheel on a short phone', () => {
  setScreen(1280, 800, 'tablet');
  expect(layoutOf('East', 3, 'North').align).toBe('CENTER');
  setScreen(360, 640);
  expect(layoutOf('East', 4, 'West').style).toMatchObject({ bottom: 90 });
  expect(layoutOf('East', 4, 'West', 'wheel').style).toEqual({ top: 90, right: 60 });
  expect(layoutOf('North', 4, 'West', 'wheel').style).toEqual({ top: 0, left: 0, right: 0 });
});

test('in landscape, bubbles keep clear of the hand that the bidding panel has lifted', () => {
  setScreen(...SIDEWAYS);
  expect(layoutOf('North', 2, 'East', 'panel').style).toEqual({ top: 0, right: 90 });
  expect(layoutOf('North', 4, 'West', 'panel').style).toEqual({ top: 0, left: 90 });
  expect(layoutOf('East', 4, 'West', 'panel').style).toEqual({ top: 0, right: 60 });
});
