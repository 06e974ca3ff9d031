import type { BotLevel } from '../../src/core/model/BotLevel';
import type { Card } from '../../src/core/model/Card';
import { Convention } from '../../src/core/model/Convention';
import type { Move } from '../../src/core/model/Move';
import { RoundPhase } from '../../src/core/model/RoundPhase';
import type { RoundSnapshot } from '../../src/core/model/RoundSnapshot';
import { setTiming } from '../../src/core/utils/AnalyticsUtils';
import { MT } from '../../src/core/utils/MersenneTwister';
import { Side } from '../../src/modules/game/Side';
import { PoolRoundResult } from '../../src/modules/pool/PoolRoundResult';
import * as ScoreSheetConfigBuilder from '../../src/modules/pool/ScoreSheetConfigBuilder';
import { setRandomSource } from '../../src/platform/random';
import { countGivenAway } from '../../src/solver/countGivenAway';
import { dealAtRandom } from '../../tests/support/dealAtRandom';
import { playDeal } from '../../tests/support/playDeal';

/** A deal to play. South is a bot of `level`, the others are of the level `opponents`. */
export interface BotsTask {
  readonly number: number;
  readonly level: BotLevel;
  readonly opponents: BotLevel;
}

export interface BotsResult extends BotsTask {
  /** South's score for the deal, in whists. */
  readonly score: number;
  /**
   * Tricks that South's side has lost because South didn't play the best cards. Only set for closed whist.
   */
  readonly givenAway?: number;
  readonly time: number;
}

/** The size of the pools. They are so large that no deal can end the game. */
const POOL = 1000;
const convention = new Convention({ ...Convention.createDefault('Sochi'), pool: POOL });
const sides = Side.ofTable(3);

/** The cards that South has played in closed whist, each with the position before it. */
let closedMoves: [RoundSnapshot, Card][] = [];

setTiming(async (operation, { metric, round }) => {
  const value = await operation;
  const isClosed = round?.phase === RoundPhase.WHIST_CLOSED && round.current === 0;
  if (metric === 'TURN' && isClosed) closedMoves.push([round as RoundSnapshot, (value as Move).card]);
  return value;
});

async function play({
  number,
  level,
  opponents,
}: BotsTask): Promise<Pick<BotsResult, 'score' | 'givenAway'>> {
  const random = new MT(number).randomFloat;
  setRandomSource(random);
  closedMoves = [];
  const round = dealAtRandom(convention, random, number);
  await playDeal(round, [level, opponents, opponents]);
  const losses = closedMoves.map(([position, card]) => countGivenAway(position, card));
  const players = [0, 1, 2];
  const { results } = new PoolRoundResult({
    gameId: undefined,
    config: ScoreSheetConfigBuilder.build(round.now, players),
    convention,
    passMultiplier: 1,
    sides,
    players,
    decimalPlaces: 2,
  });
  return {
    score: results.South!.score,
    givenAway: losses.length > 0 ? losses.reduce((sum, loss) => sum + loss) : undefined,
  };
}

process.on('message', async (task: BotsTask) => {
  const start = performance.now();
  const result = await play(task);
  process.send?.({ ...task, ...result, time: performance.now() - start } satisfies BotsResult);
});
