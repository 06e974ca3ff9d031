import { confidential, type ValueOf } from '../json/JsonType';
import { bool, date, float, int, list, nullable, oneOf, text } from '../json/kinds';
import { optional, record } from '../json/record';

export const PasswordResetData = record({
  /**
   * Whether a link for setting a new password was created. False if the user has requested one a short while
   * ago.
   */
  isSent: bool,
  /** If `isSent` is false: how long the user has to wait before requesting another link, in seconds. */
  timeToExpire: int,
  /**
   * Whether the link for a new password was sent by e-mail. If the server can't send mail, the operator finds
   * the link in the log and passes it on.
   */
  isMailed: optional(bool),
});
export type PasswordResetData = ValueOf<typeof PasswordResetData>;

export const LoginData = confidential(record({ token: text }));
export type LoginData = ValueOf<typeof LoginData>;

/** Something that a user is not allowed to do for a while. */
export const BanData = record({ feature: oneOf(text, ['chat']), reason: text, until: date });
export type BanData = ValueOf<typeof BanData>;

export const BanList = list(BanData);

export const RatingData = record({
  /** The user's place on the leaderboard, as a `RatingPlace`. */
  place: int,
  /** Number of rated games that the user has played. */
  points: int,
  rating: int,
  /**
   * How much rating and place have changed within a week. Positive numbers are improvements. Both are 0
   * outside the prestige league.
   */
  diffing: optional(record({ place: int, rating: int })),
  /** The highest rating that the user has ever had. */
  maxRating: optional(int),
});
export type RatingData = ValueOf<typeof RatingData>;

export const UserRole = oneOf(text, ['dravik.admin', 'dravik.bot', 'dravik.tester', 'dravik.user']);
export type UserRole = ValueOf<typeof UserRole>;

export const UserProfileData = record({
  /** Share of recent deals that the user played themselves, not a bot: 0 to 1, or negative if unknown. */
  attendance: float,
  /** The URL of the user's picture. */
  avatar: nullable(text),
  eloRating: RatingData,
  id: int,
  rating: RatingData,
  username: text,
  /** The user's e-mail address. The server sends it to nobody but this user. */
  email: optional(text),
  role: optional(UserRole),
});
export type UserProfileData = ValueOf<typeof UserProfileData>;

export const UserProfiles = list(UserProfileData);
