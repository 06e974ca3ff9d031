import type { BotLevel } from '../../src/core/model/BotLevel';
import type { Convention } from '../../src/core/model/Convention';
import type { RoundState } from '../../src/core/model/RoundState';
import { BySide } from '../../src/modules/game/BySide';
import { GameRunner } from '../../src/modules/game/GameRunner';
import { Side } from '../../src/modules/game/Side';
import { PoolModel } from '../../src/modules/pool/PoolModel';
import { playDeal } from './playDeal';

/** A game among bots with its score sheet. */
export class BotGame {
  readonly runner: GameRunner;
  readonly pool: PoolModel;

  constructor(
    convention: Convention,
    private readonly level: BotLevel,
  ) {
    const runner = new GameRunner({
      convention,
      dealSpecials: { deal: 0, talon: 0 },
      isBot: BySide.create(Side.ALL, () => true),
      misereDefenderControlByUser: [],
    });
    this.runner = runner;
    this.pool = new PoolModel({
      get game() {
        return runner.game;
      },
      decimalPlaces: 1,
    });
    runner.newGame();
  }

  /** Plays the next deal and adds it to the score sheet. */
  async playDeal(): Promise<RoundState> {
    const { runner, level } = this;
    if (runner.isRoundComplete) runner.newRound();
    const { round } = runner;
    await playDeal(round, [level, level, level], { passMultiplier: runner.passMultiplier });
    runner.appendHistory(round);
    return round;
  }
}
