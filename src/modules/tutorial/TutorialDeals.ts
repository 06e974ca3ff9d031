import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';

const NONE_YET = ['', '', ''];

/**
 * The deal of the first lesson. The user's hand is worth six hearts, and seven with the talon. The texts of
 * the lesson rely on how NORMAL bots bid and play in this deal.
 */
export const roundFirst: RoundStateSerialized = {
  deal: [
    // ♠9 ♠K ♣7 ♣Q ♣K ♦A ♥J ♥Q ♥K ♥A
    [2, 6, 10, 15, 16, 27, 34, 35, 36, 37],
    // ♠A ♣9 ♣10 ♣J ♣A ♦8 ♦9 ♦Q ♦K ♥7
    [7, 12, 13, 14, 17, 21, 22, 25, 26, 30],
    // ♠7 ♠8 ♠J ♠Q ♣8 ♦7 ♦10 ♦J ♥9 ♥10
    [0, 1, 4, 5, 11, 20, 23, 24, 32, 33],
    // ♠10 ♥8
    [3, 31],
  ],
  start_bid: '006',
  first_round: 0,
  trade: NONE_YET,
  trade_highest: NONE_YET,
  trade_reply: NONE_YET,
  turns: [],
  is_phase_open: null,
  is_phase_talon_show: null,
  current_bid: null,
  drop: null,
  player: null,
};
