import type { GameLeague } from '../../../common/data/GameLeague';

const COLORS: Readonly<Record<GameLeague, string>> = { '0': '#757575', '1': '#558B2F', '2': '#ff9800' };

/** The colour of a league's tables in the lobby. */
export const leagueColor = (league: GameLeague): string => COLORS[league];
