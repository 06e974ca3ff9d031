import type { Bid } from '../model/Bid';
import type { BidReply } from '../model/BidReply';
import type { Card } from '../model/Card';
import type { HandState } from '../model/HandState';
import { Player, type Seats } from '../model/Player';
import type { Round } from '../model/Round';
import { RoundPhase } from '../model/RoundPhase';
import { isDummy } from './PlayerUtils';
import { isPlayerMadeOffer } from './StateOfferUtils';
import * as StateTradeUtils from './StateTradeUtils';

/** The cards dealt to a seat. */
export const getDeal = (round: Round, player: Player): readonly Card[] =>
  ofSeat([round.player0, round.player1, round.player2], player, 'getDeal');

export const getBid = (round: Round, player: Player): Bid => ofSeat(round.trade, player, 'getBid');

export const getPlayerHighestBid = (round: Round, player: Player): Bid =>
  ofSeat(round.trade_highest, player, 'getPlayerHighestBid');

export const getBidReply = (round: Round, player: Player): BidReply =>
  ofSeat(round.trade_reply, player, 'getBidReply');

export const getHand = (round: Round, player: Player): HandState => ofSeat(round.hands, player, 'getHand');

/** The cards that a seat holds. A card in the trick in progress still counts. */
export const getHandCards = (round: Round, player: Player): Card[] => [...getHand(round, player).hand];

function ofSeat<T>(values: Seats<T>, player: Player, operation: string): T {
  if (!Player.ALL.includes(player))
    logAndThrow(`\`who\` ${Player.toStr(player)} out of bounds in ${operation}`);
  return values[player];
}

/** Throws an error that also appears in the log, even if a caller catches it. */
export function logAndThrow(text: string): never {
  console.error(text);
  throw new Error(text);
}

/** Whether the deal is over and all hands are shown as they were dealt. */
const isEndShown = (round: Round): boolean =>
  round.phase === RoundPhase.COMPLETE && round.isCompleteConfirmed;

const isOutOfPlay = (round: Round, player: Player): boolean =>
  round.phase === RoundPhase.PASSOUT && isDummy(player, round);

/**
 * The cards to show in a hand that lies face up. Cards of the latest trick are left out, because they are
 * shown on the table.
 */
export function getDisplayHandCards(round: Round, player: Player): Card[] {
  if (isEndShown(round)) return getDeal(round, player).toSorted((a, b) => a - b);
  if (isOutOfPlay(round, player)) return [];
  const lastTrick = round.turn_history.at(-1)?.moves ?? [];
  return getHandCards(round, player).filter((card) => !lastTrick.some((move) => move.card === card));
}

/** How many cards to show face down in a hidden hand. */
export function getHandCardsLength(round: Round, player: Player): number {
  if (isEndShown(round)) return 10;
  if (isOutOfPlay(round, player)) return 0;
  const onTable = round.table_moves.some((move) => move.owner === player) ? 1 : 0;
  const holdsTalon =
    round.phase === RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED && hasTalon(round, player);
  return 10 - round.turn - onTable + (holdsTalon ? 2 : 0);
}

/** How many cards to show in the talon. */
export function getDisplayTalonCardsNum(round: Round): number {
  if (round.phase < RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED || isEndShown(round)) return 2;
  if (round.phase !== RoundPhase.PASSOUT || !round.convention.pass_show_talon) return 0;
  return Math.max(0, 2 - round.turn);
}

/**
 * Whether everybody may see a seat's cards: those of defenders in open whist, those of players who have made
 * an offer, and all of them at the end.
 */
export function isCardsOpen(round: Round, player: Player): boolean {
  if (isEndShown(round) || isPlayerMadeOffer(round, player)) return true;
  return round.is_cards_open && player !== round.player;
}

export const hasNonCurrentCardsOpen = (round: Round): boolean =>
  Player.ALL.some((player) => player !== round.current && isCardsOpen(round, player));

/** Whether a seat has won the bidding and therefore gets the talon. */
export function hasTalon(round: Round, player: Player): boolean {
  if (round.is_allpass || !StateTradeUtils.isTradeComplete(round)) return false;
  return StateTradeUtils.getHighestBid(round).owner === player;
}

/** Whether a seat may see the drop: the declarer or, once the declarer has made an offer, everybody. */
export const knowsDrop = (round: Round, player: Player): boolean =>
  isPlayerMadeOffer(round, round.player) || hasTalon(round, player);

/** Whether no player has to act: there is no deal, it is over, or all-pass play is about to begin. */
export const isNobodysTurn = (round: Round): boolean =>
  round.isDummy ||
  round.phase === RoundPhase.COMPLETE ||
  (round.phase === RoundPhase.TRADE_CYCLE_COMPLETE && StateTradeUtils.isTradeCompleteAllPass(round));

/**
 * The seat whose player decides for the seat to act. This is another seat if a defender also plays the
 * partner's open hand.
 */
export function getActor(round: Round): Player {
  const { current, phase, player: declarer } = round;
  if (current === declarer) return current;
  const partner = StateTradeUtils.defenders(round).find((player) => player !== current)!;
  const isPlayedByPartner =
    (phase === RoundPhase.MISERE && isDummy(current, round)) ||
    (phase === RoundPhase.WHIST_OPEN &&
      !getBidReply(round, current).is_whist &&
      getBidReply(round, partner).is_whist);
  return isPlayedByPartner ? partner : current;
}

/** Whether this seat has to confirm each trick. In open whist, a defender who passed needn't. */
export function requiresConfirm(round: Round, player: Player): boolean {
  if (player === Player.TALON) return false;
  if (round.phase !== RoundPhase.WHIST_OPEN) return true;
  return player === round.player || getBidReply(round, player).is_whist;
}

export const getRequiresConfirm = (round: Round): Player[] =>
  Player.ALL.filter((player) => requiresConfirm(round, player));
