import type { GameLeague } from '../../../common/data/GameLeague';

const COLORS: Readonly<Record<GameLeague, string>> = { '0': '#757575', '1': '#558B2F', '2': '#ff9800' };

/** The colour in which the tables of a league are drawn. */
export const leagueColor = (league: GameLeague): string => COLORS[league];
