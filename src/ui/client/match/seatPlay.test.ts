import { expect, test } from 'vitest';
import { Bid } from '../../../core/model/Bid';
import { BidReply } from '../../../core/model/BidReply';
import { hasPlayed, readSeatPlay } from './seatPlay';

type Values = Parameters<typeof readSeatPlay>[0];

const SEVEN = Bid.create('007', 0);
const bids = (...texts: string[]) => [0, 1, 2].map((seat) => Bid.create(texts[seat], seat)) as never;
const replies = (...texts: string[]) => [0, 1, 2].map((seat) => BidReply.create(texts[seat], seat)) as never;

/** A deal after its first trick. */
const SEEN: Values = {
  round_num: 4,
  isGameComplete: undefined,
  trade: bids('007', 'pass', 'pass'),
  trade_reply: replies('', 'whist', 'pass'),
  current_bid: SEVEN,
  is_phase_open: true,
  player0: [0, 1],
  player1: [10, 11],
  player2: [20, 21],
  talon: [30, 31],
  turns: [0, 10, 20],
};

test.each<[string, number, Partial<Values>, Partial<Values>, boolean]>([
  ['nothing has happened', 1, {}, {}, false],
  ['only the others have played', 1, {}, { turns: [0, 10, 20, 1, 21] }, false],
  ['a card from this seat has been played', 1, {}, { turns: [0, 10, 20, 1, 11] }, true],
  ['the declarer has played a card from the talon', 0, {}, { turns: [0, 10, 20, 30] }, true],
  ['the partner has played a card of a defender who passed', 2, {}, { turns: [0, 10, 20, 1, 11, 21] }, false],
  ['a bid has been made', 1, { trade: bids('007') }, {}, true],
  ['the deal has been played out, and the next begun', 1, {}, { round_num: 5, trade: bids() }, true],
  [
    'the next deal has begun',
    1,
    { isGameComplete: false },
    { round_num: 5, trade: bids(), trade_reply: replies(), turns: [] },
    false,
  ],
  ['a bid has been made in the next deal', 1, { isGameComplete: false }, { round_num: 5 }, true],
])('whether somebody has played from a seat: %s', (_, seat, before, now, expected) => {
  const read = (changes: Partial<Values>) => readSeatPlay({ ...SEEN, ...changes }, seat);
  expect(hasPlayed(read(before), read(now))).toBe(expected);
});
