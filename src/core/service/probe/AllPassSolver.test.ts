import { expect, test } from 'vitest';
import { cards } from '../../../../tests/support/deals';
import { Card } from '../../model/Card';
import type { AllPassPosition } from './AllPassHand';
import { AllPassSolver } from './AllPassSolver';
import type { CardPriority } from './CardPriority';

const toText = (priority: CardPriority) => {
  if (priority.type === 'Good') return priority.index;
  if (priority.type === 'Never') return 'never';
  return priority.why === 'not the best card in suit' ? '-' : 'bad';
};

/** Reads the cards that each seat has played in complete tricks, and those of the talon. */
const gone = (...seats: string[]) => seats.map(cards);
const deal = gone;

/** Each case has a hand, the table, and the ratings of the cards in hand that may be played. */
test.each<[string, string, string, string, Partial<AllPassPosition>]>([
  ['one card ducks, but the highest has to go some day', '♠8QA ♣789', '♠910', '30 - 50', {}],
  ['either card settles the suit', '♠8A ♣789', '♠910', '90 90', {}],
  ['a harmless suit is kept', '♣789 ♦79K ♥9', '♠9', 'bad bad bad - - 40 10', {}],
  ['the worst suit goes first', '♣8JA ♦79K ♥K', '♠9', '- - 50 - - 40 60', {}],
  ['nobody else has spades', '♠7A ♣7', '', 'never never 10', { movedCards: gone('♠10J', '♠QK', '♠89', '') }],
  [
    'a single card that must take',
    '♠9 ♣78',
    '',
    'bad - 40',
    { movedCards: gone('♠10J', '♠QK', '♠A ♥7', '') },
  ],
  [
    'of cards that cost the same the highest',
    '♠10QK ♣9K',
    '',
    '- - 40 25 25',
    { movedCards: gone('♠7A', '♠8', '♠9', '') },
  ],
  ['a long suit can wait', '♠7910JQ ♣8A', '', 'bad bad bad bad bad 25 25', {}],
  ['two good suits are enough', '♠J ♣78K ♦79K', '', 'bad - - 30 - - 29', {}],
  ['somebody has no spades', '♠Q ♣8KA ♦8KA', '', 'bad 25 20 20 25 20 20', { outSuit: [[], [0], []] }],
  ['two players: the second plays last', '♠JQ ♣78', '♠8', '- 100', { numPlayers: 2 }],
  [
    'who sees the deal knows which suit costs what',
    '♠8QA ♣7',
    '',
    '20 25 - bad',
    { cheatDeal: deal('♠8QA ♣7', '♠79J ♥7', '♠10K ♥89', '♥AK') },
  ],
])('%s: %s on "%s"', (_, hand, table, verdicts, position) => {
  const tableCards = cards(table);
  const solver = new AllPassSolver({
    cards: cards(hand),
    outSuit: [[], [], []],
    movedCards: [[], [], [], []],
    tableCards,
    moveSuit: tableCards.length > 0 ? Card.suit(tableCards[0]) : undefined,
    numPlayers: 3,
    ...position,
  });
  expect([...solver.cardPriority.values()].map(toText).join(' ')).toBe(verdicts);
});
