import { when } from 'mobx';
import type { Move } from '../../core/model/Move';
import type { Offer } from '../../core/model/Offer';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundState } from '../../core/model/RoundState';
import { wrapAnalytics } from '../../core/utils/AnalyticsUtils';
import { noop } from '../../core/utils/CallbackUtils';
import { untilAborted } from '../../core/utils/PromiseUtils';
import * as StateTradeUtils from '../../core/utils/StateTradeUtils';
import type { OfferProcessor } from './processor/OfferProcessor';
import type { RunnerProcessor } from './processor/RunnerProcessor';
import type { IPlayerProvider } from './provider/IPlayerProvider';
import type { RoundProvider } from './provider/RoundProvider';
import type { RoundStopReason } from './RoundStopReason';

export interface RoundRunnerInput {
  readonly round: RoundState;
  /** Answers the questions to the seat that has to act. */
  readonly providerSwitcher: IPlayerProvider;
  readonly roundProvider: RoundProvider;
  readonly runnerProcessor: RunnerProcessor;
  readonly offerProcessor: OfferProcessor;
  /** Whether a bot plays the seat that has to act. Always false on the server, which asks its bots itself. */
  readonly isBotInControl: boolean;
  /** Whether the bot that has to act sees all cards. Only used to label the measured answer times. */
  readonly isBotCheater: boolean;
  /**
   * Called when the cards have been dealt onto the table. If it returns a promise, the first question of the
   * deal waits for it.
   */
  readonly whenDealt?: () => Promise<unknown> | undefined;
}

/** Once the deal is over, questions and animations that still go on are dropped after this time, in ms. */
const END_DELAY = 200;

/**
 * Plays one deal from its present position to its end.
 *
 * The core is a loop (`#loop`) that looks at the phase of the deal, asks the seat that has to act for its
 * decision, and hands the answer to `RunnerProcessor`, which shows it on the table and writes it into the
 * deal. That changes the phase or the seat, and the loop goes on until the deal is over. The run keeps no
 * position of its own. So it can be stopped at any moment, and another run can go on with the same deal, even
 * after a restart of the app. If the last run left a trick on the table or an offer without its votes, the
 * loop begins with that.
 *
 * Two things can happen while a question is open:
 *
 * - Somebody makes an offer to end the deal. The players vote on it before the answer counts (`#ask`).
 * - The deal ends without the answer, because the user skips the rest. Soon after, the question is dropped.
 *
 * Everything that takes time is wrapped in `untilAborted`. After `stop`, the run therefore asks, shows and
 * writes nothing more, even if an answer still arrives.
 */
export class RoundRun {
  readonly #input: RoundRunnerInput;
  readonly #round: RoundState;
  /** Aborted when the run has ended or is stopped. */
  readonly #life = new AbortController();
  /** Aborted when the deal has been played out. After that, the run only shows its end. */
  readonly #play = new AbortController();
  readonly #processor: RunnerProcessor;
  readonly #offers: OfferProcessor;
  #onOffer: (offer: Offer) => void = noop;
  /** Resolves with the next offer. If no question is open when it is made, it waits for one. */
  #nextOffer = this.#awaitOffer();

  constructor(input: RoundRunnerInput) {
    this.#input = input;
    this.#round = input.round;
    this.#processor = input.runnerProcessor.within(this.#round, this.#play.signal);
    this.#offers = input.offerProcessor.within(this.#round, this.#play.signal);
  }

  readonly stop = (): void => {
    this.#play.abort();
    this.#life.abort();
  };

