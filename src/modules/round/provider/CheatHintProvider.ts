import { AllPassModeImpl } from '../../../core/model/AllPassModeImpl';
import { Bid } from '../../../core/model/Bid';
import { BidReply, type BidReplyValue } from '../../../core/model/BidReply';
import type { Drop } from '../../../core/model/Drop';
import type { Offer } from '../../../core/model/Offer';
import type { Player } from '../../../core/model/Player';
import type { RoundResult } from '../../../core/model/RoundResult';
import type { RoundSnapshot } from '../../../core/model/RoundSnapshot';
import type { RoundState } from '../../../core/model/RoundState';
import { Suit } from '../../../core/model/Suit';
import type { SolveOptions } from '../../../core/service/bs/BridgeService';
import { DropService } from '../../../core/service/DropService';
import { listDrops } from '../../../core/service/listDrops';
import * as ProbeService from '../../../core/service/probe/ProbeService';
import type { BidEstimate } from '../../../core/service/trade/BidEstimate';
import { asContract } from '../../../core/service/trade/ContractForecast';
import { EstimateReason } from '../../../core/service/trade/EstimateReason';
import type { PhaseOpenEstimate, ReplyEstimate } from '../../../core/service/trade/ReplyEstimate';
import * as TradeEstimateService from '../../../core/service/trade/TradeEstimateService';
import * as TradeReplyService from '../../../core/service/trade/TradeReplyService';
import * as TradeTools from '../../../core/service/trade/TradeTools';
import { getDiffingItems } from '../../../core/utils/ArrayUtils';
import * as LangUtils from '../../../core/utils/LangUtils';
import { isDummy } from '../../../core/utils/PlayerUtils';
import * as StatePlayerUtils from '../../../core/utils/StatePlayerUtils';
import * as StateResultUtils from '../../../core/utils/StateResultUtils';
import * as StateTradeUtils from '../../../core/utils/StateTradeUtils';
import { LanguageTranslations } from '../../locale/LanguageTranslations';
import * as TextUtils from '../../locale/TextUtils';
import type { DropEstimate } from './DropEstimate';
import type { IHintProvider } from './IHintProvider';
import { isOfferWelcome } from './isOfferWelcome';
import type { MoveHint } from './MoveHint';
import type { OfferResponseEstimate } from './OfferResponseEstimate';
import type { RulesGuard } from './RulesGuard';

interface CheatHintProviderInput {
  readonly round: RoundState;
  readonly guard: RulesGuard;
  readonly allPassMode?: AllPassModeImpl;
  /** The decisions aren't urgent, so the solver handles other requests first. */
  readonly isBackground?: boolean;
}

const TRUMPS: readonly Suit[] = [...Suit.ALL, Suit.NO_TRUMP];

/**
 * Decides for the seat to act with all cards known. The solver tells the result of a deal if everybody plays
 * perfectly. CHEATER bots play these decisions, and so do HARD bots from time to time. The hint also shows
 * them to the user, besides the fair ones of `HintProvider`.
 */
export class CheatHintProvider implements IHintProvider {
  readonly #input: CheatHintProviderInput;

  constructor(input: CheatHintProviderInput) {
    this.#input = input;
  }

