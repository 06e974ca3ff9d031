// @vitest-environment happy-dom
import { act, cleanup, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { BotGame } from '../../../../tests/support/BotGame';
import { Convention } from '../../../core/model/Convention';
import { ConventionName } from '../../../core/model/ConventionName';
import { setTiming } from '../../../core/utils/AnalyticsUtils';
import { MT } from '../../../core/utils/MersenneTwister';
import { BySide } from '../../../modules/game/BySide';
import { calcScore } from '../../../modules/pool/PoolRoundResultUtil';
import { NO_POINTS, type PoolColumn } from '../../../modules/pool/PoolSideResult';
import { setRandomSource } from '../../../platform/random';
import { PoolScoresView } from './PoolScoresView';
import { PoolView } from './PoolView';

const nameBySide = { South: 'You', West: 'Anna', North: 'Clara', East: 'Boris' };

function show({ pool }: BotGame) {
  const { name, numPlayers, pool: poolLength } = pool.convention;
  const scores = {
    numPlayers,
    nameBySide,
    get lastScoresBySide() {
      return pool.lastScoresBySide;
    },
    get sumScoresBySide() {
      return pool.sumScoresBySide;
    },
  };
  const input = {
    header: null,
    poolScores: <PoolScoresView scores={scores} />,
    showScores: true,
    numPlayers,
    nameBySide,
    poolLength,
    isLeningrad: name === 'Leningrad',
    screenMin: 640,
    get resultListBySide() {
      return pool.resultListBySide;
    },
    get isGameComplete() {
      return pool.isGameComplete;
    },
    quitGame: () => {},
  };
  render(<PoolView pool={input} />);
}

/** Returns the newest total in a column. */
const read = (column: PoolColumn, side: string) =>
  Number(
    screen
      .getByTestId(column + side[0])
      .textContent.match(/\d+/g)
      ?.at(-1) ?? 0,
  );

setTiming((operation) => operation);
afterEach(cleanup);

test.each(ConventionName.ALL.flatMap((name) => [2, 3, 4].map((numPlayers) => [name, numPlayers] as const)))(
  'the scores of a whole game follow from the totals on its sheet: %s, %i players',
  async (name, numPlayers) => {
    setRandomSource(new MT(1).randomFloat);
    const convention = new Convention({ ...Convention.createDefault(name), numPlayers, pool: 6 });
    const game = new BotGame(convention, 'EASY');
    show(game);
    while (!game.pool.isGameComplete) await act(() => game.playDeal());

    const { pool } = game;
    const columns = (Object.keys(NO_POINTS) as PoolColumn[]).filter((column) =>
      screen.queryByTestId(`${column}S`),
    );
    const totals = BySide.create(pool.sides, (side) => ({
      ...NO_POINTS,
      ...Object.fromEntries(columns.map((column) => [column, read(column, side)])),
    }));
    for (const side of pool.sides) {
      const scores = screen.getByRole('img', { name: new RegExp(`^${nameBySide[side]}: `) });
      const shown = Number(scores.getAttribute('aria-label')!.match(/: (\S+) \(/)![1]);
      // The screen shows the score with one decimal place. So it may differ from the exact score by almost
      // 0.1.
      expect(Math.abs(shown - calcScore(totals, side, convention))).toBeLessThan(0.1);
    }
    screen.getByRole('button', { name: 'Leave the table' });
  },
);
