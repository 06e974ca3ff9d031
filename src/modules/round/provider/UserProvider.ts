import { action, observableRef } from 'mobx';
import type { Bid } from '../../../core/model/Bid';
import type { BidReply } from '../../../core/model/BidReply';
import type { Card } from '../../../core/model/Card';
import { Drop } from '../../../core/model/Drop';
import type { Move } from '../../../core/model/Move';
import type { Offer } from '../../../core/model/Offer';
import type { Player } from '../../../core/model/Player';
import { UserAction } from '../../../core/model/UserAction';
import { Signal } from '../../../core/utils/Signal';
import type { IPlayerProvider } from './IPlayerProvider';
import type { OfferResponse } from './OfferResponse';
import type { RulesGuard } from './RulesGuard';

interface UserProviderInput {
  /** Knows the answers that the rules force. Without a guard, the user is asked every question. */
  readonly guardOption?: RulesGuard;
  readonly userPlayer: Player;
  /** If there is only one legal card, play it without asking the user. */
  readonly autoMove: boolean;
}

interface Answers {
  readonly BID: Bid;
  readonly DROP: Drop;
  readonly BID_FINAL: Bid;
  readonly BID_REPLY: BidReply;
  readonly PHASE_SELECT: boolean;
  readonly MOVE: Move;
  readonly CONFIRM: undefined;
  readonly OFFER_RESPONSE: readonly OfferResponse[];
}

type Waiting = { [A in keyof Answers]: ((answer: Answers[A]) => void)[] };

const noneWaiting = (): Waiting => ({
  BID: [],
  DROP: [],
  BID_FINAL: [],
  BID_REPLY: [],
  PHASE_SELECT: [],
  MOVE: [],
  CONFIRM: [],
  OFFER_RESPONSE: [],
});

/** Logged if the user gives an answer that nobody has asked for. Each text names the missing question. */
const MISSING_QUESTIONS = {
  BID: '`provideBid` before setting bid',
  DROP: '`provideDrop` before setting drop',
  BID_FINAL: '`provideBidFinal` before setting final bid',
  BID_REPLY: '`provideBidReply` before setting bid reply',
  PHASE_SELECT: '`providePhaseSelect` before setting phase type',
  MOVE: '`provideMove` before setting move',
  CONFIRM: '`provideConfirm` before setting confirm',
} as const;

/**
 * Answers for the seats that the user plays. Each `provide…` method puts its question into `enabledFor`,
 * which the screens observe, and waits until the matching `trigger…` method is called with the answer. If the
 * rules force the answer, it is returned at once.
 */
export class UserProvider implements IPlayerProvider {
  readonly #input: UserProviderInput;
  /** The question that the user has to answer now. */
  @observableRef accessor enabledFor: UserAction = UserAction.NONE;
  readonly offerSignal = new Signal<Offer>();
  #waiting = noneWaiting();
  /** Whether the user still has to play a card. A vote on an offer or a confirmation may come first. */
  #expectingMove = false;

  constructor(input: UserProviderInput) {
    this.#input = input;
  }

  @action requestAction(enabledFor: UserAction): void {
    this.enabledFor = enabledFor;
  }

  /**
   * Each question for a bid or a contract is a new object. `ValidateModel` may still be checking one answer
   * when the next question is asked, and has to tell the two apart.
   */
  readonly provideBid = async (signal?: AbortSignal): Promise<Bid> =>
    this.#guard?.forceBid ?? this.#ask({ ...UserAction.BID }, signal);

  readonly provideDrop = (signal?: AbortSignal): Promise<Drop> => this.#ask(UserAction.DROP, signal);

  readonly provideBidFinal = async (signal?: AbortSignal): Promise<Bid> =>
    this.#guard?.forceBidFinal ?? this.#ask({ ...UserAction.BID_FINAL }, signal);

  readonly provideBidReply = async (signal?: AbortSignal): Promise<BidReply> =>
    this.#guard?.forceBidReply ?? this.#ask(UserAction.BID_REPLY, signal);

