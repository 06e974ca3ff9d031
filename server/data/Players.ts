import { Config } from '../../src/common/Config';
import { Rating } from '../../src/common/types/Rating';
import { wallNow } from '../../src/platform/clock';
import type { Accounts } from './Accounts';
import type { Database } from './database';
import type { Ban, GameRecord, PlayerRecord, PlayersApi } from './PlayersApi';

const WEEK = 7 * 24 * 60 * 60 * 1000;

/** So many of the last games with others tell how reliable a player is. */
const ATTENDANCE_GAMES = 30;

const MOST_LEADERS = 200;

const SELECT_USERS = `
SELECT id, username, name_key, email, rating, max_rating, rated_games, avatars.name AS avatar,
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
  readonly attendance: number | null;
}

/** The people as others see them: pictures, ratings and places. */
export class Players implements PlayersApi {
  /** In the prestige league a week ago. */
  #pastPlaces?: ReadonlyMap<number, number>;
  #pastPlacesEnd = 0;
  #lastPlace = 0;

  constructor(
    private readonly database: Database,
    private readonly accounts: Accounts,
    private readonly admins: readonly string[],
  ) {}

  ofToken(token: string): PlayerRecord | undefined {
    const id = this.accounts.userOf(token);
    return id === undefined ? undefined : this.byId(id);
  }

  byId(id: number): PlayerRecord | undefined {
    const row = this.database.prepare(`${SELECT_USERS} WHERE users.id = ?`).get(id) as UserRow | undefined;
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
      ...(Rating.isPro(row.rating) ? this.#standingOf(row) : { place: 0, ratingChange: 0 }),
      attendance: row.attendance ?? -1,
      isAdmin: this.admins.includes(row.name_key),
      bans: this.#bansOf(row.id),
    };
  }

  /** Read from the indexes: it is asked for after each game, and all tables wait for the answer. */
  #standingOf({ id, rating }: UserRow): { readonly place: number; readonly ratingChange: number } {
    const { place, ratingChange } = this.database
      .prepare(
        `SELECT (SELECT COUNT(*) FROM users WHERE rating > ?) + 1 AS place,
           (SELECT COALESCE(SUM(delta), 0) FROM rating_changes WHERE user = ? AND created > ?) AS ratingChange`,
      )
      .get(rating, id, wallNow() - WEEK) as { place: number; ratingChange: number };
    return { place, ratingChange };
  }

  #bansOf(user: number): Ban[] {
    return this.database
      .prepare('SELECT feature, reason, until FROM bans WHERE user = ? AND until > ? ORDER BY until')
      .all(user, wallNow()) as Ban[];
  }

  /** The prestige league, best first. */
  listPros(): PlayerRecord[] {
    const rows = this.database
      .prepare(`${SELECT_USERS} WHERE rating >= ? ORDER BY rating DESC, users.id LIMIT ${MOST_LEADERS}`)
      .all(Config.PRESTIGE_RATING) as UserRow[];
    return rows.map((row) => this.#toRecord(row));
  }

  /** The amateurs who have played rated games since then; their rating is what they have gained. */
  listAmateurs(since: number): PlayerRecord[] {
    const rows = this.database
      .prepare(
        `SELECT users.*, gain FROM (${SELECT_USERS}) AS users
         JOIN (SELECT user, SUM(delta) AS gain FROM rating_changes WHERE created > ? GROUP BY user)
           ON user = users.id
         WHERE users.rating < ? ORDER BY gain DESC, users.id LIMIT ${MOST_LEADERS}`,
      )
      .all(since, Config.PRESTIGE_RATING) as (UserRow & { readonly gain: number })[];
    return rows.map((row) => ({ ...this.#toRecord(row), rating: row.gain }));
  }

  /** How many places a player has risen in the prestige league within a week. */
  placeChangeOf({ id, place }: PlayerRecord): number {
    return place === 0 ? 0 : this.#pastPlaceOf(id) - place;
  }

  /** Worked out for the whole league at once, when somebody looks, and kept for a minute. */
  #pastPlaceOf(id: number): number {
    const now = wallNow();
    if (!this.#pastPlaces || now >= this.#pastPlacesEnd) {
      const rows = this.database
        .prepare(
          `SELECT id, rating - COALESCE(gain, 0) AS rating FROM users
           LEFT JOIN (SELECT user, SUM(delta) AS gain FROM rating_changes WHERE created > ? GROUP BY user)
             ON user = id
           WHERE rating >= ?`,
        )
        .all(now - WEEK, Config.PRESTIGE_RATING) as { id: number; rating: number }[];
      this.#pastPlaces = rankByRating(rows.filter(({ rating }) => rating >= Config.PRESTIGE_RATING));
      this.#lastPlace = rows.length;
      this.#pastPlacesEnd = now + 60_000;
    }
    // Who was not in the league then has come from behind its last place.
    return this.#pastPlaces.get(id) ?? this.#lastPlace + 1;
  }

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
      // The account may have been erased during the game.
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

  /** An amateur loses nothing, and whoever has reached the prestige league stays there. */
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

/** Equal ratings share a place. */
function rankByRating(players: readonly { readonly id: number; readonly rating: number }[]) {
  const sorted = [...players].sort((a, b) => b.rating - a.rating);
  const places = new Map<number, number>();
  sorted.forEach(({ id, rating }, index) => {
    const before = sorted[index - 1];
    places.set(id, before?.rating === rating ? places.get(before.id)! : index + 1);
  });
  return places;
}
