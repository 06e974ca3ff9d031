/*
 * Checks `solveText` against a second solver that is slow but simple. `tryAll` and `countTricks`
 * call each other until the hands are empty, `dealRandom` supplies small positions, and `write`
 * turns them into the 56 digits that `solveText` reads. Further tests pin down which card is
 * preferred, the answer without cards and the messages for malformed texts. Here a card is 10 ×
 * suit + rank, with ranks 0 to 7, so 37 is the highest card of suit 3.
 */
import { expect, test } from 'vitest';
import { solveText } from './Solver';

interface Deal {
  hands: number[][];
  table: number[];
  trump: number;
  leader: number;
  player: number;
  avoids: boolean;
}

const suit = (card: number) => Math.floor(card / 10);
/**
 * `y` must be the later card, because a card of another suit only wins as a trump. With trump 4 no
 * suit matches, so only the suit led counts.
 */
const beats = (y: number, x: number, trump: number) => (suit(y) === suit(x) ? y > x : suit(y) === trump);

function seats({ hands, leader }: Deal): number[] {
  return [leader, (leader + 1) % 3, (leader + 2) % 3].filter((seat) => hands[seat]!.length > 0);
}

function legalCards(deal: Deal, seat: number): number[] {
  const hand = deal.hands[seat]!;
  if (deal.table.length === 0) return hand;
  for (const wanted of [suit(deal.table[0]!), deal.trump]) {
    const cards = hand.filter((card) => suit(card) === wanted);
    if (cards.length > 0) return cards;
  }
  return hand;
}

/**
 * Lets the seat to act play each legal card, and then tries every way to play on, without any shortcuts.
 * Returns the player's tricks after each card.
 */
function tryAll(deal: Deal): Map<number, number> {
  const order = seats(deal);
  const seat = order[deal.table.length]!;
  const values = new Map<number, number>();
  for (const card of legalCards(deal, seat)) {
    const table = [...deal.table, card];
    if (table.length < order.length) {
      values.set(card, countTricks({ ...deal, table }));
      continue;
    }
    const best = table.reduce((x, y) => (beats(y, x, deal.trump) ? y : x));
    const leader = order[table.indexOf(best)]!;
    // Cards on the table stay in the hands until the trick is complete. Otherwise `seats` would
    // drop a seat that has just played its last card, and the places in `order` would no longer
    // match those in the table.
    const hands = deal.hands.map((hand) => hand.filter((held) => !table.includes(held)));
    const rest = countTricks({ ...deal, hands, leader, table: [] });
    values.set(card, rest + (leader === deal.player ? 1 : 0));
  }
  return values;
}

function countTricks(deal: Deal): number {
  const order = seats(deal);
  if (order.length === 0) return 0;
  const values = [...tryAll(deal).values()];
  // The player aims for the maximum and the other two for the minimum. On a misère it is the other
  // way round.
  const takes = (order[deal.table.length] === deal.player) !== deal.avoids;
  return takes ? Math.max(...values) : Math.min(...values);
}

function write({ hands, table, trump, leader, player, avoids }: Deal): string {
  let text = '';
  for (let slot = 0; slot < 52; slot++) {
    // Each suit has 13 digits, from the highest card down, of which only the first 8 stand for
    // cards. Slot 2 is card 5, and slot 39 is card 37.
    const card = 10 * Math.floor(slot / 13) + 7 - (slot % 13);
    const seat = slot % 13 < 8 ? hands.findIndex((hand) => hand.includes(card)) : -1;
    text += seat < 0 ? 0 : seat + 1 + (table.includes(card) ? 4 : 0);
  }
  return `${text}${trump}${leader + 1}${player + 1}${avoids ? 1 : 0}`;
}

const toCard = (long: number) => 10 * Math.floor(long / 13) + 7 - (long % 13);