  readonly providePhaseOpen = async (signal?: AbortSignal): Promise<boolean> =>
    this.#guard?.forcePhaseOpen ?? this.#ask(UserAction.PHASE_SELECT, signal);

  readonly provideMove = async (signal?: AbortSignal): Promise<Move> => {
    const forced = this.#input.autoMove ? this.#guard?.forceMove : undefined;
    if (forced) return forced;
    this.#expectingMove = true;
    return this.#ask(UserAction.MOVE, signal);
  };

  /**
   * Each request for a confirmation is a new object. Otherwise observers wouldn't notice one that follows
   * immediately after another.
   */
  readonly provideConfirm = (signal?: AbortSignal): Promise<void> =>
    this.#ask({ ...UserAction.CONFIRM }, signal);

  readonly provideOfferResponse = async (
    offer: Offer,
    signal?: AbortSignal,
  ): Promise<readonly OfferResponse[]> =>
    offer.pendingBy.includes(this.#input.userPlayer)
      ? this.#ask({ type: 'OFFER_RESPONSE', offer }, signal)
      : [];

  readonly triggerBid = (bid: Bid): void => this.#answer('BID', bid);
  readonly triggerDrop = (cards: readonly Card[]): void => this.#answer('DROP', Drop.create(cards));
  readonly triggerBidFinal = (bid: Bid): void => this.#answer('BID_FINAL', bid);
  readonly triggerBidReply = (reply: BidReply): void => this.#answer('BID_REPLY', reply);
  readonly triggerPhaseSelect = (isOpen: boolean): void => this.#answer('PHASE_SELECT', isOpen);
  readonly triggerMove = (move: Move): void => this.#answer('MOVE', move);
  readonly triggerConfirm = (): void => this.#answer('CONFIRM', undefined);

  readonly triggerOfferResponse = (agree: boolean): void => {
    this.#endAction();
    this.#resolve('OFFER_RESPONSE', [{ player: this.#input.userPlayer, agree }]);
  };

  readonly triggerOffer = (offer: Offer): void => this.offerSignal.emit(offer);

  /** Withdraws all questions. Their promises never settle. */
  readonly clear = (): void => {
    this.#waiting = noneWaiting();
    this.#expectingMove = false;
    this.requestAction(UserAction.NONE);
  };

  get #guard(): RulesGuard | undefined {
    return this.#input.guardOption;
  }

  #ask<A extends keyof Answers>(
    question: UserAction & { readonly type: A },
    signal?: AbortSignal,
  ): Promise<Answers[A]> {
    this.requestAction(question);
    return new Promise((resolve) => {
      this.#waiting[question.type].push(resolve);
      const withdraw = () => {
        const waiting = this.#waiting[question.type];
        const place = waiting.indexOf(resolve);
        if (place === -1) return;
        waiting.splice(place, 1);
        if (question.type === 'MOVE') this.#expectingMove = false;
        if (this.enabledFor === question) this.requestAction(UserAction.NONE);
      };
      signal?.addEventListener('abort', withdraw, { once: true });
    });
  }

  #answer<A extends keyof typeof MISSING_QUESTIONS>(type: A, answer: Answers[A]): void {
    if (this.enabledFor.type !== type) {
      console.log(`Must call ${MISSING_QUESTIONS[type]}; currently enabled for: ${this.enabledFor.type}`);
      return;
    }
    if (type === 'MOVE') this.#expectingMove = false;
    this.#endAction();
    this.#resolve(type, answer);
  }

  /** Ends the current question. If the user still has to play a card, that becomes the question again. */
  #endAction(): void {
    this.requestAction(this.#expectingMove ? UserAction.MOVE : UserAction.NONE);
  }

  #resolve<A extends keyof Answers>(type: A, answer: Answers[A]): void {
    const waiting = this.#waiting[type];
    this.#waiting = { ...this.#waiting, [type]: [] };
    for (const resolve of waiting) resolve(answer);
  }
}
