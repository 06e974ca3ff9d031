import { action, computed, computedStruct, observableRef } from 'mobx';
import type { ReactNode } from 'react';
import { Player } from '../../../core/model/Player';
import type { UserAction } from '../../../core/model/UserAction';
import { bind } from '../../../core/utils/bind';
import type { BySide } from '../../../modules/game/BySide';
import type { Side } from '../../../modules/game/Side';
import type { BotInput } from '../../../modules/round/BotInput';
import type { RoundStateHelper } from '../../../modules/round/RoundStateHelper';
import { HeaderItemModel } from './HeaderItemModel';

export interface HeaderModelInput {
  readonly round: Pick<
    RoundStateHelper,
    | 'phase'
    | 'shownTurn'
    | 'current_bid'
    | 'trade_reply_by_player'
    | 'tricks'
    | 'is_allpass'
    | 'isTwoPlayers'
    | 'userPlayer'
  >;
  readonly bots: Pick<BotInput, 'progress' | 'isProgressComplete'>;
  /** By seat. */
  readonly isBotPlayer: readonly boolean[];
  /** What the deal waits for from the user. */
  readonly enabledFor: UserAction;
  readonly names: BySide<string>;
  /** What the last deal has changed; none where no score is kept. */
  readonly lastScoresBySide: BySide<number>;
  readonly sumScoresBySide: BySide<number>;
  /** The deal is over, and the scores include it. */
  readonly isScored: boolean;
  /** Online: a sign before the name that tells how the user is. */
  readonly statusAccessoryBySide?: BySide<ReactNode>;
  readonly playerToSide: (player: Player) => Side | undefined;
  readonly sideToPlayer: (side: Side) => Player;
}

/** From left to right, by the side that has no hand. */
const SEATS: Readonly<Record<Side, readonly Side[]>> = {
  East: ['West', 'South', 'North'],
  North: ['West', 'South', 'East'],
  South: ['West', 'North', 'East'],
  West: ['North', 'South', 'East'],
};

/** The seats as the header of the table shows them. */
export class HeaderModel {
  readonly input: HeaderModelInput;
  readonly playerItems: readonly HeaderItemModel[];
  /** Bids are shown, or else the scores. */
  @observableRef accessor showBid = true;

  constructor(input: HeaderModelInput) {
    this.input = input;
    this.playerItems = Player.ALL.map((player) => new HeaderItemModel(player, this));
    bind(
      () => this.isScored,
      () => this.setHeld(false),
    );
  }

  @computedStruct get itemSides(): readonly Side[] {
    const { round, playerToSide } = this.input;
    return round.isTwoPlayers ? ['South', 'North'] : SEATS[playerToSide(Player.TALON) ?? 'North'];
  }

  /** From left to right. */
  @computedStruct get items(): readonly HeaderItemModel[] {
    return this.itemSides.map((side) => this.playerItems[this.input.sideToPlayer(side)]);
  }

  /** Then the seats show their scores by themselves. */
  @computed get isScored(): boolean {
    const { isScored = false, sumScoresBySide } = this.input;
    return isScored && Object.keys(sumScoresBySide).length > 0;
  }

  /** All seats, as a screen reader says them at the end of a deal. */
  get resultText(): string {
    return this.items.map((item) => item.describe(this.isScored)).join('. ');
  }

  @computed get hasDeltaScores(): boolean {
    return Object.values(this.input.lastScoresBySide).some((score) => !!score);
  }

  /** Where no score is kept there is nothing else to show. */
  readonly setShowBid = action((value: boolean): void => {
    this.showBid = value || Object.keys(this.input.sumScoresBySide).length === 0;
  });

  /** Under a finger the seats show the other of the two. */
  readonly setHeld = (isHeld: boolean): void => this.setShowBid(this.isScored === isHeld);
}
