import { Config } from '../../src/common/Config';
import { Rating } from '../../src/common/types/Rating';
import { wallNow } from '../../src/platform/clock';
import type { Accounts } from './Accounts';
import type { Database, Statement } from './database';
import { keepAnswers } from './keepAnswers';
import type { Ban, GameRecord, PlayerRecord, PlayersApi } from './PlayersApi';
import type { Reader } from './Reader';

const weekAgo = (): number => wallNow() - 7 * 24 * 60 * 60 * 1000;

/**
 * A player's attendance is computed from this many of their latest games. Games without other people don't
 * count.
 */
const ATTENDANCE_GAMES = 30;

const MAX_LEADERS = 200;

/**
 * Selects users with their ratings, places in the league and attendance. The first parameter is the time a
 * week ago, in ms since 1970. All tables wait for this query after each game, so indexes have to make it
 * fast.
 */
const SELECT_USERS = `
SELECT id, username, name_key, email, rating, max_rating, rated_games, avatars.name AS avatar,
  CASE WHEN rating >= ${Config.PRESTIGE_RATING} THEN
    (SELECT COUNT(*) FROM users AS others WHERE others.rating > users.rating) + 1 ELSE 0 END AS place,
  CASE WHEN rating >= ${Config.PRESTIGE_RATING} THEN
    (SELECT COALESCE(SUM(delta), 0) FROM rating_changes WHERE rating_changes.user = users.id AND created > ?)
    ELSE 0 END AS rating_change,
  (SELECT CAST(SUM(played) AS REAL) / SUM(deals) FROM
    (SELECT played, deals FROM seats WHERE seats.user = users.id AND with_others
     ORDER BY game DESC LIMIT ${ATTENDANCE_GAMES})
  ) AS attendance
FROM users LEFT JOIN avatars ON avatars.user = users.id`;

interface UserRow {
  readonly id: number;
  readonly username: string;
  readonly name_key: string;
  readonly email: string;
  readonly rating: number;
  readonly max_rating: number;
  readonly rated_games: number;
  readonly avatar: string | null;
  readonly place: number;
  readonly rating_change: number;
  readonly attendance: number | null;
}

/** Reads users with their pictures, ratings and places in the league, and saves games. */
export class Players implements PlayersApi {
  readonly #bans: Statement;

