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
  /** Answers for the seat to act. */
  readonly providerSwitcher: IPlayerProvider;
  readonly roundProvider: RoundProvider;
  readonly runnerProcessor: RunnerProcessor;
  readonly offerProcessor: OfferProcessor;
  /** A bot plays the seat to act. */
  readonly isBotInControl: boolean;
  /** That bot sees all cards. */
  readonly isBotCheater: boolean;
  /** What the first question waits for when the table is laid. */
  readonly whenDealt?: () => Promise<unknown> | undefined;
}

/** A deal that is over ends so many ms later, whatever is still asked or moved. */
const END_DELAY = 200;

/** One deal from where it stands to its end. A retired run asks, moves and writes nothing more. */
export class RoundRun {
  readonly #input: RoundRunnerInput;
  readonly #round: RoundState;
  readonly #life = new AbortController();
  /** Ends before the run does: with the last trick, an offer or a skip. */
  readonly #play = new AbortController();
  readonly #processor: RunnerProcessor;
  readonly #offers: OfferProcessor;
  #onOffer: (offer: Offer) => void = noop;
  /** The next offer. One that comes between two questions is settled before the second is answered. */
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

  /** With `isOpening` the table is laid first. Rejects with whatever fails on the way. */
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

  /** Answers whether the players have yet to see what ended the deal. */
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
      // What was still under way does not matter any more.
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

  /** None when the user had the rest of the deal skipped. */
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
   * Has a question answered and the answer applied. An offer that is made meanwhile is settled first; if the deal
   * goes on, the user still has his question, and a bot, which may have offered in place of an answer, gets it anew.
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
      // A trick later it would stand for something else.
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
