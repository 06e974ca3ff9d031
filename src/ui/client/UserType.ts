import type { BanData, RatingData, UserProfileData, UserRole } from '../../common/data/AccountData';
import { Rating } from '../../common/types/Rating';
import { wallNow } from '../../platform/clock';
import type { UserTypeAppearance } from './UserTypeAppearance';

interface UserFields {
  /** The user's rating. If it comes from the state of a room, it has only `rating`, `points` and `place`. */
  readonly rating: RatingData;
  readonly eloRating?: RatingData | null;
  readonly username: string;
  /** The user's id, or `null` for a guest and for an empty seat. */
  readonly id: number | null;
  /** The URL of the picture. */
  readonly avatar?: string | null;
  /** Share of recent deals that the user played themselves, not a bot: 0 to 1, or -1 if unknown. */
  readonly attendance?: number;
  readonly email?: string | null;
  readonly role?: UserRole;
  readonly banData?: readonly BanData[];
  readonly isOnline?: boolean;
  /** Whether the user is connected to the table. */
  readonly isInRoom?: boolean;
  /** Whether a bot plays in place of the user. */
  readonly isBotReplaced?: boolean;
  /** When the user was last online, in ms since 1970. 0 if they are online now, or if unknown. */
  readonly lastOnline?: number;
  /** When the user was last connected to the table, in ms since 1970. 0 if they are now, or if unknown. */
  readonly lastInRoom?: number;
  /** Whether this is the signed-in user. Pass a getter if the user can sign in or out in the meantime. */
  readonly isSelf?: boolean;
}

/**
 * A user in online play, or nobody (see `isEmpty`). Apart from `isSelf`, instances never change, but are
 * replaced by new ones.
 */
export class UserType implements Required<UserFields> {
  readonly rating: RatingData;
  readonly eloRating: RatingData | null;
  readonly username: string;
  readonly id: number | null;
  readonly avatar: string | null;
  readonly attendance: number;
  readonly email: string | null;
  readonly role: UserRole;
  readonly banData: readonly BanData[];
  readonly isOnline: boolean;
  readonly isInRoom: boolean;
  readonly isBotReplaced: boolean;
  readonly lastOnline: number;
  readonly lastInRoom: number;
  readonly #fields: UserFields;

  constructor(fields: UserFields) {
    this.#fields = fields;
    this.rating = fields.rating;
    this.eloRating = fields.eloRating ?? null;
    this.username = fields.username;
    this.id = fields.id;
    this.avatar = fields.avatar ?? null;
    this.attendance = fields.attendance ?? -1;
    this.email = fields.email ?? null;
    this.role = fields.role ?? 'dravik.user';
    this.banData = fields.banData ?? [];
    this.isOnline = fields.isOnline ?? false;
    this.isInRoom = fields.isInRoom ?? false;
    this.isBotReplaced = fields.isBotReplaced ?? false;
    this.lastOnline = fields.lastOnline ?? 0;
    this.lastInRoom = fields.lastInRoom ?? 0;
  }

  /** Stands for a user who is not signed in, for an empty seat, or for a player who can't be found. */
  static readonly GUEST = new UserType({
    rating: { rating: 0, points: 0, place: 0 },
    eloRating: { rating: 0, points: 0, place: 0 },
    username: '',
    id: null,
  });

  /** Creates a user from their profile on the data server. */
  static ofProfile(profile: UserProfileData, more: Partial<UserFields> = {}): UserType {
    return new UserType({ ...profile, ...more });
  }

  get isSelf(): boolean {
    return this.#fields.isSelf ?? false;
  }

  get points(): number {
    return this.rating.points;
  }

  get place(): number {
    return this.rating.place;
  }

  get diffing(): RatingData['diffing'] {
    return this.rating.diffing;
  }

  get isAdmin(): boolean {
    return this.role === 'dravik.admin';
  }

  get isEmpty(): boolean {
    return this.id === null;
  }

  get isGuest(): boolean {
    return this.isEmpty;
  }

  get isProLeague(): boolean {
    return Rating.isPro(this.rating.rating);
  }

  /** The user's ban from the chat, unless it has expired. */
  get chatBan(): BanData | undefined {
    return this.banData.find(({ feature, until }) => feature === 'chat' && until > wallNow());
  }

  /** Since when the user has been away, in ms since 1970; 0 if they are there, or if that is unknown. */
  get botReplaceTimer(): number {
    const { lastOnline, lastInRoom } = this;
    return Math.min(lastOnline || lastInRoom, lastInRoom || lastOnline);
  }

  /**
   * How to draw this user's seat. `isBot` only matters if the seat is empty: it says whether a bot plays
   * there.
   */
  getAppearance(isBot: boolean): UserTypeAppearance {
    const { isBotReplaced } = this;
    if (this.isEmpty) return { type: isBot ? 'BOT' : 'EMPTY' };
    if (this.isInRoom) return { type: 'USER_INROOM' };
    return { type: this.isOnline ? 'USER_ONLINE' : 'USER_OFFLINE', isBotReplaced };
  }
}
