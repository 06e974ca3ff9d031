// @vitest-environment happy-dom
import { cleanup, render, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { cards, playOf } from '../../../../tests/support/deals';
import { Bid } from '../../../core/model/Bid';
import { BidReply } from '../../../core/model/BidReply';
import { Drop } from '../../../core/model/Drop';
import { Offer } from '../../../core/model/Offer';
import type { Round } from '../../../core/model/Round';
import type { BySide } from '../../../modules/game/BySide';
import * as RoundUtils from '../../../modules/game/utils/RoundUtils';
import { RoundLogModel } from '../../../modules/round/RoundLogModel';
import { RoundLogView } from './RoundLogView';

afterEach(cleanup);

/** Returns the text of each row, with "|" between the cells. Seat 0 is the user and the first hand. */
function readLog(round: Round, scoresBySide?: BySide<number>): string[] {
  const { roundLog } = new RoundLogModel({
    names: { South: 'Me', West: 'Anna', North: 'Boris', East: 'Clara' },
    userPlayer: 0,
    lastScoresBySide: {},
    isReplay: false,
    round,
    passRound: 1,
    passMultiplier: 1,
    suitOrder: 'ORDER_0123',
    cardSorting: 'ASCENDING',
    sideToPlayer: (side) => RoundUtils.toPlayer(side, 3, 0),
    playerToSide: (player) => RoundUtils.toSide(player, 3, 0),
  });
  render(<RoundLogView data={{ ...roundLog, scoresBySide }} />);
  return screen
    .getAllByRole('row')
    .map((row) => [...row.querySelectorAll('[role=cell]')].map(tell).join('|'));
}

const tell = (cell: Element) => cell.getAttribute('aria-label') ?? cell.textContent;

/** Seat 0 plays seven spades against a closed whist. Only one defender whists. */
const round = playOf('♠7AKQ ♣8 ♦AKQ ♥AK', '007', 0, '♠A ♠8 ♠9 ♣A').with({
  trade_highest: [Bid.create('007', 0), Bid.create('106', 1), Bid.create('pass', 2)],
  trade_reply: [BidReply.UNSET, BidReply.create('whist', 1), BidReply.create('pass', 2)],
  drop: Drop.create(cards('♣8 ♥7')),
});

test('lists the tricks of a deal in progress up to the last complete one', () => {
  const rows = readLog(round);
  expect(rows.slice(3)).toEqual([
    'Trade\nStart: ♠ 6\nAll pass: 1|♠ 7|Pass (♣ 6)|Pass',
    'Drop|♣8 ♥7 ||',
    'Order|♠ 7|Whist\nCLOSED|Pass',
    'Tricks',
    '-|1|0|0',
    '|♠A, First, Take|♠8|♠9',
  ]);
});

test('lists offers below the trick in which they were made, even if it has no card yet', () => {
  const offer = { turn: 1, contract: 8, displayContract: 9, target: 0, requiredAccept: [0, 1, 2] };
  const offers = [
    new Offer({ ...offer, owner: 0, acceptedBy: [1], rejectedBy: [2] }),
    new Offer({ ...offer, owner: 1, requiredAccept: [0, 1], acceptedBy: [0] }),
  ];
  const rows = readLog(round.with({ turns: cards('♠A').concat(cards('♠8'), cards('♠9')), offers }));
  expect(rows.slice(-3)).toEqual([
    '|♠A, First, Take|♠8|♠9',
    '|Me take 9|ACCEPT|REJECT',
    '|ACCEPT|ME takes 9|-',
  ]);
});

test('a deal that was given up shows the drop but no tricks, and marks no column', () => {
  const offers = [Offer.createGiveUp(0)];
  const rows = readLog(round.with({ turns: [], current_bid: Bid.UNSET, offers }));
  expect(rows.slice(-2)).toEqual(['Drop|♣8 ♥7 ||', 'Order|-3|-|-']);
  const order = screen.getAllByRole('row').at(-1)!.querySelectorAll<HTMLElement>('[role=cell]');
  const [, declarer, defender] = [...order].map(({ style }) => style.color);
  expect(declarer).toBe(defender);
});

test('screen readers read a loss with a minus sign, in place of the arrow', () => {
  readLog(round, { South: -40, West: 20, East: 20 });
  const players = screen.getAllByRole('columnheader').slice(1);
  expect(players.map(tell)).toEqual(['Me, -40', 'Anna, +20', 'Clara, +20']);
});
