import { observable, runInAction } from 'mobx';
import { expect, test, vi } from 'vitest';
import { dealAtRandom } from '../../../tests/support/dealAtRandom';
import { Bid } from '../../core/model/Bid';
import { Convention } from '../../core/model/Convention';
import { Offer } from '../../core/model/Offer';
import { RoundPhase } from '../../core/model/RoundPhase';
import { delay } from '../../core/utils/PromiseUtils';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import type { PanelConfig } from './PanelConfig';
import { OfferProcessor } from './processor/OfferProcessor';
import { RunnerProcessor } from './processor/RunnerProcessor';
import { RoundProvider } from './provider/RoundProvider';
import { RoundRunner } from './RoundRunner';
import type { TradePanelConfig } from './TradePanelConfig';
import { type ConfirmDelay, UserInput } from './UserInput';

/** Creates a `UserInput` for a table whose values a test can change. `dialogs` contains the open panels. */
function sit(values: Partial<{ phase: RoundPhase; selfBid: Bid; confirmDelay: ConfirmDelay }> = {}) {
  // With `deep: false` only the properties are observed, not the contents of their values. A test
  // therefore has to assign a new array to `dropCards`; pushing a card to the old one would notify
  // nobody.
  const table = observable(
    {
      phase: 100 as RoundPhase,
      current: 0,
      userPlayer: 0,
      current_bid: Bid.UNSET,
      selfBid: Bid.UNSET,
      isHalfWhistAllowed: false,
      isHalfWhistReply: false,
      passRound: 3,
      passMultiplier: 2,
      isBotInControl: false,
      dropCards: [] as readonly number[],
      availableMoves: [1, 2] as readonly number[],
      isGiveUpAllowed: false,
      requiredOfferAccept: [0, 1],
      remainTricks: 6,
      tricks: [2, 1, 1, 0] as readonly number[],
      confirmDelay: 'TAP' as ConfirmDelay,
      autoMove: false,
      ...values,
    },
    {},
    { deep: false },
  );
  const dialogs = new Map<string, PanelConfig>();
  const confirm = vi.fn();
  const trade: { panel?: TradePanelConfig } = {};
  // `Object.assign` returns `table` itself, so `UserInput` observes the same object that the tests
  // change. A spread would copy the current values and cut that link.
  const input = new UserInput(
    Object.assign(table, {
      clearDropCards: () => change(() => (table.dropCards = [])),
      showTradePanel: (panel: TradePanelConfig) => {
        // The panel is kept as it is, not copied, because `isEnabled` and the labels are getters.
        // Reading them later gives the state at that moment.
        trade.panel = panel;
        // The empty entry only makes `hasDialog` true; the contents of the panel are in
        // `trade.panel`.
        dialogs.set('TRADE_PANEL', {} as PanelConfig);
      },
      showOffersPanel: vi.fn(),
      showConfirm: confirm,
      showPanel: (panel: PanelConfig) => void dialogs.set(panel.id, panel),
      hideDialog: (id: string) => void dialogs.delete(id),
      hasDialog: (id: string) => dialogs.has(id),
      skipRound: vi.fn(),
      playerToName: (player: number) => `P${player}`,
    }),
  );
  return { table, input, dialogs, confirm, trade, provider: input.provider };
}
const settled = () => delay(1);
const change = runInAction;

test('the bidding panel stays until the user passes, and only works when a bid is asked for', async () => {
  const { table, dialogs, trade, provider } = sit();
  const bid = provider.provideBid();
  await settled();
  expect(trade.panel?.passButton.label).toContain('3, x2');
  expect(trade.panel?.isEnabled).toBe(true);

  trade.panel?.onGo(new Bid({ bc: 6, bs: 0, owner: 0 }));
  expect((await bid).bc).toBe(6);
  // The phase is still 100, so the panel stays, but no question is waiting and `isEnabled` has
  // turned false.
  expect([dialogs.has('TRADE_PANEL'), trade.panel?.isEnabled]).toEqual([true, false]);

  const pass = provider.provideBid();
  // The second question opened no new panel, since one was already there, so this is the button of
  // the first.
  trade.panel?.passButton.callback?.();
  expect((await pass).is_pass).toBe(true);
  expect(dialogs.has('TRADE_PANEL')).toBe(false);

  change(() => (table.phase = 103));
  void provider.provideBidFinal();
  await settled();
  expect(trade.panel?.passButton).toMatchObject({
    label: LanguageTranslations.CONTRACT_GIVEUP,
    isDisabled: true,
  });
  // In this phase neither a bid nor a contract can be named, so the panel goes although the
  // question from `provideBidFinal` was not answered.
  change(() => (table.phase = 104));
  await settled();
  expect(dialogs.has('TRADE_PANEL')).toBe(false);
});

test('each question for a bid is a new object', async () => {
  const { input, provider } = sit();
  void provider.provideBid();
  const first = input.enabledFor;
  provider.triggerBid(Bid.createPass(0));
  void provider.provideBid();
  expect([first.type, input.enabledFor.type]).toEqual(['BID', 'BID']);
  // An observer that compares by identity would take a reused object for no change, and the second
  // question would open no panel.
  expect(input.enabledFor).not.toBe(first);
});

