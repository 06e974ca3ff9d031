import { Convention } from '../../src/core/model/Convention';
import { setTiming } from '../../src/core/utils/AnalyticsUtils';
import { MT } from '../../src/core/utils/MersenneTwister';
import { Side } from '../../src/modules/game/Side';
import { PoolRoundResult } from '../../src/modules/pool/PoolRoundResult';
import * as ScoreSheetConfigBuilder from '../../src/modules/pool/ScoreSheetConfigBuilder';
import type { BotLevel } from '../../src/modules/round/BotLevel';
import { dealAtRandom } from '../../tests/support/dealAtRandom';
import { playDeal } from '../../tests/support/playDeal';

/** A deal to play: a bot of the level, in South's seat, against two of the opponents' level. */
export interface BotsTask {
  readonly number: number;
  readonly level: BotLevel;
  readonly opponents: BotLevel;
}

export interface BotsResult extends BotsTask {
  /** South's, in whists. */
  readonly score: number;
  readonly time: number;
}

/** Large enough that no deal closes it. */
const POOL = 1000;
const convention = new Convention({ ...Convention.createDefault('Sochi'), pool: POOL });
const sides = Side.ofTable(3);

setTiming((operation) => operation);

async function play({ number, level, opponents }: BotsTask): Promise<number> {
  const random = new MT(number).randomFloat;
  const round = dealAtRandom(convention, random, number);
  await playDeal(round, [level, opponents, opponents]);
  const players = [0, 1, 2];
  const { results } = new PoolRoundResult({
    gameId: undefined,
    config: ScoreSheetConfigBuilder.build(round.now, players),
    convention,
    passMultiplier: 1,
    sides,
    players,
    poolBySide: {},
    decimalPlaces: 2,
  });
  return results.South!.score;
}

process.on('message', async (task: BotsTask) => {
  const start = performance.now();
  const score = await play(task);
  process.send?.({ ...task, score, time: performance.now() - start } satisfies BotsResult);
});
