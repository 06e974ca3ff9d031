/*
 * Builds one fixed deal and varies only the contract and the cards on the table. For each
 * position, the list of playable cards and the check of a single card have to agree, because both
 * rest on the same rule about the suit owed.
 */
import { expect, test } from 'vitest';
import { Bid } from '../model/Bid';
import { BidReply } from '../model/BidReply';
import { Convention } from '../model/Convention';
import { Drop } from '../model/Drop';
import { RoundFields } from '../model/RoundFields';
import { RoundSnapshot } from '../model/RoundSnapshot';
import { listAvailableMoves, validateMove } from './moveRules';

// Seat 0 is the declarer and leads. If `turns` contains its first card, seat 1 has to act.
function position(contract: string, turns: number[]): RoundSnapshot {
  // With 'pass' all three seats pass, which leads to all-pass play. Otherwise seat 0 wins the
  // trade with '006', and `contract` is only the final bid.
  const bids = ['006', 'pass', 'pass'].map((text, seat) =>
    Bid.create(contract === 'pass' ? contract : text, seat),
  );
  return new RoundSnapshot(
    RoundFields.create({
      convention: Convention.createDefault('Sochi'),
      first_round: 0,
      player0: [0, 10, 20, 30, 31, 32, 33, 34, 35, 36],
      player1: [1, 2, 11, 12, 13, 14, 15, 16, 21, 22],
      player2: [3, 4, 5, 6, 7, 17, 23, 24, 25, 26],
      talon: [27, 37],
      trade: [bids[0], bids[1], bids[2]],
      trade_reply: [BidReply.UNSET, BidReply.create('whist', 1), BidReply.create('whist', 2)],
      is_phase_talon_show: true,
      drop: contract === 'pass' ? undefined : Drop.create([35, 36]),
      current_bid: Bid.create(contract, contract === 'pass' ? undefined : 0),
      is_phase_open: false,
      turns,
    }),
  );
}

// The tens digit of a card is its suit. After 30 is led, seat 1 has no card from 30 up, so under
// '206' it owes a trump, 21 or 22, while '406' has no trumps and frees the whole hand. In the
// all-pass row the talon card 27 sets the suit, not the led 0, so 1 is refused.
test.each<[string, string, number[], number[], number, string]>([
  [
    'follows the suit led',
    '206',
    [10],
    [11, 12, 13, 14, 15, 16],
    1,
    "'Not same suit and has move suit. Move card: ♠8, suit cards: [11,12,13,14,15,16]'",
  ],
  ['has to trump if it cannot follow', '206', [30], [21, 22], 1, "'Move suit must be trump'"],
  [
    'may play any card without trumps',
    '406',
    [30],
    [1, 2, 11, 12, 13, 14, 15, 16, 21, 22],
    30,
    "'Not allowing card that is already moved: ♥7'",
  ],
  [
    'follows the talon card in all-pass play',
    'pass',
    [0],
    [21, 22],
    1,
    "'All pass, 1-2 move, trump show - move suit must match current talon card if have cards of this suit'",
  ],
])('a seat %s', (_, contract, turns, moves, illegal, message) => {
  const round = position(contract, turns);
  expect(listAvailableMoves(round)).toEqual(moves);
  expect(moves.map((card) => validateMove(round, card))).toEqual(moves.map(() => undefined));
  expect(validateMove(round, illegal)).toMatchObject({ code: 500, message });
});

test('no card may be played before the play begins, nor in a placeholder', () => {
  const round = position('206', []);
  // Until open or closed whist is chosen, the phase stays short of play.
  const unanswered = round.with({ is_phase_open: undefined });
  expect(listAvailableMoves(unanswered)).toEqual([]);
  expect(validateMove(unanswered, 0)?.message).toBe("'Phase must be > TRADE_COMPLETE and < COMPLETE'");
  // The placeholder is tested through the list alone, because `validateMove` doesn't look at
  // `isDummy`.
  expect(listAvailableMoves(round.with({ isDummy: true }))).toEqual([]);
});
