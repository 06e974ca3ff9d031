/*
 * Asks bots what they would do in the user's place and turns their answers into texts for the hint
 * window. `show` runs the whole course: `computeHint` picks the question from `enabledFor` and
 * awaits the answers, a formatter for that question builds a `HintData`, and `show` delivers it. A
 * failed search or a question without advice takes the same path, as a hint marked `isInvalid`.
 * The model keeps no state besides its input, which it reads again after the search to notice a
 * new deal.
 */
import { computed } from 'mobx';
import type { Card } from '../../core/model/Card';
import type { Player } from '../../core/model/Player';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundResult } from '../../core/model/RoundResult';
import type { RoundState } from '../../core/model/RoundState';
import type { UserAction } from '../../core/model/UserAction';
import type { BidEstimate } from '../../core/service/trade/BidEstimate';
import type { PhaseOpenEstimate, ReplyEstimate } from '../../core/service/trade/ReplyEstimate';
import { defer } from '../../core/utils/CallbackUtils';
import * as LangUtils from '../../core/utils/LangUtils';
import { roundTo } from '../../core/utils/NumberUtils';
import * as StatePlayerUtils from '../../core/utils/StatePlayerUtils';
import * as StateTradeUtils from '../../core/utils/StateTradeUtils';
import * as TranslateUtils from '../../core/utils/TranslateUtils';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import * as TextUtils from '../locale/TextUtils';
import type { HintData, HintDetails, HintItem } from './HintData';
import type { DropEstimate } from './provider/DropEstimate';
import type { IHintProvider } from './provider/IHintProvider';
import type { MoveHint } from './provider/MoveHint';
import type { OfferResponseEstimate } from './provider/OfferResponseEstimate';

/**
 * `round` is read before and after a search, so pass an object whose properties follow the game,
 * for example with getters. With a fixed value, a change of deal would go unnoticed.
 */
interface HintInput {
  readonly round: RoundState;
  /**
   * Needed only for offers, where the bots are told whose answer is wanted.
   */
  readonly userPlayer: Player;
  /** The bot that knows only what the user may know. */
  readonly hintProvider: IHintProvider;
  /** The bot that knows all cards. */
  readonly cheatProvider: IHintProvider;
  /** What the user has to decide or confirm now, for example a bid or a card. */
  readonly enabledFor: UserAction;
  /**
   * Also receives invalid hints, whose header and value are empty.
   */
  readonly showHint: (hint: HintData) => void;
  /** Called each time the user gets a hint. */
  readonly markHint: () => void;
  /**
   * May be called with `false` without a `true` before it, so that has to be harmless.
   */
  readonly toggleThrobber: (isShown: boolean) => void;
}

/** Questions for which bots try out many deals of the hidden cards. On a slow phone, that takes seconds. */
const SLOW_QUESTIONS: readonly UserAction['type'][] = ['BID', 'DROP', 'MOVE'];
/** Number of frames for which the busy indicator stays after the search, until the hint is visible. */
const THROBBER_FRAMES = 2;

/** Shows the user what a bot would do now, and why. */
export class HintModel {
  readonly #input: HintInput;

  constructor(input: HintInput) {
    this.#input = input;
  }

  /**
   * This being true doesn't promise advice: the contract after the drop still gets an invalid
   * hint. `show` doesn't check it either, so a caller that ignores it gets an invalid hint for a
   * confirmation.
   */
  @computed get isEnabled(): boolean {
    const { type } = this.#input.enabledFor;
    return type !== 'NONE' && type !== 'CONFIRM';
  }

