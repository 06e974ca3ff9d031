/*
 * Checks which answers `RulesGuard` forces on the seat to act: the reply to a contract, open or
 * closed whist, and the bids around a misère. Each case builds a deal, hands it to a new guard and
 * reads one getter. An expected `undefined` means that the player keeps the choice.
 */
import { expect, test } from 'vitest';
import { dealOf, replyOf } from '../../../../tests/support/deals';
import { Bid } from '../../../core/model/Bid';
import { Convention } from '../../../core/model/Convention';
import { RulesGuard } from './RulesGuard';

const HAND = '♠AKQ7 ♣AK ♦78 ♥78';
/**
 * The overrides are spread last, so they win over the defaults.
 */
const convention = (options: object) => new Convention({ ...Convention.createDefault('Sochi'), ...options });

test.each([
  ['a misère has to be whisted', 'misere', {}, {}, 'whist'],
  ['a contract of ten has to be whisted if the convention says so', '110', {}, { check_10: true }, 'whist'],
  ['otherwise a contract of ten leaves the choice', '110', {}, { check_10: false }, undefined],
  ['forced whist applies to six spades', '006', {}, { stalingrad: 'STALINGRAD_6' }, 'whist'],
  [
    'forced whist does not apply to two players',
    '006',
    {},
    { stalingrad: 'STALINGRAD_6', numPlayers: 2 },
    undefined,
  ],
  [
    'a half-whist becomes a pass when the other defender whists',
    '106',
    { own: 'halfwhist', other: 'whist' },
    {},
    'pass',
  ],
  ['any other contract leaves the choice', '106', {}, {}, undefined],
] as const)('reply to a contract: %s', (_, contract, replies, options, reply) => {
  // `forceBidReply` is also `undefined` outside the reply phase, so only the cases that expect a
  // reply prove that the phase is right.
  const state = replyOf(HAND, contract, 1, replies, { convention: convention(options) });
  expect(new RulesGuard({ state }).forceBidReply?.value()).toBe(reply);
});

// `false` is a forced closed whist and must not be confused with `undefined`.
test.each([
  ['closed if both whisted', 'whist', {}, false],
  ['a choice if only one whisted', 'pass', {}, undefined],
  ['open with two players', 'pass', { numPlayers: 2 }, true],
] as const)('open or closed whist: %s', (_, other, options, isOpen) => {
  const state = replyOf(HAND, '106', 2, { own: 'whist', other }, { convention: convention(options) });
  expect(new RulesGuard({ state }).forcePhaseOpen).toBe(isOpen);
});

test('an outbid misère has to pass, and one that wins the bidding has to be played', () => {
  // Only the second bid varies. A nine beats the misère of player 0, while a pass lets it win.
  const bids = (second: Bid) => {
    const trade = [Bid.createMisere(0), second, Bid.createPass(2)] as const;
    return dealOf(HAND, { trade, trade_highest: trade, is_phase_talon_show: true });
  };
  expect(new RulesGuard({ state: bids(new Bid({ bc: 9, bs: 0, owner: 1 })) }).forceBid?.is_pass).toBe(true);
  expect(new RulesGuard({ state: bids(Bid.createPass(1)) }).forceBidFinal?.is_misere).toBe(true);
});