  constructor(
    private readonly database: Database,
    private readonly reader: Reader,
    private readonly accounts: Accounts,
    private readonly admins: readonly string[],
  ) {
    // This SQL statement is prepared only once, because lists of players run it hundreds of times.
    this.#bans = database.prepare(
      'SELECT feature, reason, until FROM bans WHERE user = ? AND until > ? ORDER BY until',
    );
  }

  ofToken(token: string): PlayerRecord | undefined {
    const id = this.idOfToken(token);
    return id === undefined ? undefined : this.byId(id);
  }

  idOfToken = (token: string): number | undefined => this.accounts.userOf(token);

  byId(id: number): PlayerRecord | undefined {
    const row = this.database.prepare(`${SELECT_USERS} WHERE users.id = ?`).get(weekAgo(), id) as
      | UserRow
      | undefined;
    return row && this.#toRecord(row);
  }

  #toRecord(row: UserRow): PlayerRecord {
    return {
      id: row.id,
      username: row.username,
      email: row.email,
      avatar: row.avatar === null ? null : `/avatars/${row.avatar}`,
      rating: row.rating,
      maxRating: row.max_rating,
      points: row.rated_games,
      place: row.place,
      ratingChange: row.rating_change,
      attendance: row.attendance ?? -1,
      isAdmin: this.admins.includes(row.name_key),
      bans: this.#bans.all(row.id, wallNow()) as Ban[],
    };
  }

  /** Returns the players of the prestige league, the best first. */
  async listPros(): Promise<PlayerRecord[]> {
    const rows = await this.reader.read<UserRow>(
      `${SELECT_USERS} WHERE rating >= ? ORDER BY rating DESC, users.id LIMIT ${MAX_LEADERS}`,
      weekAgo(),
      Config.PRESTIGE_RATING,
    );
    return rows.map((row) => this.#toRecord(row));
  }

  /**
   * Returns the amateurs who have played rated games since a certain time, the best first. Instead of their
   * rating, `rating` contains what they have gained since then.
   */
  async listAmateurs(since: number): Promise<PlayerRecord[]> {
    const rows = await this.reader.read<UserRow & { readonly gain: number }>(
      `SELECT users.*, gain FROM (${SELECT_USERS}) AS users
       JOIN (SELECT user, SUM(delta) AS gain FROM rating_changes WHERE created > ? GROUP BY user)
         ON user = users.id
       WHERE users.rating < ? ORDER BY gain DESC, users.id LIMIT ${MAX_LEADERS}`,
      weekAgo(),
      since,
      Config.PRESTIGE_RATING,
    );
    return rows.map((row) => ({ ...this.#toRecord(row), rating: row.gain }));
  }

  /** Returns how many places a player has risen in the prestige league within a week. */
  async placeChangeOf({ id, place }: PlayerRecord): Promise<number> {
    if (place === 0) return 0;
    const { places, count } = await this.#pastLeague();
    // If the player wasn't in the league a week ago, assume a place behind all of today's players.
    return (places[id] ?? count + 1) - place;
  }

  /**
   * Returns the places that today's players of the prestige league had a week ago, by user id. Players with
   * equal ratings share a place.
   */
  readonly #pastLeague = keepAnswers(async () => {
    const [league] = await this.reader.read<{ readonly count: number; readonly places: string }>(
      `SELECT COUNT(*) AS count, json_group_object(id, place) FILTER (WHERE past >= $least) AS places
       FROM (SELECT id, past, RANK() OVER (ORDER BY past DESC) AS place
         FROM (SELECT id, rating - COALESCE(gain, 0) AS past FROM users
           LEFT JOIN (SELECT user, SUM(delta) AS gain FROM rating_changes WHERE created > $since GROUP BY user)
             ON user = id
           WHERE rating >= $least))`,
      { least: Config.PRESTIGE_RATING, since: weekAgo() },
    );
    const places: Readonly<Record<number, number>> = JSON.parse(league!.places);
    return { places, count: league!.count };
  });

  saveGame(game: GameRecord): void {
    const now = wallNow();
    const { database } = this;
    const seatOf = (side: string) => game.seats.find((seat) => seat.side === side)?.user ?? 0;
    const { lastInsertRowid: id } = database
      .prepare(
        `INSERT INTO games (created, complete, convention, convention_specials, game_specials, num_players,
             south, west, north, east) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
      )
      .run(
        now,
        Number(game.isComplete),
        game.conventionName,
        game.conventionSpecials,
        game.gameSpecials,
        game.numPlayers,
        ...['South', 'West', 'North', 'East'].map(seatOf),
      );
    const addRound = database.prepare(
      `INSERT INTO rounds (game, num, current_bid, trade_highest, trade_reply, tricks, scores)
         VALUES (?, ?, ?, ?, ?, ?, ?)`,
    );
    for (const round of game.rounds) {
      const lists = [round.highestBids, round.replies, round.tricks, round.scores];
      addRound.run(id, round.num, round.currentBid, ...lists.map((list) => JSON.stringify(list)));
    }
    for (const { user, deals, played, ratingDelta } of game.seats) {
      // Skip users whose accounts have been deleted during the game.
      if (!this.#exists(user)) continue;
      database
        .prepare('INSERT INTO seats (user, game, deals, played, with_others) VALUES (?, ?, ?, ?, ?)')
        .run(user, id, deals, played, Number(game.seats.length > 1));
      if (ratingDelta !== undefined) this.#changeRating(user, ratingDelta, now);
    }
  }

  #exists(user: number): boolean {
    return this.database.prepare('SELECT 1 FROM users WHERE id = ?').get(user) !== undefined;
  }

  /**
   * Changes a user's rating after a game. Amateurs never lose points, and whoever has reached the prestige
   * league stays in it.
   */
  #changeRating(user: number, delta: number, now: number): void {
    const { database } = this;
    const { rating } = database.prepare('SELECT rating FROM users WHERE id = ?').get(user) as UserRow;
    const floor = Rating.isPro(rating) ? Config.PRESTIGE_RATING : rating;
    const next = Math.max(rating + Math.round(delta), floor);
    database
      .prepare(
        `UPDATE users SET rating = ?, max_rating = MAX(max_rating, ?), rated_games = rated_games + 1 WHERE id = ?`,
      )
      .run(next, next, user);
    database
      .prepare('INSERT INTO rating_changes (user, created, delta, reason) VALUES (?, ?, ?, ?)')
      .run(user, now, next - rating, 'GAME');
  }
}
