import type { BotLevel } from '../core/model/BotLevel';
import type { GameLeague } from './data/GameLeague';

/** What holds at every table of the game server. */

/** The digits of a private table's code. */
export const PIN_CODE_LENGTH = 4;

/** The most characters of a line in the chat. */
export const MAX_CHAT_LINE = 160;

/** The most characters of a problem report; the rest is cut. */
export const MAX_REPORT = 1024;

/** Whoever sorts the reports finds those of errors apart. */
export const isErrorReport = (description: string): boolean => description.includes('ERROR');

const LEAGUE_BOTS: Readonly<Record<GameLeague, BotLevel>> = { 0: 'EASY', 1: 'NORMAL', 2: 'HARD' };

/**
 * How well a bot of a league plays. The strongest see all hands: nobody wins by that who leaves his seat to one of them and comes
 * back for the last card.
 */
export const botLevelOf = (league: GameLeague, isStandIn: boolean): BotLevel =>
  isStandIn && LEAGUE_BOTS[league] === 'HARD' ? 'NORMAL' : LEAGUE_BOTS[league];
