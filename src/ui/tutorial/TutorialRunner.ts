import { action, observableRef } from 'mobx';
import { Convention } from '../../core/model/Convention';
import type { Player } from '../../core/model/Player';
import type { RoundState } from '../../core/model/RoundState';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import * as StateUtils from '../../core/utils/StateUtils';
import { GameState } from '../../modules/game/GameState';
import { Side } from '../../modules/game/Side';

const TABLE = {
  isBot: { South: false, West: true, North: true, East: true },
  misereDefenderControlByUser: Side.ALL,
};

/** The one deal of the tutorial. It is never stored. */
export class TutorialRunner {
  readonly convention = Convention.createDefault('Sochi');
  @observableRef accessor game = GameState.dummyGame;

  get round(): RoundState {
    return this.game.round;
  }

  get isBotInControl(): boolean {
    return this.game.isBotInControl;
  }

  @action newGame(record: RoundStateSerialized): void {
    const { convention } = this;
    const round = StateUtils.deserialize(record, convention);
    this.game = new GameState({ id: 'TUTORIAL', convention, round, table: TABLE });
  }

  @action dropGame(): void {
    this.game = GameState.dummyGame;
  }

  readonly sideToPlayer = (side: Side): Player => this.game.sideToPlayer(side);

  readonly playerToSide = (player: Player): Side | undefined => this.game.playerToSide(player);
}