  /** Passes if the best contract is below the lowest possible bid. */
  readonly provideBid = async (signal?: AbortSignal): Promise<BidEstimate> => {
    const { round, guard } = this.#input;
    if (guard.forceBid) return { bid: guard.forceBid, reason: EstimateReason.FORCED };
    const position = round.now;
    // The dummy doesn't bid, however good its cards are.
    if (isDummy(position.current, position)) return TradeEstimateService.calc(position, 1);
    const estimate = await estimateBid(position, this.#optionsFor(signal));
    const next = StateTradeUtils.createNextBid(position);
    return next.is_pass || StateTradeUtils.isGreater(next, estimate.bid)
      ? { bid: Bid.createPass(position.current), reason: EstimateReason.DEFAULT }
      : estimate;
  };

  /** Chooses the contract, which can't be lower than the last bid. */
  readonly provideBidFinal = async (signal?: AbortSignal): Promise<BidEstimate & { readonly bid: Bid }> => {
    const { round, guard } = this.#input;
    if (guard.forceBidFinal) return { bid: guard.forceBidFinal, reason: EstimateReason.FORCED };
    const highest = StateTradeUtils.getHighestBid(round);
    const estimate = await estimateBid(round.now, this.#optionsFor(signal));
    const isBelow = estimate.bid.is_misere || StateTradeUtils.isGreater(highest, estimate.bid);
    return isBelow ? { bid: highest, reason: EstimateReason.FORCED } : estimate;
  };

  readonly provideDrop = async (signal?: AbortSignal): Promise<DropEstimate> => {
    const { round } = this.#input;
    const hand = StatePlayerUtils.getHandCards(round, round.current);
    const bidEstimation = await this.provideBidFinal(signal);
    const { bid, cheatDrop } = bidEstimation;
    return cheatDrop
      ? { bidEstimation, drop: [cheatDrop], dropFiltered: [cheatDrop] }
      : { bidEstimation, ...listDrops(bid, hand) };
  };

  readonly provideBidReply = async (signal?: AbortSignal): Promise<ReplyEstimate> => {
    const { round, guard } = this.#input;
    if (guard.forceBidReply) return { bid: guard.forceBidReply, reason: { type: 'FORCED_NO_DESCRIPTION' } };
    const position = round.now;
    if (isDummy(position.current, position)) return TradeReplyService.calc(position);
    const { contract, isUnsolved } = await this.#solve(position, signal);
    if (isUnsolved) return TradeReplyService.calc(position);
    const { current_bid, current } = position;
    // It is worth whisting even if the defenders are one trick short, because the declarer may make a
    // mistake. But if the declarer can take all ten tricks, the defender passes.
    const isLost = contract > current_bid.bc + 1 || contract === 10;
    const reply = isLost ? choosePass(position) : 'whist';
    const comment = TextUtils.interpolate(LanguageTranslations.CHEAT_HINT_BID_REPLY, {
      contract,
      bid: current_bid.bc,
    });
    return { bid: BidReply.create(reply, current), reason: { type: 'CHEAT_COMMENT', comment } };
  };

  readonly providePhaseOpen = async (): Promise<PhaseOpenEstimate> => {
    const { round, guard } = this.#input;
    return guard.forcePhaseOpen !== undefined
      ? { value: guard.forcePhaseOpen, reason: 'FORCED_RULES' }
      : TradeReplyService.calc(round.now).state;
  };

  readonly provideMove = async (signal?: AbortSignal): Promise<MoveHint> => {
    const position = this.#input.round.now;
    const best = this.#probeAllPass(position) ?? (await this.#solve(position, signal));
    return {
      suggested: { card: best.card, owner: position.current },
      comment: TextUtils.interpolate(LanguageTranslations.CHEAT_HINT_MOVE, { contract: best.contract }),
    };
  };

  readonly provideOfferResponse = async (player: Player, offer: Offer): Promise<OfferResponseEstimate> => {
    const position = this.#input.round.now;
    const { remainTricks } = position;
    if (isOfferWelcome(position, player, offer, 0, remainTricks)) {
      return { agree: true, reason: { noCountAccept: true, minContract: 0, maxContract: remainTricks } };
    }
    const { contract, isUnsolved } = await StateResultUtils.calc(position, { comment: 'CHEAT_HINT' });
    const offerContract = offer.contract;
    if (isUnsolved) return { agree: false, reason: { offerContract } };
    return {
      agree: isOfferWelcome(position, player, offer, contract, contract),
      reason: { offerContract, minContract: contract, maxContract: contract },
    };
  };

  #optionsFor(signal?: AbortSignal): SolveOptions {
    return { signal, background: this.#input.isBackground };
  }

  #solve(position: RoundSnapshot, signal?: AbortSignal): Promise<RoundResult> {
    return StateResultUtils.calc(
      position,
      { comment: LanguageTranslations.CHEAT_HINT_MOVE },
      this.#optionsFor(signal),
    );
  }

  /**
   * Finds the card in an all-pass deal. There, `ProbeService` does better than the solver, which assumes that
   * two players help each other. Returns `undefined` if the solver has to find the card.
   */
  #probeAllPass(position: RoundSnapshot): RoundResult | undefined {
    const { allPassMode = AllPassModeImpl.Cheat(true) } = this.#input;
    const { is_allpass, is_allpass_talon_phase, convention } = position;
    if (!is_allpass) return undefined;
    const isNew = allPassMode.type === 'Cheat' && allPassMode.isNew;
    if (!isNew && !is_allpass_talon_phase && convention.numPlayers !== 2) return undefined;
    const probe = ProbeService.calc(position, isNew ? allPassMode : AllPassModeImpl.Probe(false));
    return probe.find((result) => result !== undefined);
  }
}

/**
 * Finds the best contract for the seat to act if it gets the talon: a safe misère or else the contract that
 * takes the most tricks.
 */
async function estimateBid(
  position: RoundSnapshot,
  options: SolveOptions,
): Promise<BidEstimate & { readonly bid: Bid }> {
  const owner = position.current;
  const cards = [...StatePlayerUtils.getDeal(position, owner), ...position.talon];
  const dropFor = (trump: Suit, misere: boolean): Drop => {
    const service = new DropService(trump, [], false);
    return service.filter_drop(service.calc_drop(cards, misere), misere, cards, true)[0];
  };

  const rest = getDiffingItems(cards, dropFor(Suit.NO_TRUMP, true).cards);
  if (TradeTools.isCleanMisere(rest)) {
    const why = { type: 'CHEAT_ESTIMATED_CLEAN_MISERE' } as const;
    return { bid: Bid.createMisere(owner), reason: { type: 'CHEAT', why } };
  }

  const drops = TRUMPS.map((trump) => dropFor(trump, false));
  const comment = { comment: LanguageTranslations.CHEAT_HINT_BID };
  const results = await StateResultUtils.calcMany(
    TRUMPS.map((trump, i) => ({
      round: asContract(position, new Bid({ bc: 10, bs: trump, owner }), drops[i]),
      comment,
    })),
    options,
  );
  const counts = results.map(({ contract, isUnsolved }) => (isUnsolved ? 0 : contract));
  // If several contracts take the same number of tricks, choose the last one: no trump ranks above all suits.
  const best = counts.lastIndexOf(Math.max(...counts));
  const lines = TRUMPS.map((trump, i) =>
    TextUtils.interpolate(LanguageTranslations.CHEAT_HINT_TRUMP_SUIT, {
      trump: LangUtils.suitText(trump),
      contract: counts[i],
      drop: LangUtils.prettyPrintList(drops[i].cards),
    }),
  );
  const legend = [LanguageTranslations.CHEAT_HINT_BID_LEGEND, ...lines].join('\n');
  return {
    bid: new Bid({ bc: counts[best], bs: TRUMPS[best], owner }),
    reason: { type: 'CHEAT', why: { type: 'CHEAT_COMMENT', comment: legend } },
    cheatDrop: drops[best],
  };
}

function choosePass(position: RoundSnapshot): BidReplyValue {
  if (StateTradeUtils.isHalfWhistReply(position)) return 'passconfirm';
  return StateTradeUtils.isHalfWhistAllowed(position) ? 'halfwhist' : 'pass';
}
