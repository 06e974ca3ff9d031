import { runInAction } from 'mobx';
import { AnimationID } from '../../../core/model/AnimationID';
import { Bid } from '../../../core/model/Bid';
import type { BidReply } from '../../../core/model/BidReply';
import type { Card } from '../../../core/model/Card';
import type { Drop } from '../../../core/model/Drop';
import type { Move } from '../../../core/model/Move';
import { Player } from '../../../core/model/Player';
import { RoundPhase } from '../../../core/model/RoundPhase';
import type { RoundState } from '../../../core/model/RoundState';
import { delay, untilAborted } from '../../../core/utils/PromiseUtils';
import * as StateTradeUtils from '../../../core/utils/StateTradeUtils';

interface RunnerProcessorInput {
  readonly round: RoundState;
  /** Whether a bot plays the seat that has to act. Always false on the server, which asks its bots itself. */
  readonly isBotInControl: boolean;
  /** Asks the players to confirm what they see. The server doesn't wait for their answers. */
  readonly collectConfirms: () => Promise<unknown>;
  readonly playAnimation: (id: AnimationID) => Promise<unknown>;
}

/** Pause after a bot has picked up the talon, in ms. */
const TALON_PAUSE = 400;

/**
 * Carries out the answers that `RoundRun` gets: animates them on the table, asks the players to confirm what
 * they see, and writes them into the deal.
 */
export class RunnerProcessor {
  readonly #input: RunnerProcessorInput;

  constructor(input: RunnerProcessorInput) {
    this.#input = input;
  }

  /** Returns a copy of this processor for `round`. It stops waiting and rejects when `signal` is aborted. */
  within(round: RoundState, signal: AbortSignal): RunnerProcessor {
    const input = this.#input;
    return new RunnerProcessor({
      round,
      get isBotInControl() {
        return input.isBotInControl;
      },
      collectConfirms: () => untilAborted(input.collectConfirms(), signal),
      playAnimation: (id) => untilAborted(input.playAnimation(id), signal),
    });
  }

  readonly processStart = async (): Promise<void> => {
    const { round, playAnimation } = this.#input;
    if (round.phase !== RoundPhase.COMPLETE) await playAnimation(AnimationID.START);
    if (round.phase === RoundPhase.TRADE_START || round.phase === RoundPhase.TRADE_REPLY_CYCLE_START) {
      await playAnimation(AnimationID.BID_SHOW);
    }
  };

  readonly processBid = async (bid: Bid): Promise<void> => {
    const { round, playAnimation, collectConfirms } = this.#input;
    round.appendBid(bid);
    await playAnimation(AnimationID.BID_SHOW);
    if (StateTradeUtils.isTradeComplete(round)) {
      await collectConfirms();
      await playAnimation(AnimationID.BID_HIDE);
    }
    if (StateTradeUtils.isTradeCompleteAllPass(round)) this.processAllPass();
  };

  /** Makes this an all-pass deal, after everybody has passed. */
  readonly processAllPass = (): void => {
    const { round } = this.#input;
    runInAction(() => {
      round.setCurrentBid(new Bid({ is_pass: true }));
      round.setPhaseOpen(false);
    });
  };

  /**
   * Shows the talon and gives it to the declarer. In all-pass play, only turns up the card whose suit the
   * trick will follow.
   */
  readonly processTalon = async (cards: readonly Card[]): Promise<void> => {
    const { round, playAnimation, collectConfirms } = this.#input;
    const isDeclarers = round.phase === RoundPhase.TRADE_CYCLE_COMPLETE;
    await playAnimation(AnimationID.BID_HIDE);
    if (!isDeclarers) {
      await playAnimation({ type: 'CARD_IN', card: cards[0], fromPlayer: Player.TALON });
      return;
    }
    await playAnimation({ type: 'TALON', cards, fromPlayer: Player.TALON });
    await collectConfirms();
    await playAnimation({ type: 'CARDS_OUT', toPlayer: round.current });
    round.setPhaseTalonShow(true);
    if (this.#input.isBotInControl) await delay(TALON_PAUSE);
  };

  readonly processDrop = async (drop: Drop): Promise<void> => {
    const { round, playAnimation } = this.#input;
    await playAnimation({ type: 'DROP', fromPlayer: round.current });
    round.setDrop(drop);
  };

  readonly processBidFinal = async (bid: Bid): Promise<void> => {
    const { round, playAnimation } = this.#input;
    round.setCurrentBid(bid);
    await playAnimation(AnimationID.BID_SHOW);
  };

  readonly processBidReply = async (reply: BidReply): Promise<void> => {
    const { round, playAnimation } = this.#input;
    round.appendBidReply(reply);
    await playAnimation(AnimationID.BID_SHOW);
  };

  readonly processPhaseOpen = async (isOpen: boolean): Promise<void> => {
    const { round, playAnimation, collectConfirms } = this.#input;
    await collectConfirms();
    await playAnimation(AnimationID.BID_HIDE);
    round.setPhaseOpen(isOpen);
  };

  readonly processMove = async ({ card, owner }: Move): Promise<void> => {
    const { round, playAnimation } = this.#input;
    await playAnimation({ type: 'CARD_IN', card, fromPlayer: owner });
    round.appendMove(card);
    await this.processTrick();
  };

  /** Moves a complete trick from the table to the player who took it. */
  readonly processTrick = async (): Promise<void> => {
    const { round, playAnimation, collectConfirms } = this.#input;
    const take = round.turn_history.at(-1)?.take;
    if (take === undefined || round.phase === RoundPhase.COMPLETE) return;
    await collectConfirms();
    await playAnimation({ type: 'CARDS_OUT', toPlayer: take });
    round.confirmLastTurn();
  };

  /** Shows the end of the deal. With `confirm`, first asks the players to confirm what ended it. */
  readonly processComplete = async (confirm: boolean): Promise<void> => {
    const { round, playAnimation, collectConfirms } = this.#input;
    if (!round.isCompleteConfirmed && confirm) await collectConfirms();
    round.setCompleteConfirmed();
    await playAnimation({ type: 'COMPLETE' });
  };
}
