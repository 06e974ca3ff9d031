// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Bid } from '../../core/model/Bid';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { PanelConfig } from '../../modules/round/PanelConfig';
import type { BackHandler } from '../backbutton/BackHandler';
import { DialogContext } from './DialogContext';

let pressBack: BackHandler;
let dialog: DialogContext;
const calls: string[] = [];
const call = (name: string) => () => void calls.push(name);

beforeEach(() => {
  vi.useFakeTimers();
  vi.advanceTimersByTime(5000);
  calls.length = 0;
  LanguageTranslations.locale = 'en';
  dialog = new DialogContext({
    nextBid: Bid.create('006'),
    current: 0,
    userPlayer: 0,
    currentPlayerBid: Bid.UNSET,
    isHapticsEnabled: false,
    isTradePanelCircle: false,
    screenWidth: 360,
    screenHeight: 640,
    cardWidth: 65,
    cardHeight: 95,
    headerTotalHeight: 60,
    hasWideHands: false,
    handLift: 0,
    cardDeck: 'DECK_DEFAULT',
    playerToName: String,
    toggleLongPress: (isOn) => calls.push(isOn ? 'held' : 'let go'),
    onBackButton: (handler) => {
      pressBack = handler;
    },
  });
  const Table = observer(() => [...dialog.dialogViews].map(([id, view]) => <div key={id}>{view}</div>));
  render(<Table />);
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const panel = (id: string, left: string, callback?: () => void): PanelConfig => ({
  id,
  left: callback ? { label: left, callback } : { label: left },
  right: { label: 'other' },
});
const button = (name: string) => screen.queryByRole('button', { name });
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const open = () => [...dialog.dialogViews.keys()];

test('if a dialog is shown and hidden in quick succession, the last call wins', async () => {
  await act(async () => dialog.showPanel(panel('TRADE_REPLY', 'first')));
  await act(async () => dialog.showPanel(panel('TRADE_REPLY', 'dropped')));
  expect(button('dropped')).toBeNull();

  await act(async () => void dialog.hideDialog('TRADE_REPLY'));
  expect(button('first'), 'slides out').not.toBeNull();
  await act(async () => dialog.showPanel(panel('TRADE_REPLY', 'again')));
  await pass(1000);
  expect(button('first')).toBeNull();
  expect(button('again')).not.toBeNull();

  // A panel that is hidden before it has been drawn never appears.
  await act(async () => {
    dialog.showPanel(panel('SKIP_ROUND', 'never'));
    void dialog.hideDialog('SKIP_ROUND');
  });
  expect(open()).toEqual(['TRADE_REPLY']);
});

test('an answer closes its panel, and may bring the same question up again', async () => {
  const ask = (left: string, callback?: () => void) => dialog.showPanel(panel('TRADE_REPLY', left, callback));
  await act(async () => ask('pass', () => ask('really pass')));
  await pass(400);
  fireEvent.click(button('pass')!);
  await pass(400);
  expect(button('pass')).toBeNull();
  fireEvent.click(button('really pass')!);
  fireEvent.click(button('other')!);
  await pass(400);
  expect(open()).toEqual([]);
});

test('a confirmation ends with a press or after its delay, unless it is hidden first', async () => {
  const layer = () => button('CONTINUE')!;
  await act(async () => dialog.showConfirm(call('first'), 1000));
  await pass(999);
  expect(calls).toEqual([]);
  await pass(1);
  expect(calls).toEqual(['first']);

  await act(async () => dialog.showConfirm(call('cleared'), 1000));
  await act(async () => dialog.hideAllDialogs());
  await act(async () => dialog.showConfirm(call('second')));
  await pass(5000);
  expect(calls).toEqual(['first']);
  fireEvent.click(layer());
  expect(calls).toEqual(['first', 'second']);

  await act(async () => dialog.showConfirm(call('third'), 1000));
  fireEvent.mouseDown(layer(), { button: 0 });
  await pass(999);
  expect(calls.at(-1)).toBe('held');
  await pass(1);
  expect(calls.slice(2), 'the delay also ends during a long press').toEqual(['held', 'let go', 'third']);
});

test('a panel lifts the table until the ranks of the cards are visible above it, and blocks it only if modal', async () => {
  let height = 90;
  const frame = vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect');
  frame.mockImplementation(() => DOMRect.fromRect({ height }));
  const show = (id: string) => act(async () => dialog.showPanel(panel(id, id)));
  const state = () => [dialog.panelDialogBump, dialog.isModal, dialog.hasDialogOpen];
  await act(async () => dialog.toggleThrobber(true));
  expect(state()).toEqual([0, true, false]);
  await act(async () => dialog.toggleThrobber(false));
  // A panel may cover the lowest 63 points of the table: 8 below the user's cards, and 55 of the cards
  // themselves. The cards are lifted by the rest of its height.
  await show('OFFER_RESPONSE');
  expect(state()).toEqual([27, false, true]);
  height = 160;
  await act(async () =>
    dialog.showTradePanel({
      spokenHeader: 'Bidding',
      passButton: { label: 'Pass' },
      onGo: () => {},
      isEnabled: true,
    }),
  );
  expect(state()).toEqual([97, false, true]);
  await act(async () => void dialog.hideDialog('TRADE_PANEL'));
  expect(dialog.panelDialogBump, 'while it leaves').toBe(27);
  await act(async () => void dialog.hideDialog('OFFER_RESPONSE'));
  height = 60;
  await show('GIVEUP_CONFIRM');
  expect(state()).toEqual([0, true, true]);
  frame.mockRestore();
});

test('Back closes windows that the user has opened, but no question', async () => {
  const choice = { title: 'I take', target: 0, contracts: [3, 4, 5] };
  await act(async () => {
    dialog.showPanel(panel('TRADE_REPLY', 'pass'));
    dialog.showOffersPanel(choice, 6, call('offered'));
    dialog.window('text', 'Hint');
  });
  expect([pressBack(), pressBack()]).toEqual([true, true]);
  await pass(400);
  expect(open()).toEqual(['TRADE_REPLY']);
  expect(pressBack(), 'a question waits for its answer').toBe(false);
});
