import type { GameLeague } from '../../../common/data/GameLeague';
import type { LobbyMatchSchema, LobbyMatchUserSchema } from '../../../common/schema/LobbySchema';
import { UserType } from '../UserType';

interface Viewer {
  /** The user who is signed in at the moment. */
  readonly user: UserType;
}

/** A table as the lobby describes it. When the table changes, a new object replaces this one. */
export class MatchRoomMeta {
  readonly created: number;
  readonly createdBy: number;
  readonly convention: string;
  readonly numPlayers: number;
  readonly pool: number;
  readonly traits: number;
  readonly longMissingMargin: number;
  readonly isStarted: boolean;
  readonly isAccessible: boolean;
  readonly isComplete: boolean;
  readonly isPrivate: boolean;
  readonly league: GameLeague;
  readonly gameSpecials: number;
  readonly matchProgress: number;
  readonly onlineUsers: readonly UserType[];
  readonly offlineUsers: readonly UserType[];
  /** Whether any of the players are at the table right now. */
  readonly isAttended: boolean;
  readonly #viewer: Viewer;

  constructor(
    readonly id: string,
    table: LobbyMatchSchema,
    viewer: Viewer,
  ) {
    this.created = table.created;
    this.createdBy = table.createdBy;
    this.convention = table.convention;
    this.numPlayers = table.numPlayers;
    this.pool = table.pool;
    this.traits = table.traits;
    this.longMissingMargin = table.longMissingMargin;
    this.isStarted = table.isStarted;
    this.isAccessible = table.isAccessible;
    this.isComplete = table.isComplete;
    this.isPrivate = table.isPrivate;
    this.league = table.league as GameLeague;
    this.gameSpecials = table.gameSpecials;
    this.matchProgress = table.matchProgress;
    const inside = new Set(table.insideUsers.map(({ id: user }) => user));
    this.isAttended = inside.size > 0;
    const replaced = new Set(table.botReplacedUsers);
    const toUser = (user: LobbyMatchUserSchema, isOnline: boolean) =>
      new UserType({
        rating: { rating: user.rating, points: user.points, place: user.place },
        attendance: user.attendance,
        username: user.username,
        id: user.id,
        avatar: user.avatar,
        get isSelf() {
          return viewer.user.id === user.id;
        },
        isOnline,
        isInRoom: isOnline && inside.has(user.id),
        isBotReplaced: replaced.has(user.id),
      });
    this.onlineUsers = table.onlineUsers.map((user) => toUser(user, true));
    this.offlineUsers = table.offlineUsers.map((user) => toUser(user, false));
    this.#viewer = viewer;
  }

  get availableSeats(): number {
    return Math.max(this.numPlayers - this.onlineUsers.length - this.offlineUsers.length, 0);
  }

  get isFull(): boolean {
    return this.availableSeats === 0;
  }

  /** Whether the user has a seat at this table. */
  get isUserRoom(): boolean {
    return this.#self !== undefined;
  }

  /** Whether the user has a seat at this table, and its game has begun and isn't over. */
  get isUserGame(): boolean {
    return this.isUserRoom && this.isStarted && !this.isComplete;
  }

  /** Whether a bot is playing for the user. */
  get isUserReplaced(): boolean {
    return this.#self?.isBotReplaced ?? false;
  }

  get #self(): UserType | undefined {
    return [...this.onlineUsers, ...this.offlineUsers].find(({ isSelf }) => isSelf);
  }

  get isCreatedByUser(): boolean {
    return this.createdBy === this.#viewer.user.id;
  }

  /** Whether games in the table's league count for the user's rating. */
  get ratedGame(): boolean {
    return this.league === '2' || (this.league === '1' && !this.#viewer.user.isProLeague);
  }
}