  /**
   * An arrow function, so that it can be passed on as a callback without losing `this`. A failed
   * search doesn't make it reject.
   */
  readonly show = async (): Promise<void> => {
    const { round, enabledFor, toggleThrobber, showHint, markHint } = this.#input;
    if (SLOW_QUESTIONS.includes(enabledFor.type)) toggleThrobber(true);
    // Catching the error here lets the lines below run in either case. Otherwise a failed search
    // would leave the busy indicator on.
    const hint = await this.computeHint().catch((error) => {
      console.warn('WARN: no hint:', error);
      return invalidHint(LanguageTranslations.HINT_PROVIDER_NO_RESULT_PROBE_FAILED);
    });
    // This has to come before the check for a new deal, or the indicator would stay when the hint
    // is discarded. It also runs for quick questions, which never switched it on.
    defer(() => toggleThrobber(false), THROBBER_FRAMES);
    // Another deal may have begun while the hint was being computed.
    if (this.#input.round !== round) return;
    showHint(hint);
    // A message that there is no advice doesn't count as a hint.
    if (!hint.isInvalid) markHint();
  };

  /**
   * Where both bots are asked, they start together, and `Promise.all` keeps their order, so the
   * fair answer comes first. If either fails, the whole hint fails, even if the other bot has an
   * answer.
   */
  async computeHint(): Promise<HintData> {
    const { hintProvider: honest, cheatProvider: cheat, enabledFor, round, userPlayer } = this.#input;
    switch (enabledFor.type) {
      case 'BID':
        return this.#formatBid(...(await Promise.all([honest.provideBid(), cheat.provideBid()])));
      case 'DROP':
        // The bot that sees all cards isn't asked here. `#formatDrop` puts a fixed text in place
        // of its advice.
        return this.#formatDrop(await honest.provideDrop());
      case 'BID_FINAL':
        // Relies on the order of the phases: from this one on, there is no advice about the
        // contract.
        return round.phase >= RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED
          ? invalidHint(LanguageTranslations.HINT_NOT_SUPPORTED_BID_FINAL)
          : this.#formatBid(...(await Promise.all([honest.provideBidFinal(), cheat.provideBidFinal()])));
      case 'BID_REPLY':
        return this.#formatBidReply(
          ...(await Promise.all([honest.provideBidReply(), cheat.provideBidReply()])),
        );
      case 'PHASE_SELECT':
        // Only the fair bot is asked, and the hint has no `cheat_hint`.
        return formatPhaseOpen(await honest.providePhaseOpen());
      case 'MOVE':
        return this.#formatMove(...(await Promise.all([honest.provideMove(), cheat.provideMove()])));
      case 'OFFER_RESPONSE': {
        const { offer } = enabledFor;
        const votes = [honest, cheat].map((provider) => provider.provideOfferResponse(userPlayer, offer));
        const [own, known] = await Promise.all(votes);
        return this.#formatOfferResponse(own, known);
      }
      // Takes in `CONFIRM` and `NONE`, for which `isEnabled` is false.
      default: {
        const values = { action: enabledFor.type };
        return invalidHint(TextUtils.interpolate(LanguageTranslations.HINT_NOT_SUPPORTED, values));
      }
    }
  }

