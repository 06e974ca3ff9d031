import { action, computed, observableRef } from 'mobx';
import { Convention } from '../../core/model/Convention';
import { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundState } from '../../core/model/RoundState';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import * as StatePlayerUtils from '../../core/utils/StatePlayerUtils';
import * as StateUtils from '../../core/utils/StateUtils';
import type { BySide } from './BySide';
import type { Side } from './Side';
import * as RoundUtils from './utils/RoundUtils';

/** Who plays which cards. This belongs to the table, not to the game, and can change during a game. */
export interface GameTable {
  readonly isBot: BySide<boolean>;
  /** The sides whose cards the user plays when defending against a misère. */
  readonly misereDefenderControlByUser: readonly Side[];
}

export interface GameInit {
  /** `undefined` marks the placeholder that is used while there is no game. */
  readonly id?: string;
  readonly convention: Convention;
  readonly round: RoundState;
  readonly roundHistory?: readonly RoundStateSerialized[];
  readonly table: GameTable;
}

/** One game: a series of deals under the same convention. */
export class GameState {
  readonly id: string | undefined;
  readonly convention: Convention;
  /** The current deal. */
  @observableRef accessor round: RoundState;
  /** The finished deals, oldest first. */
  @observableRef accessor roundHistory: readonly RoundStateSerialized[];
  readonly #table: GameTable;

  constructor({ id, convention, round, roundHistory = [], table }: GameInit) {
    this.id = id;
    this.convention = convention;
    this.round = round;
    this.roundHistory = roundHistory;
    this.#table = table;
  }

  static readonly dummyGame = new GameState({
    convention: Convention.createDefault('Sochi'),
    round: StateUtils.dummyState,
    table: { isBot: {}, misereDefenderControlByUser: [] },
  });

  get isDummy(): boolean {
    return this.id === undefined;
  }

  get roundNum(): number {
    return this.round.roundNum;
  }

  get isRoundComplete(): boolean {
    return this.round.phase === RoundPhase.COMPLETE;
  }

  /** Whether a bot acts next. */
  @computed get isBotInControl(): boolean {
    return this.calcIsBotInControl(this.round.current);
  }

  @action setRound(round: RoundState): void {
    this.round = round;
  }

  @action appendHistory(round: Round): void {
    this.roundHistory = [...this.roundHistory, StateUtils.serialize(round)];
  }

  sideToPlayer = (side: Side): Player => RoundUtils.toPlayer(side, this.convention.numPlayers, this.roundNum);

  playerToSide = (player: Player): Side | undefined =>
    RoundUtils.toSide(player, this.convention.numPlayers, this.roundNum);

  /**
   * Whether a bot plays the cards of a seat. It may be the bot of another seat, because one defender can play
   * both hands.
   */
  calcIsBotInControl(player: Player): boolean {
    if (player === Player.TALON) return true;
    const { round } = this;
    const isOwn = player === round.player;
    const next = Player.after(player, 2);
    const partner = next === round.player ? Player.after(player) : next;

    if (round.phase === RoundPhase.MISERE && !isOwn && !(this.#isBot(player) && this.#isBot(partner))) {
      return !this.#table.misereDefenderControlByUser.includes(this.playerToSide(player)!);
    }
    if (round.phase === RoundPhase.WHIST_OPEN && !isOwn) {
      const reply = StatePlayerUtils.getBidReply(round, player);
      if (reply.is_pass || reply.is_halfwhist) return this.#isBot(partner);
    }
    return this.#isBot(player);
  }

  #isBot(player: Player): boolean {
    const side = this.playerToSide(player);
    return side !== undefined && this.#table.isBot[side] === true;
  }
}
