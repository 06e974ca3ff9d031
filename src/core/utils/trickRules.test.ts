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
  ['a trump beats the suit led', [0, 31, 7], '306', 1],
  ['the highest trump wins', [0, 1, 30], '306', 2],
  ['without a trump the suit led wins', [0, 17, 1], '406', 2],
  ['the leader wins if nobody follows with a higher card', [5, 17, 1], '406', 0],
])('%s', (_, turns, contract, taker) => {
  expect(position(turns, contract).turn_history[0].take).toBe(taker);
});

test.each<[string, number, number[], number]>([
  ['the highest card of its suit takes the trick', 3, [7, 23, 26], 2],
  ['a low card takes it if nobody else has the suit', 3, [7, 20, 6], 1],
  ['with four players, the talon card can take the trick', 4, [7, 20, 21], 3],
  ['with four players, a higher card beats the talon card', 4, [7, 20, 23], 2],
  ['with two players, the second card is that of the other player', 2, [20, 21], 2],
  ['with two players, the leader takes the trick if nobody has the suit', 2, [7, 17], 0],
])('in all-pass play with the talon turned up, %s', (_, numPlayers, turns, taker) => {
  const round = position(turns, 'pass', numPlayers);
  expect([round.turn_history[0].take, round.turn_history[0].talonCard]).toEqual([taker, 22]);
  expect([round.tricks[taker], round.remainTricks, round.current]).toEqual([1, 9, 0]);
});

test('if the talon is turned up, the first hand leads three times, and then whoever took the last trick', () => {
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
  ['is shared by the others', 3, [4, 3, 3, 0]],
  ['goes to the other player in a game for two, not to the dummy', 2, [4, 0, 6, 0]],
])('the rest of the tricks after an accepted offer %s', (_, numPlayers, tricks) => {
  const offer = new Offer({ turn: 0, contract: 4, displayContract: 4, target: 0, owner: 0 });
  expect(position([], 'pass', numPlayers, { offers: [offer] }).tricks).toEqual(tricks);
});

test('the same card twice in a trick is an error', () => {
  expect(() => position([0, 0, 1], '006').phase).toThrow('comparing same cards: ♠7');
});
