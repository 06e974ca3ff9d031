import { ConventionData } from '../../../common/data/ConventionData';
import type { JsonType, ValueOf } from '../../../common/json/JsonType';
import { bool, float, int, list, map, oneOf, storedAs, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';
import { names, union } from '../../../common/json/union';
import * as GameSpecialsTools from '../../game/GameSpecialsTools';

/** How a deal that the user whisted ended: the contract failed, or it was made with or without heap for the user. */
export const WhistOutcome = names(['WIN_REMISE', 'LOST_HEAP', 'EVEN_GAME']);
export type WhistOutcome = ValueOf<typeof WhistOutcome>;

/** What a deal was for the user: declarer, defender, all-pass, unfinished, or sat out behind the talon. */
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

/** One deal as the user saw it. Bids are in their text form. */
export const RoundStats = record({
  /** The phases in which the user took a hint or a move back. */
  hint_used: list(phase),
  /** The deal's number within the game, from 0. */
  num: int,
  type: RoundStatsType,
  /** Whists. */
  user_score: float,
  /** The rest of the deal was skipped. */
  user_skip: bool,
  /** Tricks. */
  user_take: int,
  /** The first bid of an all-seeing player in the user's seat. */
  base_cheat_bid: optional(text),
  /** The contract. */
  current_bid: optional(text),
  /** The last bid of an all-seeing player in the user's seat. */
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
  /** The ratings of the bots by their seats. */
  ratingBySide: map(oneOf(text, ['South', 'West', 'North', 'East']), float),
  rounds: list(RoundStats),
  /** Known of online games alone, as is the number of people. */
  gameSpecials: optional(storedAs(int, GameSpecialsTools.parse, GameSpecialsTools.serialize)),
  numRealPlayers: optional(int),
});
export type GameStats = ValueOf<typeof GameStats>;

const TYPES_BY_STORED_NAME = new Map<unknown, RoundStatsType>([
  ...(['PLAYER', 'PASS', 'ALL_PASS', 'IN_PROGRESS', 'TALON'] as const).map(
    (type) => [type, { type }] as const,
  ),
  ...(['WIN_REMISE', 'LOST_HEAP', 'EVEN_GAME'] as const).map((o) => [o, { type: 'WHIST', o }] as const),
]);

/**
 * The same, read by the browser's own reader, ten times as fast: after some years there are tens of thousands of deals.
 * What does not look as usual is left to the exact reader.
 */
export const ManyGameStats: JsonType<GameStats> = {
  ...GameStats,
  tryParse: (text) => {
    const value = readFast(text);
    return value ? { value } : GameStats.tryParse(text);
  },
};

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
