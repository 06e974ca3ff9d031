import { expect, test } from 'vitest';
import { Bid } from '../../core/model/Bid';
import { IllegalMove } from '../../modules/round/IllegalMove';
import { CardTooFar } from '../round/display/CardTooFar';
import type { TutorialBlock } from './TutorialBlock';
import { TutorialRoundHandler } from './TutorialRoundHandler';

const SIX_SPADES: TutorialBlock = { type: 'BID', bid: Bid.create('006') };
const DROP: TutorialBlock = { type: 'DROP', cards: [3, 2] };
const ACE: TutorialBlock = { type: 'CARD', card: 37 };
const NONE: TutorialBlock = { type: 'UNBLOCKED' };

type Act = (handler: TutorialRoundHandler) => unknown;

test.each<[string, TutorialBlock, Act, RegExp | undefined]>([
  ['the requested bid', SIX_SPADES, (table) => table.validateUserBid(Bid.create('006', 0)), undefined],
  ['another bid', SIX_SPADES, (table) => table.validateUserBid(Bid.create('306', 0)), /select ♠ 6 now/],
  ['a pass', SIX_SPADES, (table) => table.validateUserBidPass(), /select ♠ 6 now/],
  ['a pass when no bid is requested', NONE, (table) => table.validateUserBidPass(), undefined],
  ['the first card of the requested drop', DROP, (table) => table.validateDrop([2]), undefined],
  ['a wrong card in the drop', DROP, (table) => table.validateDrop([2, 31]), /♠10 and ♠9\n/],
  [
    'a card other than the requested one',
    ACE,
    (table) => table.onCardFailure(new IllegalMove(36, [37])),
    /with ♥A now/,
  ],
  [
    'a card that the rules forbid',
    NONE,
    (table) => table.onCardFailure(new IllegalMove(36, [2, 6])),
    /: ♠9,K$/,
  ],
  ['a card released too far from the table', ACE, (table) => table.onCardFailure(new CardTooFar()), /closer/],
])('the warning, if any, after %s', async (_, block, act, expected) => {
  const told: string[] = [];
  const handler = new TutorialRoundHandler({
    tutorialWarning: (text) => void told.push(text),
    clearDropCards: () => {},
  });
  handler.setTutorialBlock(block);
  await act(handler);
  expect(told).toEqual(expected ? [expect.stringMatching(expected)] : []);
});