test('a confirmation that is requested right after another one is shown, too', async () => {
  const { provider, confirm } = sit();
  const both = provider.provideConfirm().then(() => provider.provideConfirm());
  await settled();
  confirm.mock.lastCall![0]();
  await settled();
  // This is the same function as in the first call. It checks the open question when it is called,
  // so it now answers the second one.
  confirm.mock.lastCall![0]();
  await both;
  expect(confirm).toHaveBeenCalledTimes(2);
});

test('two cards in the drop bring up the panel to confirm it, and taking one back closes the panel', async () => {
  const { table, dialogs, provider } = sit({ phase: 102 });
  const drop = provider.provideDrop();
  change(() => (table.dropCards = [5, 3]));
  await settled();
  change(() => (table.dropCards = [5]));
  await settled();
  expect(dialogs.has('DROP_CONFIRM')).toBe(false);
  // Going from one card to two again opens a new panel, whose callback holds this pair and not the
  // earlier `[5, 3]`.
  change(() => (table.dropCards = [5, 4]));
  await settled();
  dialogs.get('DROP_CONFIRM')?.right.callback?.();
  expect((await drop).cards).toEqual([5, 4]);
});

test.each([
  ['TAP', 200, 0],
  ['IMMEDIATE', 104, 1000],
  ['IMMEDIATE', 201, 200],
  ['LONG_DELAY', 100, 5000],
] as const)(
  'with the setting %s a confirmation in phase %i waits for %i ms',
  async (confirmDelay, phase, time) => {
    const { provider, confirm } = sit({ phase, confirmDelay });
    const seen = provider.provideConfirm();
    await settled();
    expect(confirm).toHaveBeenCalledWith(expect.any(Function), time);
    const [tap] = confirm.mock.calls[0];
    tap();
    // The first tap has already answered the question, so this one finds no `CONFIRM` waiting and
    // does nothing.
    tap();
    await seen;
    expect(provider.enabledFor.type).toBe('NONE');
  },
);

test('only a legal card is played', async () => {
  const { input, provider } = sit({ phase: 200 });
  const move = provider.provideMove();
  // The refused card leaves the question open, so the next call can still answer it.
  expect(input.makeMove(7)).toMatchObject({ move: 7, availableMoves: [1, 2] });
  expect(input.makeMove(2)).toBeUndefined();
  expect(await move).toEqual({ card: 2, owner: 0 });
});

test('an offer counts only the remaining tricks, and an impossible one is not made', async () => {
  const { input, provider } = sit({ phase: 200 });
  const offers: Offer[] = [];
  provider.offerSignal.listen((offer) => void offers.push(offer));
  for (const contract of [8, 9]) input.makeOffer({ title: '', target: 0, contract });
  await settled();
  // Seat 0 has 2 tricks and 6 remain. A total of 8 means 8 - 2 = 6 more, which is possible; 9
  // would need 7 and is dropped. The turn is 10 - 6 = 4.
  expect(offers).toMatchObject([
    { turn: 4, contract: 6, displayContract: 8, owner: 0, requiredAccept: [0, 1] },
  ]);
});

test("after the user's offer is rejected there is one question, and one tap plays one card", async () => {
  const round = dealAtRandom(Convention.createDefault('Sochi'), () => 0.4);
  for (const player of [0, 1, 2]) round.appendBid(Bid.createPass(player));
  round.setCurrentBid(new Bid({ is_pass: true }));
  round.setPhaseOpen(false);
  const { input, provider } = sit({ phase: RoundPhase.PASSOUT });
  const table = {
    round,
    isBotInControl: false,
    isBotCheater: false,
    collectConfirms: provider.provideConfirm,
    playAnimation: async () => {},
    provideOfferResponses: [async () => [{ player: 1, agree: false }]],
    providerSwitcher: provider,
  };
  // The three helpers receive the same `table` that they are then added to, so they can reach one
  // another through it, but only once their constructors have finished.
  const runner = new RoundRunner(
    Object.assign(table, {
      roundProvider: new RoundProvider(table),
      runnerProcessor: new RunnerProcessor(table),
      offerProcessor: new OfferProcessor(table),
    }),
  );
  // Not awaited, because the run goes on while the test answers its questions.
  void runner.run();
  await settled();
  provider.triggerOffer(
    new Offer({ turn: 0, contract: 10, displayContract: 10, target: 0, owner: 0, requiredAccept: [0, 1] }),
  );
  await settled();
  provider.triggerConfirm();
  await settled();
  expect([round.offers.length, round.hasActiveOffer, input.enabledFor.type]).toEqual([1, false, 'MOVE']);
  provider.triggerMove({ card: round.availableMoves[0], owner: 0 });
  await settled();
  expect([round.turns.length, input.enabledFor.type]).toEqual([1, 'MOVE']);
  runner.stop();
  // Stopping withdraws the open question at once, so there is no wait before this check.
  expect(input.enabledFor.type).toBe('NONE');
});
