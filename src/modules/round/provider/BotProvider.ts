import { action, computed, observableRef } from 'mobx';
import { Bid } from '../../../core/model/Bid';
import type { BidReply } from '../../../core/model/BidReply';
import type { BotLevel } from '../../../core/model/BotLevel';
import type { Drop } from '../../../core/model/Drop';
import type { Move } from '../../../core/model/Move';
import { Offer } from '../../../core/model/Offer';
import { RoundPhase } from '../../../core/model/RoundPhase';
import type { RoundState } from '../../../core/model/RoundState';
import { clamp } from '../../../core/utils/NumberUtils';
import { delay } from '../../../core/utils/PromiseUtils';
import { Signal } from '../../../core/utils/Signal';
import * as StateOfferUtils from '../../../core/utils/StateOfferUtils';
import * as StateTradeUtils from '../../../core/utils/StateTradeUtils';
import { monotonicNow } from '../../../platform/clock';
import type { CheatHintProvider } from './CheatHintProvider';
import { EasyHintProvider } from './EasyHintProvider';
import { HardHintProvider } from './HardHintProvider';
import type { HintProvider } from './HintProvider';
import type { IHintProvider } from './IHintProvider';
import type { IPlayerProvider } from './IPlayerProvider';
import type { OfferResponse } from './OfferResponse';

interface BotProviderInput {
  readonly round: RoundState;
  readonly hintProvider: HintProvider;
  readonly cheatProvider: CheatHintProvider;
  /** Says for each seat whether a bot plays it. */
  readonly isBotPlayer: readonly boolean[];
  /** The level of the bot that has to act. */
  readonly botLevel: BotLevel;
  /** Whether bots may make offers. They may give up even if this is false. */
  readonly botOffers: boolean;
  /** Bots play a card as soon as they have found it, without the pause that helps people to follow. */
  readonly isHurried?: boolean;
}

/** How long bots take to confirm what they have seen, in ms. */
const CONFIRM_TIME = 100;
/** If a bot finds its card faster than this, in ms, it may wait longer before it plays (see `#pause`). */
const QUICK_SEARCH = 200;
/** Shortest and longest pause between finding a card and playing it, in ms. */
const PAUSE = [200, 400] as const;
const LONG_PAUSE = [400, 600] as const;

/** Returned instead of an answer if the bot makes an offer: a promise that never settles. */
const never = () => new Promise<never>(() => {});

/**
 * Answers for the seats that bots play. The hint provider of the bot's level makes the decisions. This class
 * turns them into answers and offers, and pauses so that people can follow.
 */
export class BotProvider implements IPlayerProvider {
  readonly #input: BotProviderInput;
  readonly #providers: Readonly<Record<BotLevel, IHintProvider>>;
  readonly offerSignal = new Signal<Offer>();
  /** Whether the last search for a card has ended, including the pause that follows it. */
  @observableRef accessor isProgressComplete = false;

  constructor(input: BotProviderInput) {
    const { hintProvider, cheatProvider } = input;
    this.#input = input;
    this.#providers = {
      EASY: new EasyHintProvider({ hintProvider }),
      NORMAL: hintProvider,
      HARD: new HardHintProvider({ hintProvider, cheatProvider }),
      CHEATER: cheatProvider,
    };
  }

  /** How far the search for a card has got, from 0 to 1. */
  @computed get progress(): number {
    return this.isProgressComplete ? 1 : clamp(this.#input.hintProvider.progress, 0, 1);
  }

  /** In all-pass deals, HARD bots play like NORMAL ones. */
  get actualProvider(): IHintProvider {
    const { botLevel, round } = this.#input;
    return this.#providers[botLevel === 'HARD' && round.is_allpass ? 'NORMAL' : botLevel];
  }

  /** Makes the lowest possible bid as long as the hand is worth it. A misère is bid at once or not at all. */
  readonly provideBid = async (signal?: AbortSignal): Promise<Bid> => {
    const { round } = this.#input;
    const { bid } = await this.actualProvider.provideBid(signal);
    if (!bid || bid.is_pass) return Bid.createPass(round.current);
    if (!bid.is_misere) return StateTradeUtils.createNextBid(round);
    return StateTradeUtils.isMisereAllowed(round) ? bid : Bid.createPass(round.current);
  };

  readonly provideDrop = async (signal?: AbortSignal): Promise<Drop> => {
    const { dropFiltered } = await this.actualProvider.provideDrop(signal);
    return dropFiltered ? dropFiltered[0] : this.#giveUp(signal);
  };

  readonly provideBidFinal = async (signal?: AbortSignal): Promise<Bid> => {
    const { bid } = await this.actualProvider.provideBidFinal(signal);
    return bid ?? this.#giveUp(signal);
  };

  readonly provideBidReply = async (signal?: AbortSignal): Promise<BidReply> =>
    (await this.actualProvider.provideBidReply(signal)).bid;

  readonly providePhaseOpen = async (signal?: AbortSignal): Promise<boolean> =>
    (await this.actualProvider.providePhaseOpen(signal)).value;

  readonly provideMove = async (signal?: AbortSignal): Promise<Move> => {
    const { round, hintProvider, botOffers, isBotPlayer } = this.#input;
    const start = monotonicNow();
    hintProvider.setProgress(0);
    this.#setProgressComplete(false);
    const { suggested, offer } = await this.actualProvider.provideMove(signal);
    await this.#pause(monotonicNow() - start);
    signal?.throwIfAborted();
    this.#setProgressComplete(true);

    const player = round.current;
    const mayOffer = botOffers && isBotPlayer[player] && !StateOfferUtils.isPlayerMadeOffer(round, player);
    return offer && mayOffer ? this.#offer(offer, signal) : suggested;
  };

  readonly provideConfirm = (): Promise<void> => delay(CONFIRM_TIME);

  readonly provideOfferResponse = async (offer: Offer): Promise<readonly OfferResponse[]> => {
    const voters = offer.pendingBy.filter((player) => this.#input.isBotPlayer[player]);
    return Promise.all(
      voters.map(async (player) => {
        const { agree } = await this.actualProvider.provideOfferResponse(player, offer);
        return { player, agree };
      }),
    );
  };

  /**
   * Waits before a card is played, as if the bot had to think. After a quick search the pause is longer if
   * some cards are hidden, except for CHEATER bots.
   */
  async #pause(elapsed: number): Promise<void> {
    const { round, botLevel, isHurried } = this.#input;
    if (isHurried) return;
    const isHidden = round.phase === RoundPhase.WHIST_CLOSED || !round.is_cards_open;
    const isQuick = botLevel !== 'CHEATER' && elapsed < QUICK_SEARCH && isHidden;
    const [from, upTo] = isQuick ? LONG_PAUSE : PAUSE;
    await delay(from, upTo);
  }

  #giveUp(signal?: AbortSignal): Promise<never> {
    return this.#offer(Offer.createGiveUp(this.#input.round.current), signal);
  }

  #offer(offer: Offer, signal?: AbortSignal): Promise<never> {
    if (!signal?.aborted) this.offerSignal.emit(offer);
    return never();
  }

  @action #setProgressComplete(isComplete: boolean): void {
    this.isProgressComplete = isComplete;
  }
}
