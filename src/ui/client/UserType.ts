import type { BanData, RatingData, UserProfileData, UserRole } from '../../common/data/AccountData';
import { Rating } from '../../common/types/Rating';
import { wallNow } from '../../platform/clock';
import type { UserTypeAppearance } from './UserTypeAppearance';

interface UserFields {
  /** The first three members alone where the user comes from the state of a room. */
  readonly rating: RatingData;
  readonly eloRating?: RatingData | null;
  readonly username: string;
  /** Null for the guest, and for an empty seat. */
  readonly id: number | null;
  /** The picture's address. */
  readonly avatar?: string | null;
  /** The share of games played to their end, 0 to 1; -1 when unknown. */
  readonly attendance?: number;
  readonly email?: string | null;
  readonly role?: UserRole;
  readonly banData?: readonly BanData[];
  readonly isOnline?: boolean;
  /** Is in the table's room. */
  readonly isInRoom?: boolean;
  /** A bot plays in the user's seat. */
  readonly isBotReplaced?: boolean;
  /** When the user was last seen online, and in the room: milliseconds since 1970, 0 for never. */
  readonly lastOnline?: number;
  readonly lastInRoom?: number;
  /** Is the signed-in user. May be a getter, since who is signed in changes. */
  readonly isSelf?: boolean;
}

/** A person in online play. A record never changes: news bring another one. */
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

  /** Nobody is signed in. */
  static readonly GUEST = new UserType({
    rating: { rating: 0, points: 0, place: 0 },
    eloRating: { rating: 0, points: 0, place: 0 },
    username: '',
    id: null,
  });

  /** A user as the data server knows him. */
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

  /** The ban from the chat that is in force. */
  get chatBan(): BanData | undefined {
    return this.banData.find(({ feature, until }) => feature === 'chat' && until > wallNow());
  }

  /** Since when the user has been away, in milliseconds since 1970; 0 when that is not known. */
  get botReplaceTimer(): number {
    const { lastOnline, lastInRoom } = this;
    return Math.min(lastOnline || lastInRoom, lastInRoom || lastOnline);
  }

  /** @param isBot whether a seat without a user is a bot's */
  getAppearance(isBot: boolean): UserTypeAppearance {
    const { isBotReplaced } = this;
    if (this.isEmpty) return { type: isBot ? 'BOT' : 'EMPTY' };
    if (this.isInRoom) return { type: 'USER_INROOM' };
    return { type: this.isOnline ? 'USER_ONLINE' : 'USER_OFFLINE', isBotReplaced };
  }
}
