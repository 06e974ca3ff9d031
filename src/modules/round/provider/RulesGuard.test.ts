import { expect, test } from 'vitest';
import { dealOf, replyOf } from '../../../../tests/support/deals';
import { Bid } from '../../../core/model/Bid';
import { Convention } from '../../../core/model/Convention';
import { RulesGuard } from './RulesGuard';

const HAND = '♠AKQ7 ♣AK ♦78 ♥78';
const convention = (options: object) => new Convention({ ...Convention.createDefault('Sochi'), ...options });

test.each([
  ['a misère is whisted', 'misere', {}, {}, 'whist'],
  ['a ten is checked', '110', {}, { check_10: true }, 'whist'],
  ['or not', '110', {}, { check_10: false }, undefined],
  ['six spades are whisted', '006', {}, { stalingrad: 'STALINGRAD_6' }, 'whist'],
  ['but not of two players', '006', {}, { stalingrad: 'STALINGRAD_6', numPlayers: 2 }, undefined],
  ['a whist ends the half-whist', '106', { own: 'halfwhist', other: 'whist' }, {}, 'pass'],
  ['all else is free', '106', {}, {}, undefined],
] as const)('reply: %s', (_, contract, replies, options, reply) => {
  const state = replyOf(HAND, contract, 1, replies, { convention: convention(options) });
  expect(new RulesGuard({ state }).forceBidReply?.value()).toBe(reply);
});

test.each([
  ['both whisted', 'whist', {}, false],
  ['one whisted', 'pass', {}, undefined],
  ['two players', 'pass', { numPlayers: 2 }, true],
] as const)('open or closed: %s', (_, other, options, isOpen) => {
  const state = replyOf(HAND, '106', 2, { own: 'whist', other }, { convention: convention(options) });
  expect(new RulesGuard({ state }).forcePhaseOpen).toBe(isOpen);
});

test('an outbid misère passes, a standing one is played', () => {
  const bids = (second: Bid) => {
    const trade = [Bid.createMisere(0), second, Bid.createPass(2)] as const;
    return dealOf(HAND, { trade, trade_highest: trade, is_phase_talon_show: true });
  };
  expect(new RulesGuard({ state: bids(new Bid({ bc: 9, bs: 0, owner: 1 })) }).forceBid?.is_pass).toBe(true);
  expect(new RulesGuard({ state: bids(Bid.createPass(1)) }).forceBidFinal?.is_misere).toBe(true);
});
