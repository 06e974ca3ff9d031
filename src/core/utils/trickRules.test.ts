import { expect, test } from 'vitest';
import { Bid } from '../model/Bid';
import { Convention } from '../model/Convention';
import { getPreset } from '../model/convention/ConventionConfig';
import { Offer } from '../model/Offer';
import { RoundFields, type RoundInit } from '../model/RoundFields';
import { RoundSnapshot } from '../model/RoundSnapshot';

const PASSES = [0, 1, 2].map((owner) => Bid.createPass(owner)) as [Bid, Bid, Bid];

function position(turns: number[], contract: string, numPlayers = 3, init: Partial<RoundInit> = {}) {
  const fields = RoundFields.create({
    convention: new Convention({ ...getPreset('Sochi'), numPlayers }),
    first_round: 0,
    trade: PASSES,
    current_bid: Bid.create(contract),
    is_phase_open: false,
    talon: [22, 16],
    turns,
    ...init,
  });
  return new RoundSnapshot(fields);
}

test.each<[string, number[], string, number]>([
  ['a trump beats the led suit', [0, 31, 7], '306', 1],
  ['the highest trump wins', [0, 1, 30], '306', 2],
  ['without a trump the led suit wins', [0, 17, 1], '406', 2],
  ['the leader wins when nobody follows higher', [5, 17, 1], '406', 0],
])('%s', (_, turns, contract, taker) => {
  expect(position(turns, contract).turn_history[0].take).toBe(taker);
});

test.each<[string, number, number[], number]>([
  ['the highest of the suit of its card takes', 3, [7, 23, 26], 2],
  ['one card of the suit is enough', 3, [7, 20, 6], 1],
  ['four play: the talon takes with the highest card', 4, [7, 20, 21], 3],
  ['four play: a higher card takes from the talon', 4, [7, 20, 23], 2],
  ['two play: the second card is that of the other player', 2, [20, 21], 2],
  ['two play: the leader takes when both lack the suit', 2, [7, 17], 0],
])('all-pass with the talon shown, %s', (_, numPlayers, turns, taker) => {
  const round = position(turns, 'pass', numPlayers);
  expect([round.turn_history[0].take, round.turn_history[0].talonCard]).toEqual([taker, 22]);
  expect([round.tricks[taker], round.remainTricks, round.current]).toEqual([1, 9, 0]);
});

test('the first hand leads three tricks while the talon is shown, then the last taker does', () => {
  const round = position([20, 21, 23, 10, 11, 17, 0, 1, 2], 'pass');
  expect(round.turn_history.map(({ first, take }) => [first, take])).toEqual([
    [0, 2],
    [0, 2],
    [0, 2],
  ]);
  expect(round.current).toBe(2);
  expect(round.with({ isLastTurnRequiresConfirm: true }).current).toBe(0);
});

test.each([
  ['goes to the others by turns', 3, [4, 3, 3, 0]],
  ['goes to the other player when two play, not to the empty seat', 2, [4, 0, 6, 0]],
])('what an accepted offer leaves %s', (_, numPlayers, tricks) => {
  const offer = new Offer({ turn: 0, contract: 4, displayContract: 4, target: 0, owner: 0 });
  expect(position([], 'pass', numPlayers, { offers: [offer] }).tricks).toEqual(tricks);
});

test('a card that meets itself is an error', () => {
  expect(() => position([0, 0, 1], '006').phase).toThrow('comparing same cards: ♠7');
});
