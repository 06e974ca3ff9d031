import { parseArgs } from 'node:util';
import type { BotLevel } from '../src/core/model/BotLevel';
import { Convention } from '../src/core/model/Convention';
import { ConventionName } from '../src/core/model/ConventionName';
import { setTiming } from '../src/core/utils/AnalyticsUtils';
import { MT } from '../src/core/utils/MersenneTwister';
import type { BySide } from '../src/modules/game/BySide';
import type { PoolColumn } from '../src/modules/pool/PoolSideResult';
import * as PoolUtils from '../src/modules/pool/PoolUtils';
import { setRandomSource } from '../src/platform/random';
import { BotGame } from '../tests/support/BotGame';
import { printUsage } from './usage';

printUsage(`
Lets bots play a whole game, and prints its deals and its score sheet:

  npm run -s game -- Leningrad 4 --pool 20 --level NORMAL --seed 7
`);
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    pool: { type: 'string', default: '11' },
    level: { type: 'string', default: 'EASY' },
    seed: { type: 'string' },
  },
});
const [name = 'Sochi', numPlayers = '3'] = positionals;
const preset = ConventionName.ALL.find((each) => each === name);
if (!preset) throw new Error(`Unknown rules: ${name}`);
const level = (['EASY', 'NORMAL', 'HARD', 'CHEATER'] satisfies BotLevel[]).find(
  (each) => each === values.level,
);
if (!level) throw new Error(`Unknown level: ${values.level}`);

setTiming((operation) => operation);
if (values.seed) {
  setRandomSource(new MT(Number(values.seed)).randomFloat);
}

const game = new BotGame(
  new Convention({
    ...Convention.createDefault(preset),
    numPlayers: Number(numPlayers),
    pool: Number(values.pool),
  }),
  level,
);
const { runner, pool } = game;
const { sides } = pool;
const print = (head: string, texts: readonly unknown[]) =>
  console.log(head.padEnd(24) + texts.map((text) => String(text).padStart(9)).join(''));
const inOrder = (values: BySide<number>) => sides.map((side) => values[side]);

print('', sides);
while (!pool.isGameComplete) {
  const round = await game.playDeal();
  const declarer = round.player === undefined ? '' : `${runner.playerToSide(round.player)} `;
  const contract = round.isGiveUp ? 'given up' : `${declarer}${round.current_bid.print()}`;
  const tricks = sides.map((side) => round.tricks[runner.sideToPlayer(side)]).join(' ');
  print(`${round.roundNum} ${contract}`.padEnd(16) + tricks, inOrder(pool.lastScoresBySide));
  const sum = sides.reduce((total, side) => total + Math.round(10 * pool.lastScoresBySide[side]!), 0);
  if (sum !== 0) throw new Error('The scores of the deal do not add up to 0');
}

const columns: PoolColumn[] = ['pool', 'heap', 'whistNext', 'whistPrev', 'whistCross'];
const target = preset === 'Leningrad' ? null : Number(values.pool);
for (const side of sides) {
  console.log(`\n${side}`);
  for (const column of columns) {
    const text = PoolUtils.toStringValue(pool.resultListBySide[side]!, column, target);
    if (text) console.log(`  ${column.padEnd(12)}${text.replace('<B>', '')}`);
  }
}
console.log();
print('', inOrder(pool.sumScoresBySide));
