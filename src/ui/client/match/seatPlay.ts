import type { Player } from '../../../core/model/Player';
import type { MatchValuesModel } from './MatchValuesModel';

/** The last bid, the reply and the cards from one seat in one deal, whether a player or a bot chose them. */
export interface SeatPlay {
  readonly deal: number;
  /** Whether the deal is over. */
  readonly isOver: boolean;
  readonly steps: readonly unknown[];
}

type Values = Pick<
  MatchValuesModel,
  | 'round_num'
  | 'isGameComplete'
  | 'trade'
  | 'trade_reply'
  | 'current_bid'
  | 'is_phase_open'
  | 'player0'
  | 'player1'
  | 'player2'
  | 'talon'
  | 'turns'
>;

export function readSeatPlay(values: Values, player: Player): SeatPlay {
  const { trade, trade_reply, current_bid, is_phase_open, talon, turns } = values;
  const isDeclarer = current_bid.owner === player;
  const dealt = [values.player0, values.player1, values.player2][player] ?? [];
  const hand = isDeclarer ? [...dealt, ...talon] : dealt;
  // In open whist, the partner plays the cards of a defender who has passed.
  const isIdle = is_phase_open === true && trade_reply[player]?.is_pass === true;
  return {
    deal: values.round_num,
    isOver: values.isGameComplete !== undefined,
    steps: [
      trade[player]?.serialize(),
      trade_reply[player]?.serialize(),
      isDeclarer && current_bid.serialize(),
      ...(isIdle ? [] : turns.filter((card) => hand.includes(card))),
    ].filter(Boolean),
  };
}

/**
 * Whether anything was played from a seat between two moments. If a new deal has begun, the end of the
 * previous deal counts, too.
 */
export function hasPlayed(before: SeatPlay, now: SeatPlay): boolean {
  if (before.deal === now.deal) return String(before.steps) !== String(now.steps);
  return !before.isOver || now.steps.length > 0;
}
