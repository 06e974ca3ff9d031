import { afterEach, expect, test, vi } from 'vitest';
import { dealOf, replyOf } from '../../../../tests/support/deals';
import { Bid } from '../../../core/model/Bid';
import { Offer } from '../../../core/model/Offer';
import { RoundResult } from '../../../core/model/RoundResult';
import type { RoundSnapshot } from '../../../core/model/RoundSnapshot';
import { RoundState } from '../../../core/model/RoundState';
import * as EvolutionOpenService from '../../../core/service/evolution/EvolutionOpenService';
import * as ProbeService from '../../../core/service/probe/ProbeService';
import { EstimateReason } from '../../../core/service/trade/EstimateReason';
import * as StateTradeUtils from '../../../core/utils/StateTradeUtils';
import { LanguageTranslations } from '../../locale/LanguageTranslations';
import { HintProvider } from './HintProvider';
import { RulesGuard } from './RulesGuard';

vi.mock('../../../core/service/evolution/EvolutionOpenService', { spy: true });
vi.mock('../../../core/service/probe/ProbeService', { spy: true });

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const HAND = '♠AKQ7 ♣AK ♦78 ♥78';

function sees({ fields }: RoundSnapshot) {
  const round = new RoundState(fields);
  return new HintProvider({ round, guard: new RulesGuard({ state: round }), passMultiplier: 1 });
}

/** Seat 0 is a defender in open whist and leads the first trick. */
const play = replyOf(HAND, '206', 2, { own: 'whist', other: 'pass' }, {}).with({ is_phase_open: true });

const candidate = (card: number) =>
  new RoundResult({
    state: play,
    card,
    contract: 6,
    origin: { type: 'PROBE', reason: 1, comment: 'ANY_CARD', isExplicit: false },
  });

test('a search finds a legal card, has compared the candidates, and ends with full progress', async () => {
  const bot = sees(play);
  const hint = await bot.provideMove();
  expect(play.availableMoves).toContain(hint.suggested.card);
  expect(hint.refine?.length).toBeGreaterThan(0);
  expect(bot.progress).toBe(1);
});

test('a search that takes too long is cancelled, and the first legal candidate is played', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.mocked(ProbeService.calc).mockReturnValue([undefined, candidate(17)]);
  vi.mocked(EvolutionOpenService.calc).mockReturnValue(new Promise(() => {}));
  const hint = sees(play).provideMove();
  await vi.advanceTimersByTimeAsync(8000);
  expect(await hint).toMatchObject({
    suggested: { card: 17, owner: 0 },
    comment: LanguageTranslations.HINT_PROVIDER_TOO_LONG,
  });
  expect(vi.mocked(EvolutionOpenService.calc).mock.lastCall?.[1]?.signal?.aborted).toBe(true);
});

test('without any candidate the lowest legal card is played', async () => {
  vi.mocked(ProbeService.calc).mockReturnValue([undefined]);
  vi.mocked(EvolutionOpenService.calc).mockResolvedValue([]);
  expect((await sees(play).provideMove()).suggested.card).toBe(play.availableMoves[0]);
});

test('a bot passes when it is outbid, and never names a contract below its last bid', async () => {
  const outbid = [Bid.UNSET, Bid.create('409', 1), Bid.create('410', 2)] as const;
  const { bid: pass, reason } = await sees(dealOf(HAND, { trade: outbid, first_round: 1 })).provideBid();
  expect([pass?.is_pass, reason]).toEqual([true, EstimateReason.OUTBID]);

  const won = [Bid.create('409', 0), Bid.create('pass', 1), Bid.create('pass', 2)] as const;
  const declarer = sees(dealOf(HAND, { trade: won, trade_highest: won, is_phase_talon_show: true }));
  const { bid } = await declarer.provideBidFinal();
  expect(StateTradeUtils.isGreater(won[0], bid!)).toBe(false);
});

test.each([
  ['the declarer accepts an offer of all tricks', 2, 10, true],
  ['the declarer rejects an offer of no tricks', 2, 0, false],
  ['a defender accepts that the declarer gets no tricks', 0, 0, true],
  ['a defender rejects that the declarer gets all tricks', 0, 10, false],
])('%s', async (_, voter, contract, agree) => {
  const offer = new Offer({
    turn: 0,
    contract,
    displayContract: contract,
    owner: 1,
    target: 2,
    requiredAccept: [0, 2],
  });
  expect((await sees(play).provideOfferResponse(voter, offer)).agree).toBe(agree);
});

test('a card is not reported if its deal has left the table by then', async () => {
  let round = new RoundState(play.fields);
  const provideMoveSideEffect = vi.fn();
  const provider = new HintProvider({
    get round() {
      return round;
    },
    guard: new RulesGuard({ state: round }),
    passMultiplier: 1,
    provideMoveSideEffect,
  });
  await provider.provideMove();
  const late = provider.provideMove();
  round = new RoundState(play.fields);
  await late;
  expect(provideMoveSideEffect).toHaveBeenCalledTimes(1);
});
