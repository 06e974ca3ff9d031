import { Config } from '../../src/common/Config';
import type {
  OnlineGameData,
  OnlineGameStatsData,
  OnlineRoundData,
  RatingChangeData,
} from '../../src/common/data/OnlineStatsData';
import * as limits from '../limits';
import type { Database } from './database';

/** The history of each player's online games. */
export class Games {
  constructor(private readonly database: Database) {}

  /**
   * Returns a user's latest games with their deals, the oldest first. Lists within a deal are sent as JSON
   * text.
   */
  listOf(user: number): OnlineGameStatsData[] {
    const games = this.database
      .prepare(
        `SELECT complete, convention, convention_specials, east, game_specials, id, north, num_players, south, west
         FROM games JOIN seats ON game = id WHERE user = ? ORDER BY game DESC LIMIT ${Config.STATS_GAME_LIMIT}`,
      )
      .all(user) as (Omit<OnlineGameData, 'complete' | 'numPlayers'> & {
      complete: number;
      num_players: number;
    })[];
    const roundsOf = this.database.prepare(
      'SELECT current_bid, id, num, scores, trade_highest, trade_reply, tricks FROM rounds WHERE game = ? ORDER BY id',
    );
    const list: OnlineGameStatsData[] = [];
    let numRounds = 0;
    for (const { complete, num_players, ...game } of games) {
      const rounds = roundsOf.all(game.id) as OnlineRoundData[];
      numRounds += rounds.length;
      if (numRounds > limits.LISTED_DEALS) break;
      list.push({ game: { ...game, complete: complete === 1, numPlayers: num_players }, rounds });
    }
    return list.reverse();
  }

  /** Returns the latest changes of a user's rating, the oldest first. */
  listRatingChanges(user: number): RatingChangeData[] {
    const changes = this.database
      .prepare(
        `SELECT created, delta, reason, user FROM rating_changes WHERE user = ?
         ORDER BY created DESC, id DESC LIMIT ${Config.STATS_GAME_LIMIT}`,
      )
      .all(user) as RatingChangeData[];
    return changes.reverse();
  }
}
