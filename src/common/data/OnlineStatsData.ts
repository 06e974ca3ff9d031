import type { ValueOf } from '../json/JsonType';
import { bool, date, int, list, nullable, text } from '../json/kinds';
import { optional, record } from '../json/record';

/** A change of a user's rating. */
export const RatingChangeData = record({ created: date, delta: int, reason: text, user: int });
export type RatingChangeData = ValueOf<typeof RatingChangeData>;

export const RatingChanges = list(RatingChangeData);

/** An online game. `north`, `east`, `south` and `west` are the ids of the users who sat there, or 0. */
export const OnlineGameData = record({
  complete: bool,
  convention: text,
  /** Which of the rules in `ConventionSpecials` differ from the convention's defaults, as bits. */
  convention_specials: int,
  east: int,
  /** Whether the game is rated and how its cards are dealt, encoded as a number by `GameSpecialsTools`. */
  game_specials: int,
  id: int,
  north: int,
  numPlayers: int,
  south: int,
  west: int,
});
export type OnlineGameData = ValueOf<typeof OnlineGameData>;

/** A deal of an online game. Lists with an entry for each seat are sent as JSON texts. */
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

/** The bids or replies in an `OnlineRoundData`, one for each seat. */
export const TextsByPlayer = list(nullable(text));

export const OnlineGameStatsData = record({ game: OnlineGameData, rounds: list(OnlineRoundData) });
export type OnlineGameStatsData = ValueOf<typeof OnlineGameStatsData>;

export const OnlineGameStatsList = list(OnlineGameStatsData);