  /**
   * During the bidding, the advice is a pass, a misère or the lowest possible bid, even if the hand is worth
   * more. The comment then says what it is worth.
   */
  #formatBid(honest: BidEstimate, cheat: BidEstimate): HintData {
    // Read after the search, so this may already be a later round than the one that the bots have
    // judged. `show` discards the hint in that case.
    const { round, enabledFor } = this.#input;
    const format = ({ bid, reason }: BidEstimate): HintItem => {
      // An estimate without a bid means that the bot would give up.
      const worth = (bid && LangUtils.bidToString(bid)) ?? LanguageTranslations.HINT_GIVE_UP;
      // A pass and a misère have no higher step to hide, so they are shown as they are. So is the
      // answer to `BID_FINAL`, where the bot names the contract itself.
      const isRaise = enabledFor.type === 'BID' && bid !== undefined && bid.bc > 0;
      const value = isRaise ? LangUtils.bidToString(StateTradeUtils.createNextBid(round))! : worth;
      const comment = TranslateUtils.toStringEstimateReason(reason);
      // A bid that only prevents an all-pass deal doesn't show what the hand is worth.
      const isTold = value !== worth && reason.type !== 'PASS_NOT';
      // After a bid of ♠ 6, a hand worth ♦ 7 gets the value ♣ 6 and goes on to the line about its
      // worth. If it is worth just ♣ 6, both texts are equal and the reason is enough.
      if (!isTold) return { value, comment };
      const worthText = TextUtils.interpolate(LanguageTranslations.HINT_BID_WORTH, { bid: worth });
      return { value, comment: `${worthText}\n${comment}` };
    };
    return {
      header: LanguageTranslations.HINT_LOG_HEADER_TRADE,
      hint: format(honest),
      cheat_hint: this.#withDeal(format(cheat)),
    };
  }

  #formatDrop({ bidEstimation, drop = [], dropFiltered = [] }: DropEstimate): HintData {
    const header = LanguageTranslations.HINT_LOG_HEADER_DROP;
    const reason = TranslateUtils.toStringEstimateReason(bidEstimation.reason);
    // Giving up leaves no drop to show, so this hint has neither lists nor a `cheat_hint`.
    if (bidEstimation.isGiveUp) {
      return { header, hint: { value: LanguageTranslations.HINT_GIVE_UP, comment: reason } };
    }
    // Weights are rounded to three decimals, so 0.12345 is shown as 0.123.
    const format = (drops: typeof drop): HintItem[] =>
      drops.map(({ cards, weight }) => ({
        value: LangUtils.prettyPrintList(cards),
        comment: TextUtils.interpolate(LanguageTranslations.HINT_DROP_WEIGHT, { weight: roundTo(weight, 3) }),
      }));
    // The advice is the first drop that passed the filter, not the first of the full list. If the
    // filter has left none, an empty list is printed.
    return {
      header,
      hint: {
        value: LangUtils.prettyPrintList(dropFiltered[0]?.cards ?? []),
        comment: [bidEstimation.bid && LangUtils.bidToString(bidEstimation.bid), reason]
          .filter(Boolean)
          .join('\n'),
      },
      cheat_hint: this.#withDeal({
        value: LanguageTranslations.HINT_NOT_APPLICABLE,
        comment: LanguageTranslations.CHEAT_HINT_NOT_APPLICABLE_AFTER_BID_SET,
      }),
      details: [
        {
          label: LanguageTranslations.HINT_DROP_FULL_LIST_LABEL,
          info: LanguageTranslations.HINT_DROP_FULL_LIST_INFO,
          items: format(drop),
        },
        {
          label: LanguageTranslations.HINT_DROP_FILTERED_LIST_LABEL,
          info: LanguageTranslations.HINT_DROP_FILTERED_LIST_INFO,
          items: format(dropFiltered),
        },
      ],
    };
  }

  #formatBidReply(honest: ReplyEstimate, cheat: ReplyEstimate): HintData {
    // Reason and description go on separate lines. An empty one is filtered out, so it leaves no
    // blank line.
    const format = ({ bid, reason, description }: ReplyEstimate): HintItem => ({
      value: LangUtils.bidReplyToString(bid) ?? '',
      comment: [
        TranslateUtils.toStringReplyReason(reason),
        TranslateUtils.toStringReplyReasonDescription(description),
      ]
        .filter(Boolean)
        .join('\n'),
    });
    return {
      header: LanguageTranslations.HINT_LOG_HEADER_REPLY,
      hint: format(honest),
      cheat_hint: this.#withDeal(format(cheat)),
    };
  }

  #formatMove(honest: MoveHint, cheat: MoveHint): HintData {
    const format = ({ suggested, comment = '' }: MoveHint): HintItem => ({
      value: cardText(suggested.card),
      comment,
    });
    // The lists come from the fair bot alone; the other one adds only its card and comment. Each
    // list may be absent, depending on how the bot has found its card.
    const { suggested, probe = [], eval: evaluated = [], refine = [] } = honest;
    const details: HintDetails[] = [
      {
        label: LanguageTranslations.HINT_PROBE_LIST_LABEL,
        info: LanguageTranslations.HINT_PROBE_LIST_INFO,
        items: probe.flatMap((result) => (result ? [formatResult(result)] : [])),
      },
      {
        label: LanguageTranslations.HINT_EVALUATION_LIST_LABEL,
        info: LanguageTranslations.HINT_EVALUATION_LIST_INFO,
        items: evaluated.map((result) => formatResult(result)),
      },
      {
        label: LanguageTranslations.HINT_REFINE_LIST_LABEL,
        info: LanguageTranslations.HINT_REFINE_LIST_INFO,
        items: refine.flatMap((result) => {
          // The refiner may have turned down all cards, and the bot still has to play one. The
          // flag keeps the suggested card from being called turned down.
          const isSuggested = result.card === suggested.card;
          const verdict = TranslateUtils.toStringRefinerData(result.refinerData, isSuggested);
          // A card without a verdict is left out of this list.
          return verdict === undefined ? [] : [formatResult(result, verdict)];
        }),
      },
    ];
    // Groups without items are removed, so `details` may be an empty array here.
    return {
      header: LanguageTranslations.HINT_LOG_HEADER_MOVE,
      hint: format(honest),
      cheat_hint: this.#withDeal(format(cheat)),
      details: details.filter(({ items }) => items.length > 0),
    };
  }

  #formatOfferResponse(honest: OfferResponseEstimate, cheat: OfferResponseEstimate): HintData {
    const format = ({ agree, reason }: OfferResponseEstimate): HintItem => {
      const { BUTTON_AGREE, BUTTON_DISAGREE, HINT_OFFER_TRICKS } = LanguageTranslations;
      // With 5 and 7, the text says "5-7". If only `minContract` is known, `maxContract` takes its
      // value and a single number appears. If both are missing, it is "-".
      const { offerContract: offer = '-', minContract = '-', maxContract = minContract } = reason;
      const expected = minContract === maxContract ? minContract : `${minContract}-${maxContract}`;
      return {
        value: agree ? BUTTON_AGREE : BUTTON_DISAGREE,
        comment: reason.noCountAccept ? '' : TextUtils.interpolate(HINT_OFFER_TRICKS, { offer, expected }),
      };
    };
    return {
      header: LanguageTranslations.HINT_LOG_HEADER_OFFER,
      hint: format(honest),
      cheat_hint: this.#withDeal(format(cheat)),
    };
  }

  /** Adds a list of all hands and the talon to the advice of the bot that sees them. */
  #withDeal({ value, comment }: HintItem): HintItem {
    // The deal follows after a blank line, even if the comment is empty, as it can be for an
    // offer.
    return { value, comment: `${comment}\n\n${this.#cheatDeal}` };
  }

  /**
   * Lists the seats in fixed order from 0 to 2, including the user's own.
   */
  get #cheatDeal(): string {
    const { round } = this.#input;
    const hand = (player: Player) => LangUtils.prettyPrint(StatePlayerUtils.getHandCards(round, player));
    const deal = TextUtils.interpolate(LanguageTranslations.CHEAT_HINT_DEAL_LABEL, {
      talon: LangUtils.prettyPrintList(round.talon),
      cards0: hand(0),
      cards1: hand(1),
      cards2: hand(2),
    });
    // The line about the drop is added only once there is one.
    if (!round.drop) return deal;
    const drop = TextUtils.interpolate(LanguageTranslations.CHEAT_HINT_DROP_LABEL, {
      drop: round.drop.print(),
    });
    return `${deal}\n${drop}`;
  }
}

