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
  /** Says for each seat whether a bot plays it. */
  readonly isBotPlayer: readonly boolean[];
  /** What the deal needs from the user now, for example a bid or a card. */
  readonly enabledFor: UserAction;
  readonly names: BySide<string>;
  /** How the last deal has changed the scores. Empty if the table keeps no score. */
  readonly lastScoresBySide: BySide<number>;
  readonly sumScoresBySide: BySide<number>;
  /** The deal is over, and the scores include it. */
  readonly isScored: boolean;
  /** Only online: a sign before each name, for example if the player is away. */
  readonly statusAccessoryBySide?: BySide<ReactNode>;
  readonly playerToSide: (player: Player) => Side | undefined;
  readonly sideToPlayer: (side: Side) => Player;
}

/** The players in the header from left to right. The key is the side that has no hand in this deal. */
const SEATS: Readonly<Record<Side, readonly Side[]>> = {
  East: ['West', 'South', 'North'],
  North: ['West', 'South', 'East'],
  South: ['West', 'North', 'East'],
  West: ['North', 'South', 'East'],
};

/** The players as the header of the table shows them. */
export class HeaderModel {
  readonly input: HeaderModelInput;
  readonly playerItems: readonly HeaderItemModel[];
  /** Whether the players are shown with their contracts and tricks, or with their scores. */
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

  /** The players from left to right. */
  @computedStruct get items(): readonly HeaderItemModel[] {
    return this.itemSides.map((side) => this.playerItems[this.input.sideToPlayer(side)]);
  }

  /**
   * Whether the deal is over and scored. If so, the header shows the scores instead of the contracts, unless
   * the user presses it.
   */
  @computed get isScored(): boolean {
    const { isScored = false, sumScoresBySide } = this.input;
    return isScored && Object.keys(sumScoresBySide).length > 0;
  }

  /** Describes all players for screen readers, at the end of a deal. */
  get resultText(): string {
    return this.items.map((item) => item.describe(this.isScored)).join('. ');
  }

  @computed get hasDeltaScores(): boolean {
    return Object.values(this.input.lastScoresBySide).some((score) => !!score);
  }

  /** If the table keeps no score, the contracts always stay visible. */
  readonly setShowBid = action((value: boolean): void => {
    this.showBid = value || Object.keys(this.input.sumScoresBySide).length === 0;
  });

  /**
   * Called when the user presses or releases the header. While it is pressed, it shows the scores instead of
   * the contracts. After a deal, it shows the contracts instead of the scores.
   */
  readonly setHeld = (isHeld: boolean): void => this.setShowBid(this.isScored === isHeld);
}
