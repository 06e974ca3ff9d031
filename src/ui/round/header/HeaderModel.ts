import { action, computed, computedStruct, observableRef } from 'mobx';
import type { ReactNode } from 'react';
import { Player } from '../../../core/model/Player';
import type { UserAction } from '../../../core/model/UserAction';
import type { BySide } from '../../../modules/game/BySide';
import type { Side } from '../../../modules/game/Side';
import type { BotInput } from '../../../modules/round/BotInput';
import type { RoundStateHelper } from '../../../modules/round/RoundStateHelper';
import { HeaderItemModel } from './HeaderItemModel';

export interface HeaderModelInput {
  readonly round: Pick<
    RoundStateHelper,
    | 'phase'
    | 'current'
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
  }

  @computedStruct get itemSides(): readonly Side[] {
    const { round, playerToSide } = this.input;
    return round.isTwoPlayers ? ['South', 'North'] : SEATS[playerToSide(Player.TALON) ?? 'North'];
  }

  /** From left to right. */
  @computedStruct get items(): readonly HeaderItemModel[] {
    return this.itemSides.map((side) => this.playerItems[this.input.sideToPlayer(side)]);
  }

  @computed get hasDeltaScores(): boolean {
    return Object.values(this.input.lastScoresBySide).some((score) => !!score);
  }

  /** Where no score is kept there is nothing else to show. */
  readonly setShowBid = action((value: boolean): void => {
    this.showBid = value || Object.keys(this.input.sumScoresBySide).length === 0;
  });
}
