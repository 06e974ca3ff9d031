/*
 * Rates small hand-written positions and compares the result with a line of text that has one word
 * for each rated card. Each case is parsed from strings, completed with defaults and given to a
 * new solver. The words follow the insertion order of `cardPriority`, so the expected line also
 * fixes the order of that map. If the player can follow suit, only the cards of that suit have a
 * word: a hand of six cards may give just `30 - 50`.
 */
import { expect, test } from 'vitest';
import { cards } from '../../../../tests/support/deals';
import { Card } from '../../model/Card';
import type { AllPassPosition } from './AllPassHand';
import { AllPassSolver } from './AllPassSolver';
import type { CardPriority } from './CardPriority';

const toText = (priority: CardPriority) => {
  if (priority.type === 'Good') return priority.index;
  if (priority.type === 'Never') return 'never';
  // This text must match the reason of `NOT_BEST` in the solver exactly. Otherwise, cards that
  // merely lose to another card of their suit would show up as `bad`.
  return priority.why === 'not the best card in suit' ? '-' : 'bad';
};

/** Reads the cards that each seat has played in complete tricks, and those of the talon. */
const gone = (...seats: string[]) => seats.map(cards);
const deal = gone;

/** Each case has a hand, the table, and the ratings of the cards in hand that may be played. */
test.each<[string, string, string, string, Partial<AllPassPosition>]>([
  ['can duck with one card, but prefers to get rid of the highest', '♠8QA ♣789', '♠910', '30 - 50', {}],
  ['solves the problem of the suit with either card', '♠8A ♣789', '♠910', '90 90', {}],
  ['discards nothing from a harmless suit', '♣789 ♦79K ♥9', '♠9', 'bad bad bad - - 40 10', {}],
  ['discards a high singleton, then from the worst suit', '♣8JA ♦79K ♥K', '♠9', '- - 50 - - 40 60', {}],
  [
    'never leads a suit that nobody else has',
    '♠7A ♣7',
    '',
    'never never 10',
    { movedCards: gone('♠10J', '♠QK', '♠89', '') },
  ],
  [
    'does not lead a singleton that must take the trick',
    '♠9 ♣78',
    '',
    'bad - 40',
    { movedCards: gone('♠10J', '♠QK', '♠A ♥7', '') },
  ],
  [
    'leads the highest of several cards that cost the same',
    '♠10QK ♣9K',
    '',
    '- - 40 25 25',
    { movedCards: gone('♠7A', '♠8', '♠9', '') },
  ],
  ['does not lead a long suit that costs nothing yet', '♠7910JQ ♣8A', '', 'bad bad bad bad bad 25 25', {}],
  ['does not lead a high singleton if it has two good suits', '♠J ♣78K ♦79K', '', 'bad - - 30 - - 29', {}],
  [
    'does not lead a singleton if somebody has run out of the suit',
    '♠Q ♣8KA ♦8KA',
    '',
    'bad 25 20 20 25 20 20',
    { outSuit: [[], [0], []] },
  ],
  ['plays last as the second of two players', '♠JQ ♣78', '♠8', '- 100', { numPlayers: 2 }],
  [
    'uses the real hands if it may see them',
    '♠8QA ♣7',
    '',
    '20 25 - bad',
    { cheatDeal: deal('♠8QA ♣7', '♠79J ♥7', '♠10K ♥89', '♥AK') },
  ],
])('%s: %s on "%s"', (_, hand, table, verdicts, position) => {
  const tableCards = cards(table);
  // An empty table leaves `moveSuit` undefined, so the player leads. The case's own fields are
  // spread last so that they replace the defaults, as `numPlayers: 2` does.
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