/** A random number generator with a fixed seed, so that a failure can be repeated. */
function makeChance(seed: number): (below: number) => number {
  let state = seed;
  return (below) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

function dealRandom(chance: (below: number) => number): Deal {
  const deck = Array.from({ length: 32 }, (_, i) => 10 * (i >> 3) + (i & 7));
  // The solver's shortcuts need hands with several cards of a suit, so some deals have fewer suits.
  const suits = 1 + chance(4);
  const pack = deck.filter((card) => suit(card) < suits);
  // One suit has just 8 cards, so three hands can get at most 2 each. With two suits, 3 × 4 = 12
  // of 16 cards are enough.
  const size = 1 + chance(suits === 1 ? 2 : 4);
  const empty = chance(6) === 0 ? chance(3) : -1;
  const hands = [0, 1, 2].map((seat) =>
    Array.from({ length: seat === empty ? 0 : size }, () => pack.splice(chance(pack.length), 1)[0]!),
  );
  const deal: Deal = {
    hands,
    table: [],
    trump: chance(5),
    leader: chance(3),
    player: chance(3),
    avoids: chance(2) === 1,
  };
  // Fewer cards are laid than there are seats with cards, so somebody is still to act.
  for (let laid = chance(seats(deal).length); laid > 0; laid--) {
    const cards = legalCards(deal, seats(deal)[deal.table.length]!);
    deal.table = [...deal.table, cards[chance(cards.length)]!];
  }
  return deal;
}

test('finds the same as trying every line of play in small positions', () => {
  const chance = makeChance(7);
  for (let i = 0; i < 4000; i++) {
    const deal = dealRandom(chance);
    const text = write(deal);
    const reply = JSON.parse(solveText(text));
    const value = countTricks(deal);
    expect(reply, text).toMatchObject({ arg: text, m_playerTricks: value });
    // Several cards can be equally good, so the reply needn't name a particular one. Its card just
    // has to reach the best value.
    expect(tryAll(deal).get(toCard(reply.m_best)), `card of ${text}`).toBe(value);
  }
});

// Each row gives a name, the fields that differ from the defaults below and the expected card. In
// the first row, 7, 36 and 37 take a trick each in whatever order, so only the solver's preference
// decides.
test.each<[string, Partial<Deal>, number]>([
  [
    'a declarer draws trumps from the top',
    {
      hands: [
        [7, 36, 37],
        [0, 1, 30],
        [2, 3, 31],
      ],
    },
    37,
  ],
  [
    'the last seat takes the trick if it can',
    {
      hands: [
        [6, 2],
        [0, 11],
        [7, 1],
      ],
      table: [6, 0],
    },
    7,
  ],
  [
    'the last seat leaves the trick to its partner',
    {
      hands: [
        [4, 2],
        [5, 11],
        [7, 1],
      ],
      table: [4, 5],
    },
    1,
  ],
  [
    'a misère player stays below with the highest card',
    {
      hands: [
        [0, 2, 4],
        [1, 10, 11],
        [5, 12, 13],
      ],
      table: [5],
      leader: 2,
      trump: 4,
      avoids: true,
    },
    4,
  ],
])('among equally good cards, %s', (_, deal, card) => {
  const text = write({ hands: [], table: [], trump: 3, leader: 0, player: 0, avoids: false, ...deal });
  expect(toCard(JSON.parse(solveText(text)).m_best)).toBe(card);
});

test('a position without cards has an answer', () => {
  expect(JSON.parse(solveText(`${'0'.repeat(52)}4120`))).toMatchObject({ m_best: -1, m_playerTricks: 0 });
});

const full = write({
  hands: [
    [0, 1],
    [2, 3],
    [4, 5],
  ],
  table: [],
  trump: 4,
  leader: 0,
  player: 0,
  avoids: false,
});
/**
 * `place` counts from 1, as the messages do. One digit is replaced, so the length stays 56.
 */
const change = (place: number, digit: string) => full.slice(0, place - 1) + digit + full.slice(place);

// In `full`, digit 3 is card 5, held by seat 2. As 4 it would lie on the table without a holder,
// and as 7 seat 2 would have begun a trick that seat 0 leads.
test.each([
  ['a text that is too short', full.slice(1), 'has 56 digits, not 55'],
  ['a letter', change(3, 'x'), 'only consist of digits'],
  ['a card on the table that nobody held', change(3, '4'), 'Digit 3 cannot be 4'],
  ['a card below the seven', change(9, '1'), 'Digit 9 cannot be 1'],
  ['an unknown trump suit', change(53, '5'), 'Digit 53 must be 0 to 4'],
  ['an unknown leader', change(54, '0'), 'Digit 54 must be 1 to 3'],
  ['an unknown player', change(55, '4'), 'Digit 55 must be 1 to 3'],
  ['an unknown last digit', change(56, '2'), 'Digit 56 must be 0 to 1'],
  ['a hand that is too large', `${'1111111100000'.repeat(4)}4110`, 'at most 10 cards, not 32'],
  ['hands of different sizes', change(1, '1'), 'must be equal or 0'],
  ['a trick that somebody else began', change(3, '7'), 'must begin with that of the leader'],
])('refuses %s', (_, text, message) => {
  expect(() => solveText(text)).toThrow(message);
});
