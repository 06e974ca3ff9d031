import { action, observableRef } from 'mobx';
import { Convention } from '../../core/model/Convention';
import type { Player } from '../../core/model/Player';
import type { RoundState } from '../../core/model/RoundState';
import { GameState } from './GameState';
import { Side } from './Side';

/** Who plays the cards: the user plays South against bots, and both defenders' hands against a misère. */
const TABLE = {
  isBot: { South: false, West: true, North: true, East: true },
  misereDefenderControlByUser: Side.ALL,
};

/** Runs single deals that don't belong to a game and aren't scored. */
export class SingleDealRunner {
  readonly convention = Convention.createDefault('Sochi');
  @observableRef accessor game = GameState.dummyGame;

  constructor(readonly id: string) {}

  get round(): RoundState {
    return this.game.round;
  }

  get isBotInControl(): boolean {
    return this.game.isBotInControl;
  }

  @action begin(round: RoundState): void {
    const { id, convention } = this;
    this.game = new GameState({ id, convention, round, table: TABLE });
  }

  @action dropGame(): void {
    this.game = GameState.dummyGame;
  }

  readonly sideToPlayer = (side: Side): Player => this.game.sideToPlayer(side);

  readonly playerToSide = (player: Player): Side | undefined => this.game.playerToSide(player);
}
