import { action, computed, observableRef } from 'mobx';
import { Bid } from '../../core/model/Bid';
import type { Convention } from '../../core/model/Convention';
import { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundState } from '../../core/model/RoundState';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { AllPassRules } from '../../core/service/rules/AllPassRules';
import { AppError } from '../../core/utils/AppError';
import * as StateUtils from '../../core/utils/StateUtils';
import { wallNow } from '../../platform/clock';
import type { GameStateData } from '../persistence/data/GameStateData';
import { DealService } from './DealService';
import type { DealSpecials } from './DealSpecialsTools';
import { type GameInit, GameState, type GameTable } from './GameState';
import * as SavedGame from './SavedGame';
import type { Side } from './Side';

interface GameRunnerDependencies extends GameTable {
  /** The rules for new games. A game keeps the rules that it was started with, even if these change. */
  readonly convention: Convention;
  readonly dealSpecials: DealSpecials;
}

/**
 * Runs the games of one table, offline or on the server: deals the cards, keeps the finished deals, and can
 * go back to the start of the last deal for a replay.
 */
export class GameRunner {
  @observableRef accessor game = GameState.dummyGame;
  /** The finished deal that is being replayed, in its final state. `undefined` if there is no replay. */
  @observableRef private accessor backupRound: RoundState | undefined;

  constructor(private readonly dependencies: GameRunnerDependencies) {}

  /**
   * The all-pass rules for the current deal. They depend only on earlier deals, so neither the end of this
   * deal nor a replay changes them.
   */
  @computed get allPassRules(): AllPassRules {
    const { convention, roundHistory } = this.game;
    return new AllPassRules({ convention, roundHistory: roundHistory.slice(0, this.roundNum) });
  }

  /** The position of the current deal in the series of all-pass deals, if everybody passes. Starts at 1. */
  get passRound(): number {
    return this.allPassRules.passRound;
  }

  /** The factor for the scores of the current deal if everybody passes. */
  get passMultiplier(): number {
    return this.allPassRules.multiplier;
  }

  /**
   * The number of the current deal. It is cached, so that `allPassRules` isn't computed again after every
   * card.
   */
  @computed private get roundNum(): number {
    return this.game.roundNum;
  }

  get isGameInProgress(): boolean {
    return !this.game.isDummy;
  }

  get round(): RoundState {
    return this.game.round;
  }

  get roundHistory(): readonly RoundStateSerialized[] {
    return this.game.roundHistory;
  }

  get isBotInControl(): boolean {
    return this.game.isBotInControl;
  }

  get isRoundComplete(): boolean {
    return this.game.isRoundComplete;
  }

  get isReplay(): boolean {
    return this.backupRound !== undefined;
  }

  get isCurrentRoundAddedToHistory(): boolean {
    return this.roundHistory.some((record) => record.round_num === this.round.roundNum);
  }

  /** Starts a new game and deals its first hands. */
  newGame = (): void => {
    const { convention } = this.dependencies;
    const round = this.#deal({ convention, roundHistory: [] });
    this.#setGame(new GameState({ id: String(wallNow()), convention, round, table: this.dependencies }));
  };

  /**
   * Continues a saved game under the rules with which it was started. If `SavedGame` refuses the record,
   * throws and keeps the current game.
   */
  loadGame = (data: GameStateData): void => {
    const { convention, round, roundHistory } = SavedGame.restore(data, this.dependencies.convention);
    this.resumeGame({
      id: data.id!,
      convention,
      round: round ?? this.#deal({ convention, roundHistory }),
      roundHistory,
    });
  };

  /** Continues a game without checking it. Only for records that nobody else can have changed. */
  resumeGame = (game: Omit<GameInit, 'table'>): void =>
    this.#setGame(new GameState({ ...game, table: this.dependencies }));

  quitGame = (): void => this.#setGame(GameState.dummyGame);

  @action #setGame(game: GameState): void {
    this.game = game;
    this.backupRound = undefined;
  }

  /** Deals the next hands of the game. */
  @action newRound = (): void => {
    this.game.setRound(this.#deal(this.game));
    this.backupRound = undefined;
  };

  /** Puts the deal back to its start, so that it can be played again. */
  @action newReplayRound = (): void => {
    this.backupRound ??= this.round;
    this.game.setRound(StateUtils.initial(this.round));
  };

  /** Ends the replay and puts back the deal as it was finished. */
  @action stopReplayRound = (): void => {
    if (!this.backupRound) throw new AppError(404, 'Some value expected but none found');
    this.game.setRound(this.backupRound);
    this.backupRound = undefined;
  };

  appendHistory = (round: Round): void => this.game.appendHistory(round);

  sideToPlayer = (side: Side): Player => this.game.sideToPlayer(side);

  playerToSide = (player: Player): Side | undefined => this.game.playerToSide(player);

  #deal(game: Pick<GameState, 'convention' | 'roundHistory'>): RoundState {
    const { convention, roundHistory } = game;
    const [player0, player1, player2, talon] = new DealService().deal(this.dependencies.dealSpecials);
    const { startContract } = new AllPassRules(game);
    return new RoundState({
      convention,
      roundNum: roundHistory.length,
      player0,
      player1,
      player2,
      talon,
      first_round: getFirstRoundPlayer(convention.numPlayers, roundHistory.at(-1)?.first_round),
      start_bid: new Bid({ bc: startContract, bs: 0 }),
    });
  }
}

/**
 * Returns the first hand of the next deal, given that of the previous one. With four players it is always
 * seat 0, because the players change seats instead.
 */
function getFirstRoundPlayer(numPlayers: number, previous: Player | undefined): Player {
  if (previous === undefined || numPlayers === 4) return 0;
  if (numPlayers === 2) return previous === 0 ? 1 : 0;
  return Player.after(previous);
}
