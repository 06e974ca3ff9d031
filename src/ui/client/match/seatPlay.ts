import type { Player } from '../../../core/model/Player';
import type { MatchValuesModel } from './MatchValuesModel';

/** What has been done from a seat in a deal, by its user or for him. */
export interface SeatPlay {
  readonly deal: number;
  /** Nothing is left to be done. */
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
  // The cards of who has passed are his partner's to play, once they lie open.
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

/** Whether anything has been done from a seat between two looks at it. A deal that was not over has been played out. */
export function hasPlayed(before: SeatPlay, now: SeatPlay): boolean {
  if (before.deal === now.deal) return String(before.steps) !== String(now.steps);
  return !before.isOver || now.steps.length > 0;
}
