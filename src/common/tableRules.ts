import type { BotLevel } from '../core/model/BotLevel';
import type { GameLeague } from './data/GameLeague';

// Rules for all online tables, and for problem reports.

/** Number of digits in the PIN code of a private table. */
export const PIN_CODE_LENGTH = 4;

/** Maximum length of a chat line, in characters. */
export const MAX_CHAT_LINE = 160;

/** Maximum length of a problem report, in characters. The rest is cut off. */
export const MAX_REPORT = 1024;

/** Whether a report is about an error in the app. The server stores error reports separately. */
export const isErrorReport = (description: string): boolean => description.includes('ERROR');

const LEAGUE_BOTS: Readonly<Record<GameLeague, BotLevel>> = { 0: 'EASY', 1: 'NORMAL', 2: 'HARD' };

/**
 * Returns the level of the bots in a league. HARD bots see all cards during parts of a deal, so a bot that
 * stands in for a player is never HARD. Otherwise players could gain by leaving their seat for a while.
 */
export const botLevelOf = (league: GameLeague, isStandIn: boolean): BotLevel =>
  isStandIn && LEAGUE_BOTS[league] === 'HARD' ? 'NORMAL' : LEAGUE_BOTS[league];
