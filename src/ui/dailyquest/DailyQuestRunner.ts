import { action, computed, observableRef } from 'mobx';
import type { QuestActiveData, QuestTaskData } from '../../common/data/QuestData';
import { RoundRecord } from '../../common/data/RoundRecord';
import { Offer } from '../../core/model/Offer';
import { Player } from '../../core/model/Player';
import type { RoundState } from '../../core/model/RoundState';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { isEqual } from '../../core/utils/ArrayUtils';
import * as StateUtils from '../../core/utils/StateUtils';
import * as StateValidateUtils from '../../core/utils/StateValidateUtils';
import { SingleDealRunner } from '../../modules/game/SingleDealRunner';
import type { ReplayMode } from './ReplayMode';

/** Holds the deal of a quest while it is played: in an attempt, in a replay or as the solution. */
export class DailyQuestRunner extends SingleDealRunner {
  @observableRef accessor replayMode: ReplayMode = 'ATTEMPT';
  /** The finished quest that is being replayed, or `undefined` during an attempt. */
  @observableRef accessor replayed: QuestActiveData | undefined;

  constructor() {
    super('DAILY_QUEST');
  }

  override get isBotInControl(): boolean {
    return this.replayMode === 'SOLUTION' || super.isBotInControl;
  }

  /** Number of tricks that the misère player has taken. */
  @computed get playerTricks(): number {
    const { player, tricks } = this.round;
    return player === undefined ? 0 : tricks[player];
  }

  /**
   * Starts an attempt, or continues the saved one (`begun`). If the saved deal belongs to another task or
   * breaks the rules, the attempt starts with the first card.
   */
  readonly newGame = (task: QuestTaskData, begun?: RoundStateSerialized): void => {
    const own = RoundRecord.parse(task.round);
    try {
      this.#begin(begun && isContinuation(begun, own) ? begun : own, 'ATTEMPT');
    } catch (error) {
      if (!begun) throw error;
      this.#begin(own, 'ATTEMPT');
    }
  };

  readonly replayQuest = (quest: QuestActiveData, mode: ReplayMode): void => {
    const record = RoundRecord.parse(quest.task.round);
    this.#begin(mode === 'PLAYER' ? seatPlayerSouth(record) : record, mode, quest);
  };

  @action override dropGame(): void {
    super.dropGame();
    this.replayMode = 'ATTEMPT';
    this.replayed = undefined;
  }

  /** Takes back the cards on the table or, if there are none, the last trick. */
  readonly takeTrickBack = (): void => {
    const record = StateUtils.serialize(this.round);
    const count = record.turns.length % 3 || 3;
    const turns = record.turns.slice(0, -count);
    this.game.setRound(this.#createRound({ ...record, turns, is_complete_confirmed: false }));
  };

  @action #begin(record: RoundStateSerialized, mode: ReplayMode, quest?: QuestActiveData): void {
    this.begin(this.#createRound(record));
    this.replayMode = mode;
    this.replayed = quest;
  }

  #createRound(record: RoundStateSerialized): RoundState {
    const round = StateUtils.deserialize({ ...record, offers: [] }, this.convention);
    const error = StateValidateUtils.validateCreated(round);
    if (error) throw error;
    openHand(round);
    return round;
  }
}

/**
 * Turns the misère player's cards face up by adding a rejected offer: whoever has made an offer plays with
 * open cards, even if it was rejected.
 */
function openHand(round: RoundState): void {
  const player = round.player!;
  const voter = Player.after(player);
  round.appendOffer(
    new Offer({
      owner: player,
      target: player,
      contract: 0,
      displayContract: 0,
      turn: 0,
      requiredAccept: [voter],
      rejectedBy: [voter],
    }),
  );
  round.confirmOffer();
}

const isContinuation = (begun: RoundStateSerialized, own: RoundStateSerialized): boolean =>
  begun.player === own.player &&
  begun.first_round === own.first_round &&
  begun.deal.every((hand, seat) => isEqual(hand, own.deal[seat])) &&
  isEqual(begun.drop ?? [], own.drop ?? []) &&
  isEqual(begun.turns.slice(0, own.turns.length), own.turns);

/** Rotates the seats of a deal so that the user plays the misère. */
function seatPlayerSouth(record: RoundStateSerialized): RoundStateSerialized {
  const player = record.player ?? 0;
  const rotate = <T>(seats: readonly T[]): readonly T[] =>
    Player.ALL.map((seat) => seats[Player.after(player, seat)]);
  return {
    ...record,
    deal: [...rotate(record.deal), record.deal[Player.TALON]],
    trade: rotate(record.trade),
    trade_highest: rotate(record.trade_highest),
    trade_reply: rotate(record.trade_reply),
    player: 0,
    first_round: Player.after(record.first_round, 3 - player),
  };
}
