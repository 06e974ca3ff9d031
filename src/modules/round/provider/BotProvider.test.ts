import { afterEach, expect, test, vi } from 'vitest';
import { dealOf } from '../../../../tests/support/deals';
import { Bid } from '../../../core/model/Bid';
import { BidReply } from '../../../core/model/BidReply';
import type { BotLevel } from '../../../core/model/BotLevel';
import { Convention } from '../../../core/model/Convention';
import { Drop } from '../../../core/model/Drop';
import { Offer } from '../../../core/model/Offer';
import type { RoundInit } from '../../../core/model/RoundFields';
import { RoundState } from '../../../core/model/RoundState';
import { EstimateReason } from '../../../core/service/trade/EstimateReason';
import { BotProvider } from './BotProvider';
import type { CheatHintProvider } from './CheatHintProvider';
import type { HintProvider } from './HintProvider';
import type { IHintProvider } from './IHintProvider';

afterEach(() => void vi.useRealTimers());

/** Creates a bot that makes the given decisions, whatever its level. */
function seat(
  decisions: Partial<IHintProvider>,
  init: Partial<RoundInit> = {},
  botLevel: BotLevel = 'NORMAL',
  botOffers = true,
) {
  const convention = new Convention({ ...Convention.createDefault('Sochi'), give_up: true });
  const round = new RoundState(dealOf('♠AKQ7 ♣AK ♦78 ♥78', { convention, ...init }).fields);
  const hints = { ...decisions, round, progress: 0.4, setProgress: vi.fn() };
  const cheats = { ...hints };
  const offers: Offer[] = [];
  const bot = new BotProvider({
    round,
    hintProvider: hints as unknown as HintProvider,
    cheatProvider: cheats as unknown as CheatHintProvider,
    isBotPlayer: [true, true, false],
    botLevel,
    botOffers,
  });
  bot.offerSignal.listen((offer) => void offers.push(offer));
  return { round, bot, offers, hints };
}

const bidding = (bid: string, own: string, other: string) => {
  const trade = [Bid.create(own, 0), Bid.create('pass', 1), Bid.create(other, 2)] as const;
  const { bot } = seat(
    { provideBid: async () => ({ bid: Bid.create(bid, 0), reason: EstimateReason.DEFAULT }) },
    { trade, trade_highest: trade },
  );
  return bot.provideBid();
};

test.each([
  ['raises by the smallest step', '408', '', '106', '206'],
  ['bids a misère at once', 'misere', '', '106', 'misere'],
  ['passes if it is too late to bid a misère', 'misere', '006', '106', 'pass'],
])('a bot %s', async (_, worth, own, other, bid) => {
  expect((await bidding(worth, own, other)).serialize()).toBe(bid);
});

test('a bot gives up by an offer in place of the drop, unless the question was cancelled', async () => {
  const trade = [Bid.create('006', 0), Bid.create('pass', 1), Bid.create('pass', 2)] as const;
  const provideDrop = async () => ({ bidEstimation: { isGiveUp: true, reason: EstimateReason.DEFAULT } });
  const { bot, offers } = seat({ provideDrop }, { trade, trade_highest: trade, is_phase_talon_show: true });
  void bot.provideDrop(AbortSignal.abort());
  await null;
  expect(offers).toEqual([]);
  void bot.provideDrop();
  await expect.poll(() => offers).toMatchObject([{ isGiveUp: true, owner: 0 }]);
});

test.each([
  ['a quick search', 50, 'NORMAL', 400, 600],
  ['a slow search', 250, 'NORMAL', 200, 400],
  ['a quick search by a cheater', 50, 'CHEATER', 200, 400],
] as const)('after %s the bot makes the right pause', async (_, search, level, from, upTo) => {
  vi.useFakeTimers();
  const passes = [0, 1, 2].map((player) => Bid.createPass(player)) as [Bid, Bid, Bid];
  const suggested = { card: 7, owner: 0 };
  const provideMove = () =>
    new Promise<{ suggested: typeof suggested }>((resolve) =>
      setTimeout(() => resolve({ suggested }), search),
    );
  const play = { trade: passes, current_bid: new Bid({ is_pass: true }), is_phase_open: false };
  const { bot } = seat({ provideMove }, play, level);
  let isPlayed = false;
  void bot.provideMove().then(() => (isPlayed = true));
  await vi.advanceTimersByTimeAsync(search + from - 1);
  expect([isPlayed, bot.progress]).toEqual([false, 0.4]);
  await vi.advanceTimersByTimeAsync(upTo - from + 1);
  expect([isPlayed, bot.progress]).toEqual([true, 1]);
});

test('a bot makes one offer per deal at most, and none if offers are switched off', async () => {
  const trade = [Bid.create('006', 0), Bid.create('pass', 1), Bid.create('pass', 2)] as const;
  const offer = new Offer({
    turn: 0,
    contract: 10,
    displayContract: 10,
    owner: 0,
    target: 0,
    requiredAccept: [2],
  });
  const suggested = { card: 7, owner: 0 };
  const play = {
    trade,
    trade_highest: trade,
    current_bid: trade[0],
    is_phase_talon_show: true,
    drop: Drop.create([0, 20]),
    trade_reply: [BidReply.UNSET, BidReply.create('pass', 1), BidReply.create('whist', 2)] as const,
    is_phase_open: true,
  };
  const sit = (botOffers: boolean) =>
    seat({ provideMove: async () => ({ suggested, offer }) }, play, 'CHEATER', botOffers);
  const { bot, round, offers } = sit(true);
  void bot.provideMove();
  await expect.poll(() => offers).toEqual([offer]);
  round.appendOffer(offer);
  expect(await bot.provideMove()).toEqual(suggested);
  expect(await bot.provideOfferResponse(offer)).toEqual([]);
  expect(await sit(false).bot.provideMove()).toEqual(suggested);
});

test.each([
  ['NORMAL', true],
  ['HARD', true],
  ['CHEATER', false],
] as const)('in all-pass play a bot of level %s knows only its own cards: %s', (level, isFair) => {
  const passes = [0, 1, 2].map((player) => Bid.createPass(player)) as [Bid, Bid, Bid];
  const { bot, hints } = seat({}, { trade: passes, current_bid: new Bid({ is_pass: true }) }, level);
  expect(bot.actualProvider === (hints as unknown)).toBe(isFair);
});
