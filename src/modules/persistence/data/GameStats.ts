import { ConventionData } from '../../../common/data/ConventionData';
import type { JsonType, ValueOf } from '../../../common/json/JsonType';
import { bool, float, int, list, map, oneOf, storedAs, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';
import { names, union } from '../../../common/json/union';
import * as GameSpecialsTools from '../../game/GameSpecialsTools';

/**
 * How a deal ended in which the user whisted. WIN_REMISE: the contract failed. LOST_HEAP: it was made, and
 * the user got penalty points. EVEN_GAME: it was made, and the user got none. In online games, LOST_HEAP only
 * means that the declarer took more tricks than the contract.
 */
export const WhistOutcome = names(['WIN_REMISE', 'LOST_HEAP', 'EVEN_GAME']);
export type WhistOutcome = ValueOf<typeof WhistOutcome>;

/**
 * The user's part in a deal. PLAYER: declarer. WHIST: defender who whisted. PASS: any other defender.
 * IN_PROGRESS: the deal wasn't finished. TALON: the user sat the deal out, as one of four players does. In an
 * offline all-pass deal, that counts as ALL_PASS.
 */
export const RoundStatsType = union({
  PLAYER: {},
  WHIST: { o: WhistOutcome },
  PASS: {},
  ALL_PASS: {},
  IN_PROGRESS: {},
  TALON: {},
});
export type RoundStatsType = ValueOf<typeof RoundStatsType>;

const phase = oneOf<number>(int, [100, 101, 102, 103, 104, 105, 199, 200, 201, 202, 203, 1000]);

/** The user's results in one deal. Bids are in their text form. */
export const RoundStats = record({
  /** The phases of the deal in which the user asked for a hint or took back a move. */
  hint_used: list(phase),
  /** The deal's number within the game, starting at 0. */
  num: int,
  type: RoundStatsType,
  /** The user's score in whists. */
  user_score: float,
  /** Whether the user has skipped the rest of the deal. */
  user_skip: bool,
  /** The number of tricks that the user took. */
  user_take: int,
  /** The first bid that a player who sees all cards would have made in place of the user. */
  base_cheat_bid: optional(text),
  /** The contract. */
  current_bid: optional(text),
  /** The last bid that a player who sees all cards would have made in place of the user. */
  final_cheat_bid: optional(text),
  /** The user's highest bid. */
  trade_highest: optional(text),
});
export type RoundStats = ValueOf<typeof RoundStats>;

/** The statistics of one game. */
export const GameStats = record({
  convention: ConventionData,
  id: text,
  isComplete: bool,
  /** The ratings of the bots, by side. Not used for online games. */
  ratingBySide: map(oneOf(text, ['South', 'West', 'North', 'East']), float),
  rounds: list(RoundStats),
  // Only online games have `gameSpecials` and `numRealPlayers`.
  gameSpecials: optional(storedAs(int, GameSpecialsTools.parse, GameSpecialsTools.serialize)),
  /** The number of people who played this game, including the user. Bots don't count. */
  numRealPlayers: optional(int),
});
export type GameStats = ValueOf<typeof GameStats>;

/** The types of deals by their stored names. For WHIST, this is the name of the outcome. */
const TYPES_BY_STORED_NAME = new Map<unknown, RoundStatsType>([
  ...(['PLAYER', 'PASS', 'ALL_PASS', 'IN_PROGRESS', 'TALON'] as const).map(
    (type) => [type, { type }] as const,
  ),
  ...(['WIN_REMISE', 'LOST_HEAP', 'EVEN_GAME'] as const).map((o) => [o, { type: 'WHIST', o }] as const),
]);

/**
 * A faster `GameStats` for reading the statistics of all games: after some years they contain tens of
 * thousands of deals. It uses `JSON.parse` with only a few checks, which is ten times as fast. If a check
 * fails, `GameStats` reads the text.
 */
export const ManyGameStats: JsonType<GameStats> = {
  ...GameStats,
  tryParse: (text) => {
    const value = readFast(text);
    return value ? { value } : GameStats.tryParse(text);
  },
};

/** Reads the statistics of a game with only a few checks. Returns `undefined` if one of them fails. */
function readFast(text: string | null): GameStats | undefined {
  try {
    const game = JSON.parse(text ?? '');
    if (typeof game.id !== 'string' || !game.convention.name || game.gameSpecials) return undefined;
    game.ratingBySide = new Map(game.ratingBySide);
    for (const round of game.rounds) {
      round.type = TYPES_BY_STORED_NAME.get(round.type.WHIST?.o ?? round.type);
      if (!round.type || !Number.isFinite(round.user_score)) return undefined;
    }
    return game;
  } catch {
    return undefined;
  }
}
