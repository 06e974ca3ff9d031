import { confidential, type ValueOf } from '../json/JsonType';
import { bool, date, float, int, list, nullable, oneOf, text } from '../json/kinds';
import { optional, record } from '../json/record';

export const PasswordResetData = record({
  /** False when one was asked for a short while ago. */
  isSent: bool,
  /** Seconds until another link may be asked for. */
  timeToExpire: int,
  /** False where whoever runs the server has to hand the link on. */
  isMailed: optional(bool),
});
export type PasswordResetData = ValueOf<typeof PasswordResetData>;

/** The session's token. */
export const LoginData = confidential(record({ token: text }));
export type LoginData = ValueOf<typeof LoginData>;

/** What a user is not allowed to do, and until when. */
export const BanData = record({ feature: oneOf(text, ['chat']), reason: text, until: date });
export type BanData = ValueOf<typeof BanData>;

export const BanList = list(BanData);

export const RatingData = record({
  /** The place among the leaders; 0 or less for none. */
  place: int,
  /** Games that count for the rating. */
  points: int,
  rating: int,
  /** The last change; a rise is positive. */
  diffing: optional(record({ place: int, rating: int })),
  /** The best that there was. */
  maxRating: optional(int),
});
export type RatingData = ValueOf<typeof RatingData>;

export const UserRole = oneOf(text, ['dravik.admin', 'dravik.bot', 'dravik.tester', 'dravik.user']);
export type UserRole = ValueOf<typeof UserRole>;

export const UserProfileData = record({
  /** The share of games played to their end, 0 to 1; negative when unknown. */
  attendance: float,
  /** The picture's address. */
  avatar: nullable(text),
  eloRating: RatingData,
  id: int,
  rating: RatingData,
  username: text,
  /** Only its owner gets to see it. */
  email: optional(text),
  role: optional(UserRole),
});
export type UserProfileData = ValueOf<typeof UserProfileData>;

export const UserProfiles = list(UserProfileData);