  /**
   * Plays the deal until it is over or the run is stopped. With `isOpening`, the cards are first laid out on
   * the table. Rejects with the error of any step that fails.
   */
  async finish(isOpening: boolean): Promise<RoundStopReason> {
    const { signal } = this.#life;
    try {
      if (isOpening) {
        await this.#processor.processStart();
        await untilAborted(Promise.resolve(this.#input.whenDealt?.()), signal);
      }
      const isUnseen = await this.#playOut();
      await this.#input.runnerProcessor.within(this.#round, signal).processComplete(isUnseen);
      return signal.aborted ? 'TERMINATED' : 'PHASE_COMPLETE';
    } catch (error) {
      if (signal.aborted) return 'TERMINATED';
      throw error;
    } finally {
      this.stop();
    }
  }

  /**
   * Plays until the deal is over. Returns true if the defenders' replies ended it. The players still have to
   * see those.
   */
  async #playOut(): Promise<boolean> {
    const { signal } = this.#play;
    const stopListening = this.#input.providerSwitcher.offerSignal.listen((offer) => this.#onOffer(offer));
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stopWatching = when(
      () => this.#round.phase === RoundPhase.COMPLETE,
      () => {
        timer = setTimeout(() => this.#play.abort(), END_DELAY);
      },
    );
    try {
      return await untilAborted(this.#loop(), signal);
    } catch (error) {
      // Once the deal is over, it doesn't matter if a question or an animation failed or was interrupted.
      if (this.#round.phase === RoundPhase.COMPLETE && !this.#life.signal.aborted) return false;
      throw error;
    } finally {
      stopListening();
      stopWatching();
      clearTimeout(timer);
      this.#play.abort();
    }
  }

  async #loop(): Promise<boolean> {
    const round = this.#round;
    let { phase } = round;
    while (round.phase !== RoundPhase.COMPLETE) {
      this.#play.signal.throwIfAborted();
      phase = round.phase;
      if (round.activeOffer) await this.#offers.processActiveOffer();
      else if (round.isLastTurnRequiresConfirm) await this.#processor.processTrick();
      else await this.#step();
    }
    return phase === RoundPhase.TRADE_REPLY_CYCLE_START;
  }

  async #step(): Promise<void> {
    const { providerSwitcher: seat, roundProvider } = this.#input;
    const processor = this.#processor;
    switch (this.#round.phase) {
      case RoundPhase.TRADE_START:
        return this.#ask('BID', seat.provideBid, processor.processBid);
      case RoundPhase.TRADE_CYCLE_COMPLETE:
        return StateTradeUtils.isTradeCompleteAllPass(this.#round)
          ? processor.processAllPass()
          : processor.processTalon(roundProvider.provideTalon(true));
      case RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED:
        return this.#ask('DROP', seat.provideDrop, processor.processDrop);
      case RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED:
        return this.#ask('BID_FINAL', seat.provideBidFinal, processor.processBidFinal);
      case RoundPhase.TRADE_REPLY_CYCLE_START:
        return this.#ask('BID_REPLY', seat.provideBidReply, processor.processBidReply);
      case RoundPhase.TRADE_REPLY_PHASE_SELECT:
        return this.#ask(undefined, seat.providePhaseOpen, processor.processPhaseOpen);
      default:
        return this.#ask('TURN', this.#provideMove, processor.processMove);
    }
  }

  /** Asks for a card. Returns `undefined` if the user skipped the rest of the deal instead. */
  readonly #provideMove = async (signal: AbortSignal): Promise<Move | undefined> => {
    const { providerSwitcher, roundProvider } = this.#input;
    const round = this.#round;
    if (round.is_allpass_talon_phase) {
      await this.#processor.processTalon(roundProvider.provideTalon(false));
    }
    await untilAborted(roundProvider.resolveRoundSkip(), signal);
    if (round.isSkipped) return undefined;

    const move = await providerSwitcher.provideMove(signal);
    if (!round.availableMoves.includes(move.card)) {
      throw new Error(`Card ${move.card} is against the rules\n${round.print()}`);
    }
    return move;
  };

  /**
   * Asks a question and applies the answer. If somebody makes an offer before the answer is there, the
   * players vote on it first. If they reject it, the user can still answer the same question. A bot is asked
   * again, because it may have made the offer instead of answering. If `metric` is given, the time to answer
   * is measured under this name.
   */
  async #ask<T>(
    metric: string | undefined,
    question: (signal: AbortSignal) => Promise<T | undefined>,
    apply: (answer: T) => Promise<void>,
  ): Promise<void> {
    const { isBotInControl: isBot, isBotCheater } = this.#input;
    const provider = isBot ? (isBotCheater ? 'CHEATER' : 'BOT') : 'USER';
    const ask = () => {
      const answer = question(this.#play.signal);
      return metric ? wrapAnalytics(answer, { metric, round: this.#round.now, provider }) : answer;
    };

    let answer: Promise<T | undefined> | undefined;
    for (;;) {
      answer ??= ask();
      const event = Promise.race([
        this.#nextOffer.then((offer) => ({ offer })),
        answer.then((value) => ({ value })),
      ]);
      const reply = await untilAborted(event, this.#play.signal);
      if (this.#round.phase === RoundPhase.COMPLETE) return;
      if ('value' in reply) {
        if (reply.value !== undefined) await apply(reply.value);
        return;
      }
      // An offer counts the tricks that are left, so it is only valid in the trick in which it was made.
      const isTimely = reply.offer.turn === 10 - this.#round.remainTricks;
      if (isTimely) await this.#offers.processNewOffer(reply.offer);
      this.#nextOffer = this.#awaitOffer();
      if (this.#round.phase === RoundPhase.COMPLETE) return;
      if (isBot) answer = undefined;
    }
  }

  #awaitOffer(): Promise<Offer> {
    return new Promise((resolve) => {
      this.#onOffer = resolve;
    });
  }
}
