import type { ValueOf } from '../json/JsonType';
import { bool, date, int, list, nullable, text } from '../json/kinds';
import { optional, record } from '../json/record';

/** One change of a user's rating. */
export const RatingChangeData = record({ created: date, delta: int, reason: text, user: int });
export type RatingChangeData = ValueOf<typeof RatingChangeData>;

export const RatingChanges = list(RatingChangeData);

/** A game online. The sides hold user ids. */
export const OnlineGameData = record({
  complete: bool,
  convention: text,
  /** The bits of `ConventionSpecials`. */
  convention_specials: int,
  east: int,
  /** The code of `GameSpecialsTools`. */
  game_specials: int,
  id: int,
  north: int,
  numPlayers: int,
  south: int,
  west: int,
});
export type OnlineGameData = ValueOf<typeof OnlineGameData>;

/** A deal of that game. What a list by player holds comes as the text of it. */
export const OnlineRoundData = record({
  current_bid: text,
  num: int,
  scores: text,
  trade_highest: text,
  trade_reply: text,
  tricks: text,
  id: optional(int),
});
export type OnlineRoundData = ValueOf<typeof OnlineRoundData>;

/** The bids and replies of such a deal. */
export const TextsByPlayer = list(nullable(text));

export const OnlineGameStatsData = record({ game: OnlineGameData, rounds: list(OnlineRoundData) });
export type OnlineGameStatsData = ValueOf<typeof OnlineGameStatsData>;

export const OnlineGameStatsList = list(OnlineGameStatsData);
