import {
  type OnlineGameData,
  type OnlineGameStatsData,
  type OnlineRoundData,
  TextsByPlayer,
} from '../../../common/data/OnlineStatsData';
import { int, list } from '../../../common/json/kinds';
import { Bid } from '../../../core/model/Bid';
import { BidReply } from '../../../core/model/BidReply';
import { Convention } from '../../../core/model/Convention';
import { ConventionName } from '../../../core/model/ConventionName';
import { Player } from '../../../core/model/Player';
import { serializeConvention } from '../../../core/utils/ConventionUtils';
import * as StateTradeUtils from '../../../core/utils/StateTradeUtils';
import * as GameSpecialsTools from '../../../modules/game/GameSpecialsTools';
import { Side } from '../../../modules/game/Side';
import * as RoundUtils from '../../../modules/game/utils/RoundUtils';
import type { GameStats, RoundStats, RoundStatsType } from '../../../modules/persistence/data/GameStats';

/** A deal of an online game. Its lists have an entry for each seat. */
interface OnlineRound {
  readonly num: number;
  readonly current_bid: string;
  readonly trade_highest: readonly (string | null)[];
  readonly trade_reply: readonly (string | null)[];
  readonly tricks: readonly number[];
  readonly scores: readonly number[];
}

const Numbers = list(int);

/** Converts a user's online games to the form of the offline ones. Skips games that can't be read. */
export const toGamesStats = (userId: number, games: readonly OnlineGameStatsData[]): readonly GameStats[] =>
  games.flatMap((game) => {
    try {
      return [toGameStats(userId, game)];
    } catch (error) {
      console.warn(`WARN: game ${game.game.id} cannot be read`, error);
      return [];
    }
  });

function toGameStats(userId: number, { game, rounds }: OnlineGameStatsData): GameStats {
  const { numPlayers } = game;
  const name = ConventionName.ALL.find((known) => known === game.convention);
  if (!name) throw new Error(`unknown convention ${game.convention}`);
  const userSide = Side.ofTable(numPlayers).findLast((side) => userOf(game, side) === userId);
  return {
    id: String(game.id),
    convention: { ...serializeConvention(Convention.createDefault(name)), numPlayers },
    isComplete: game.complete,
    ratingBySide: new Map([['South', 0]]),
    gameSpecials: GameSpecialsTools.parse(game.game_specials),
    numRealPlayers: Side.ALL.filter((side) => userOf(game, side) > 0).length,
    rounds: userSide ? rounds.map((round) => toRoundStats(numPlayers, userSide, readRound(round))) : [],
  };
}

const userOf = ({ south, west, north, east }: OnlineGameData, side: Side): number =>
  ({ South: south, West: west, North: north, East: east })[side];

const readRound = (round: OnlineRoundData): OnlineRound => ({
  num: round.num,
  current_bid: round.current_bid,
  trade_highest: TextsByPlayer.parse(round.trade_highest),
  trade_reply: TextsByPlayer.parse(round.trade_reply),
  tricks: Numbers.parse(round.tricks),
  scores: Numbers.parse(round.scores),
});

function toRoundStats(numPlayers: number, userSide: Side, round: OnlineRound): RoundStats {
  const player = RoundUtils.toPlayer(userSide, numPlayers, round.num);
  return {
    num: round.num,
    type: getRoundType(round, player),
    user_take: round.tricks[player] ?? 0,
    user_score: round.scores[player] ?? 0,
    user_skip: false,
    hint_used: [],
    current_bid: round.current_bid,
    trade_highest: round.trade_highest[player] ?? undefined,
  };
}

/** Finds what the user did in a deal and, if they whisted, how it ended. */
function getRoundType(round: OnlineRound, player: Player): RoundStatsType {
  if (player === Player.TALON) return { type: 'TALON' };
  const declarer = getRoundPlayer(round);
  const contract = Bid.create(round.current_bid, declarer);
  if (contract.is_pass) return { type: 'ALL_PASS' };
  if (declarer === player) return { type: 'PLAYER' };
  if (!BidReply.create(round.trade_reply[player], player).is_whist) return { type: 'PASS' };

  const tricks = round.tricks[declarer] ?? 0;
  if (contract.is_misere) return { type: 'WHIST', o: tricks === 0 ? 'EVEN_GAME' : 'WIN_REMISE' };
  if (tricks === contract.bc) return { type: 'WHIST', o: 'EVEN_GAME' };
  return { type: 'WHIST', o: tricks > contract.bc ? 'LOST_HEAP' : 'WIN_REMISE' };
}

/** Finds the declarer's seat: the one with the highest bid. */
function getRoundPlayer({ trade_highest }: OnlineRound): Player {
  const bids = [0, 1, 2].map((player) => Bid.create(trade_highest[player], player));
  return StateTradeUtils.getHighestBidInArray(bids).owner ?? Player.TALON;
}
