/*
 * Checks which cards a seat holds, and which it can't hold, as a deal goes on. The helpers build a
 * round from one fixed deal and a flat list of played cards, and the hands are then read from that
 * round. Contract play and all-pass play are covered separately because they treat the talon
 * differently.
 */
import { expect, test, vi } from 'vitest';
import { getCardsOut } from '../utils/HandUtils';
import { Bid } from './Bid';
import { BidReply } from './BidReply';
import { Convention } from './Convention';
import { Drop } from './Drop';
import { RoundFields, type RoundInit } from './RoundFields';
import { RoundSnapshot } from './RoundSnapshot';

/**
 * The four lists make up the whole deck of 32. Seat 0 has all of suit 0, so the other two seats
 * can't follow when it leads that suit.
 */
const deal = {
  player0: [0, 1, 2, 3, 4, 5, 6, 7, 10, 11],
  player1: [12, 13, 14, 15, 16, 17, 20, 21, 22, 23],
  player2: [24, 25, 26, 30, 31, 32, 33, 34, 35, 36],
  talon: [27, 37],
};

const position = (init: Partial<RoundInit>) =>
  new RoundSnapshot(
    RoundFields.create({ convention: Convention.createDefault('Sochi'), first_round: 0, ...deal, ...init }),
  );

/**
 * Seat 0 is the declarer and has dropped 10 and 11, so these two must not appear in `turns`. Three
 * cards in a row make a trick.
 */
const whist = (turns: number[], init: Partial<RoundInit> = {}) =>
  position({
    trade: [Bid.create('006', 0), Bid.createPass(1), Bid.createPass(2)],
    current_bid: Bid.create('406', 0),
    trade_reply: [BidReply.UNSET, BidReply.create('whist', 1), BidReply.create('whist', 2)],
    is_phase_talon_show: true,
    is_phase_open: false,
    drop: Drop.create([10, 11]),
    turns,
    ...init,
  });

const allPass = (turns: number[], init: Partial<RoundInit> = {}) =>
  position({
    trade: [Bid.createPass(0), Bid.createPass(1), Bid.createPass(2)],
    current_bid: Bid.createPass(),
    is_phase_open: false,
    turns,
    ...init,
  });

test('the declarer holds the talon without the drop, and nobody else can hold it', () => {
  const [hand0, hand1] = whist([]).hands;
  // Ten cards dealt plus two from the talon, less the drop of 10 and 11, leaves ten.
  expect(hand0.hand).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 27, 37]);
  expect([hand0.isCardOut(27), hand1.isCardOut(27)]).toEqual([false, true]);
  // Without a declarer the talon belongs to nobody, so it is out even for seat 0.
  expect(position({}).hands[0].cards_out).toEqual([27, 37]);
});

test('a card leaves the hand when its trick is complete', () => {
  const open = whist([0, 12]);
  // The trick has only two cards, so card 0 is still on the table and counts as held.
  expect([open.hands[0].hand.length, open.hands[0].isCardOut(0)]).toEqual([10, false]);
  const complete = whist([0, 12, 24]);
  expect([complete.hands[0].hand.length, complete.hands[2].isCardOut(0)]).toEqual([9, true]);
});

test('a seat that does not follow a suit has no cards of it', () => {
  const [hand0, hand1, hand2] = whist([0, 12]).hands;
  expect([hand0, hand1, hand2].map((hand) => hand.isSuitOut(0))).toEqual([false, true, false]);
  // Suit 0 is out because seat 1 played 12 on it, and 27 and 37 because they are the talon. The 12
  // itself is missing, as its trick is still open.
  expect(getCardsOut(hand1)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 27, 37]);
});

test('in all-pass play the first tricks follow the talon, and nobody can hold the card turned up', () => {
  const round = allPass([0]);
  // Only 27 has been turned up so far. The 37 must not count as out yet, or a bot would know a
  // hidden card.
  expect([round.hands[2].isCardOut(27), round.hands[2].isCardOut(37)]).toEqual([true, false]);
  const [hand0] = allPass([0, 20, 24]).hands;
  // The suit wanted is that of the talon card 27, not that of the first card played. By playing 0,
  // seat 0 shows that it has nothing in suit 2.
  expect([hand0.isSuitOut(2), hand0.isSuitOut(0)]).toEqual([true, false]);
});

test('the dummy holds no cards in all-pass play', () => {
  const convention = new Convention({ ...Convention.createDefault('Sochi'), numPlayers: 2 });
  // The dummy is seat 1 here and seat 2 with `roundNum` 1. In contract play it keeps its ten
  // cards.
  expect(allPass([], { convention }).hands.map(({ hand }) => hand.length)).toEqual([10, 0, 10]);
  expect(allPass([], { convention, roundNum: 1 }).hands.map(({ hand }) => hand.length)).toEqual([10, 10, 0]);
  expect(whist([], { convention }).hands[1].hand.length).toBe(10);
});

// In the last row seat 1 plays 12 on the led 27, which rules out suit 2 for it. Its 20 in the next
// trick contradicts that, although the card was dealt to it.
test.each([
  ['a card of another player', [12], 'Illegal move by player ♣9 by 0 at turn 0: check at player deal: [0,1,'],
  [
    'a card of the talon as a defender',
    [0, 27],
    'Illegal move by defender ♦A(27) by 1 at turn 0: check at player deal: [12,',
  ],
  ['a card twice', [0, 12, 24, 0], 'Illegal move ♠7 by 0 at turn 1: card already out'],
  ['a suit that it was out of', [27, 12, 24, 0, 20], 'Illegal move ♦7 by 1 at turn 1'],
])('a history in which a seat plays %s is an error', (_, turns, message) => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const round = whist(turns);
  // A hand is worked out when it is first read, so the error comes from here and not from creating
  // the round.
  expect(() => round.hands.map(({ hand }) => hand)).toThrow(message);
  expect(log).toHaveBeenCalledOnce();
  log.mockRestore();
});