/**
 * `prettyPrintList` ends its text with a space, as in "♦7,8 ". Without `trim`, there would be two
 * spaces before the number that `formatResult` may add.
 */
const cardText = (card: Card): string => LangUtils.prettyPrintList([card]).trim();

/**
 * Describes a card that the bot has considered. Most rules of thumb don't say how many tricks to expect from
 * it, so the number is only shown if there is one.
 */
function formatResult({ card, contract, origin, comment }: RoundResult, verdict = comment): HintItem {
  const value = cardText(card);
  // An evaluated card has its number beside it: ♠10 with a contract of 6 becomes "♠10 (6)".
  if (origin.type === 'EVALUATION') return { value: `${value} (${contract})`, comment: verdict };
  const average = TextUtils.interpolate(LanguageTranslations.HINT_AVERAGE_TRICKS, { tricks: contract });
  // Among the other results, only a `FORECAST` has a number worth showing: 2.3 becomes "Tricks on
  // average: 2.3". The 0 that may come with `LOWEST_TRUMP` stays hidden.
  return { value, comment: origin.comment === 'FORECAST' ? average : verdict };
}

const formatPhaseOpen = ({ value, reason }: PhaseOpenEstimate): HintData => ({
  header: LanguageTranslations.HINT_LOG_HEADER_PHASE,
  hint: {
    value: LanguageTranslations[value ? 'BUTTON_WHIST_OPEN' : 'BUTTON_WHIST_CLOSED'],
    comment: TranslateUtils.toStringIsOpenReason(reason),
  },
});

/**
 * Only `comment` is filled in, so whoever shows the hint has to rely on `isInvalid` and not on an
 * empty text.
 */
const invalidHint = (comment: string): HintData => ({
  header: '',
  hint: { value: '', comment },
  isInvalid: true,
});
