import { readFileSync } from 'node:fs';
import { AppError } from '../../../src/core/utils/AppError';
import { wallNow } from '../../../src/platform/clock';
import type { Data } from '../Data';
import { keepAnswers } from '../keepAnswers';
import type { PlayerRecord } from '../PlayersApi';
import { toProfile } from './accountRoutes';
import { type Routes, requirePlayer } from './Route';

const DAY = 24 * 60 * 60 * 1000;

/** The length in ms of each period for which there are lists of leaders, by the name that the app sends. */
const PERIODS = new Map([
  ['1 YEAR', 365 * DAY],
  ['1 MONTH', 30 * DAY],
  ['2 WEEK', 14 * DAY],
  ['1 DAY', DAY],
]);

/**
 * Returns the start of a period that ends now, in ms since 1970. `period` is a key of `PERIODS`: "1 MONTH"
 * stands for the last 30 days.
 */
export function startOfPeriod(period: string): number {
  const length = PERIODS.get(period);
  if (length === undefined) throw new AppError(400, 'There is no such period');
  return wallNow() - length;
}

export function leadersRoutes({ players }: Data): Routes<'leaders'> {
  const describe = (list: readonly PlayerRecord[]) =>
    Promise.all(list.map(async (player) => toProfile(player, await players.placeChangeOf(player))));
  const amateurs = keepAnswers(async (period) => describe(await players.listAmateurs(startOfPeriod(period))));
  const pros = keepAnswers(async () => describe(await players.listPros()));
  return {
    getAmateur: ({ body: { period } }) => amateurs(period ?? '1 YEAR'),
    getPro: () => pros(),
  };
}

/** Requests for the games and ratings of any player. Only signed-in users may send them. */
export const statsRoutes = ({ games }: Data): Routes<'stats'> => ({
  games(call) {
    requirePlayer(call);
    return games.listOf(call.body.uid);
  },
  rating(call) {
    requirePlayer(call);
    return games.listRatingChanges(call.body.uid);
  },
});

export const configRoutes: Routes<'config'> = {
  /** This server has no keywords for choosing advertisements, so the app may show any. */
  getAdsKeywords: () => [],
};

/** The news for players as Markdown, the newest first. Each entry begins with its date as a heading. */
const changelog = {
  en: readFileSync(new URL('../changelog/en.md', import.meta.url), 'utf8'),
  ru: readFileSync(new URL('../changelog/ru.md', import.meta.url), 'utf8'),
};

export const changelogRoutes: Routes<'changelog'> = {
  latest: () => ({ value: /^## (.*)$/m.exec(changelog.en)![1]! }),
  list({ language, body: { numEntries } }) {
    const entries = changelog[language].split(/^(?=## )/m);
    return { value: entries.slice(0, numEntries).join('') };
  },
};
