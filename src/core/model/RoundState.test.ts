/*
 * Checks `RoundState` in two ways. Random deals run through many rule settings, and at each step
 * their record is written, read back and compared. The other tests play a fixed deal, where
 * `start` deals the cards, `bid` and `reply` act for whichever seat is current, and `contract`
 * goes on to the first lead. Their expected numbers depend on `hands`, so a changed card there can
 * break tests further down.
 */
import { autorun, observable, runInAction } from 'mobx';
import { expect, test } from 'vitest';
import { playRandomDeal } from '../../../tests/support/randomDeal';
import { MT } from '../utils/MersenneTwister';
import * as StateUtils from '../utils/StateUtils';
import * as StateValidateUtils from '../utils/StateValidateUtils';
import { Bid } from './Bid';
import { BidReply } from './BidReply';
import { Card } from './Card';
import { Convention } from './Convention';
import { ConventionName } from './ConventionName';
import { getPreset } from './convention/ConventionConfig';
import { STALINGRADS } from './convention/ConventionOptions';
import { Drop } from './Drop';
import { Offer } from './Offer';
import type { RoundInit } from './RoundFields';
import { RoundState } from './RoundState';

const tables = ConventionName.ALL.flatMap((name) => [2, 3, 4].map((numPlayers) => ({ name, numPlayers })));

test.each(tables)(
  '$name for $numPlayers: deals end, and can be read from their record at each step',
  (table) => {
    // The fixed seed makes each run play the same deals. An added or removed `random()` call
    // shifts all later ones.
    const random = new MT(table.numPlayers).randomFloat;
    // Collects the phases of all sixty deals, to prove at the end that the random play reached
    // each of them.
    const phases = new Set<number>();

    for (let i = 0; i < 60; i++) {
      // Later entries win: the table's name and size replace those of the preset, and the random
      // options replace both.
      const convention = new Convention({
        ...getPreset(table.name),
        ...table,
        pass_show_talon: random() < 0.5,
        give_up: random() < 0.5,
        halfwhist: random() < 0.5,
        check_10: random() < 0.5,
        first_move_open: random() < 0.5,
        stalingrad: STALINGRADS[i % 3],
      });
      // The mix repeats after six deals. Deal 1 has `bid` 0.4 and `offer` 0.03, deal 4 has 0.4 and
      // 0. Sixty deals thus use each mix ten times.
      const habits = { bid: [0, 0.4, 0.7][i % 3], misere: 0.3, offer: i % 2 ? 0.03 : 0 };
      for (const round of playRandomDeal(convention, habits, random)) {
        phases.add(round.phase);
        const record = StateUtils.serialize(round);
        // Online, the cards of the drop may be hidden.
        for (const drop of record.drop ? [record.drop, [Card.HIDDEN, Card.HIDDEN]] : [null]) {
          const text = JSON.stringify({ ...record, drop });
          const again = StateUtils.deserialize(JSON.parse(text), convention);
          // Compares text, so the order of the keys has to survive as well as the values.
          expect(JSON.stringify(StateUtils.serialize(again))).toBe(text);
          // Comparing the message rather than a boolean makes a failing test print what was wrong.
          expect(StateValidateUtils.validateCreated(again)?.message).toBeUndefined();
          // A record doesn't tell whether players still have to confirm a trick. Until they have, the deal
          // that is read from it differs.
          if (!round.isLastTurnRequiresConfirm) {
            expect([again.phase, again.current, again.tricks]).toEqual([
              round.phase,
              round.current,
              round.tricks,
            ]);
          }
        }
        // A skipped deal counts too, since its `remainTricks` is 0. A give-up isn't held to the
        // sum of ten.
        const isPlayedOut = round.remainTricks === 0 || (round.isCompleteByOffer && !round.isGiveUp);
        // The sum includes position 3, the tricks of the talon.
        if (isPlayedOut) expect(round.tricks.reduce((sum, count) => sum + count)).toBe(10);
      }
    }
    // With two players, closed whist must not occur at all, as the comparison below is exact.
    const closed = table.numPlayers === 2 ? [] : [201];
    // Needs the numeric comparison: by default, numbers are sorted as text, which puts 1000 before
    // 101.
    expect([...phases].sort((a, b) => a - b)).toEqual([
      100,
      101,
      102,
      103,
      104,
      105,
      200,
      ...closed,
      202,
      203,
      1000,
    ]);
  },
);

/**
 * The tens of a card number give the suit and the units the rank, from 0 for a seven to 7 for an
 * ace. The talon is therefore ♦A and ♥A.
 */
const hands = {
  // Seat 0 is dealt ♠7 to ♠A, ♣7 and ♣8.
  player0: [0, 1, 2, 3, 4, 5, 6, 7, 10, 11],
  // Seat 1 is dealt ♣9 to ♣A and ♦7 to ♦10.
  player1: [12, 13, 14, 15, 16, 17, 20, 21, 22, 23],
  // Seat 2 is dealt ♦J to ♦K and ♥7 to ♥K.
  player2: [24, 25, 26, 30, 31, 32, 33, 34, 35, 36],
  talon: [27, 37],
};

/**
 * `init` comes last, so that a test can replace the convention, the first hand or any cards.
 */
const start = (init: Partial<RoundInit> = {}) =>
  new RoundState({ convention: Convention.createDefault('Sochi'), first_round: 0, ...hands, ...init });

/**
 * `round.current` is read anew for each text, because each bid passes the turn on.
 */
function bid(round: RoundState, ...texts: string[]): void {
  for (const text of texts) round.appendBid(Bid.create(text, round.current));
}

function reply(round: RoundState, ...texts: string[]): void {
  for (const text of texts) round.appendBidReply(BidReply.create(text, round.current));
}

/** Seat 0 plays six spades with ♠7 to ♠A, ♦A and ♥A. Both defenders whist. */
function contract(init: Partial<RoundInit> = {}): RoundState {
  const round = start(init);
  // Works for any first hand. From seat 0 the bids are six spades, pass, pass; from seat 1 they
  // are pass, pass, six spades.
  while (round.phase === 100) bid(round, round.current === 0 ? '006' : 'pass');
  // The order from here on is fixed: `RoundState` throws if the talon, drop, contract or kind of
  // whist is set in a phase too early for it.
  round.setPhaseTalonShow(true);
  round.setDrop(Drop.create([10, 11]));
  round.setCurrentBid(Bid.create('006', 0));
  reply(round, 'whist', 'whist');
  round.setPhaseOpen(false);
  return round;
}

test('a deal runs from the first bid to its end', () => {
  const round = start({ first_round: 1 });
  expect([round.phase, round.current, round.turn, round.remainTricks]).toEqual([100, 1, 0, 10]);

  bid(round, '006', 'pass');
  expect(round.current).toBe(0);
  bid(round, 'pass');
  expect([round.phase, round.current]).toEqual([101, 1]);
  round.setPhaseTalonShow(true);
  // The declarer holds 10 + 2 = 12 cards until the drop.
  expect([round.phase, round.hands[1].hand.length, round.hands[0].hand.length]).toEqual([102, 12, 10]);
  round.setDrop(Drop.create([20, 21]));
  expect([round.phase, round.hands[1].hand.length]).toEqual([103, 10]);
  // The contract may be higher than the winning bid: clubs, suit 1, instead of spades.
  round.setCurrentBid(Bid.create('106', 1));
  expect([round.phase, round.current, round.player, round.trump]).toEqual([104, 2, 1, 1]);
  reply(round, 'pass', 'whist');
  // Seat 0 is the only one to whist, so it chooses between open and closed.
  expect([round.phase, round.current]).toEqual([105, 0]);
  round.setPhaseOpen(true);
  // The first hand leads, and the defenders' cards stay hidden until that lead.
  expect([round.phase, round.current, round.is_cards_open]).toEqual([200, 1, false]);

  while (round.phase < 1000) {
    round.appendMove(round.availableMoves[0]);
    expect(round.is_cards_open).toBe(true);
    if (round.isLastTurnRequiresConfirm) {
      // This holds for the tenth trick too: the phase becomes 1000 only after its confirmation.
      expect([round.phase, round.table_cards]).toEqual([200, []]);
      round.confirmLastTurn();
    }
  }
  expect(round.remainTricks).toBe(0);
});

test('an illegal card only clears isValidMove, and the last card can be taken back', () => {
  const round = contract({ first_round: 1 });
  round.appendMove(12);
  round.appendMove(24);
  // Seat 0 has dropped its clubs and can't follow ♣9, so it has to trump. ♦A is refused, while ♠7
  // is accepted and takes the trick.
  round.appendMove(27);
  expect([round.turns, round.isValidMove, round.table_cards]).toEqual([[12, 24], false, [12, 24]]);
  round.appendMove(0);
  expect([round.isValidMove, round.isLastTurnRequiresConfirm, round.turn]).toEqual([true, true, 0]);
  round.confirmLastTurn();
  expect([round.turn, round.current, round.tricks]).toEqual([1, 0, [1, 0, 0, 0]]);
  round.popCard();
  // Seat 0 is to act again, now as the third player of the reopened trick and no longer as the
  // leader of the next.
  expect([round.turns, round.current]).toEqual([[12, 24], 0]);
});

test('an accepted offer ends the deal with the agreed tricks once it is confirmed', () => {
  const round = contract();
  const offer = new Offer({
    turn: 0,
    contract: 3,
    displayContract: 3,
    target: 0,
    owner: 0,
    requiredAccept: [0, 1, 2],
  });
  round.appendOffer(offer);
  expect(() => round.appendOffer(offer)).toThrow('Can not append offer, another offer in progress: ');
  // ♠7 was dealt to seat 0, but ♦A came to it from the talon, so only ♠7 is ruled out here.
  expect([round.hands[1].isCardOut(0), round.hands[1].isDealCardOut(27)]).toEqual([true, false]);
  round.voteOffer(1, true);
  expect(round.acceptedOffer).toBeUndefined();
  round.voteOffer(2, true);
  // The declarer gets the agreed 3 and the defenders share the other 7 as 4 and 3. The phase stays
  // 201 until `confirmOffer`.
  expect([round.phase, round.tricks]).toEqual([201, [3, 4, 3, 0]]);
  round.confirmOffer();
  expect([round.phase, round.isCompleteByOffer]).toEqual([1000, true]);
});

test('play goes on after a rejected offer, and a skip ends it', () => {
  const round = contract();
  round.appendOffer(
    new Offer({ turn: 0, contract: 3, displayContract: 3, target: 0, owner: 0, requiredAccept: [1] }),
  );
  round.voteOffer(1, false);
  round.confirmOffer();
  expect([round.phase, round.activeOffer, round.tricks]).toEqual([201, undefined, [0, 0, 0, 0]]);
  // The three numbers cover all ten remaining tricks; the talon gets 0.
  round.setSkipRoundTricks([8, 1, 1]);
  expect([round.phase, round.remainTricks, round.tricks]).toEqual([1000, 0, [8, 1, 1, 0]]);
});

test('the declarer may give up after taking the talon if the convention allows it', () => {
  const round = start();
  bid(round, '006', 'pass', 'pass');
  round.setPhaseTalonShow(true);
  round.appendOffer(Offer.createGiveUp(0));
  expect(round.phase).toBe(102);
  round.confirmOffer();
  expect([round.phase, round.isGiveUp]).toEqual([1000, true]);
  // Seat 0 is to act here, so the refusal can't come from the check for a give-up out of turn.
  const strict = start({ convention: Convention.createDefault('Rostov') });
  expect(() => strict.appendOffer(Offer.createGiveUp(0))).toThrow('Giveup not allowed by convention');
});

test('each phase is marked only once for a hint', () => {
  const round = contract();
  round.markHint();
  round.markHint();
  expect(round.hints).toEqual([201]);
});

test('the deal and its observers follow a change of the convention', () => {
  // With `deep: false`, MobX tracks only the replacement of the convention, not its contents.
  const convention = observable.box(Convention.createDefault('Rostov'), { deep: false });
  const talonPhases: boolean[] = [];
  // The getter has to stay live. If its value were copied once, the observer below would never see
  // the second convention.
  const round = new RoundState({
    get convention() {
      return convention.get();
    },
    first_round: 0,
    ...hands,
  });
  bid(round, 'pass', 'pass', 'pass');
  round.setCurrentBid(new Bid({ is_pass: true }));
  round.setPhaseOpen(false);
  // Runs once immediately, which records false, and again after the change. No trick has been
  // played, so only `pass_show_talon` decides the value.
  const stop = autorun(() => talonPhases.push(round.is_allpass_talon_phase));
  runInAction(() => convention.set(Convention.createDefault('Sochi')));
  stop();
  expect(talonPhases).toEqual([false, true]);
  // `toBe` compares identity: two reads without a change between them give the same object, even
  // though no observer is left.
  expect(round.now).toBe(round.now);
});

test.each<[string, (round: RoundState) => void, string]>([
  [
    'a bid below the highest',
    (round) => bid(round, '007', '006'),
    'Can not set lower non-pass bid [♠ 6] than current',
  ],
  [
    'a bid without an owner',
    (round) => round.appendBid(Bid.create('006')),
    'appended Bid must have owner: ♠ 6 null',
  ],
  ['a second misère', (round) => bid(round, 'misere', 'misere'), 'Can not set lower non-pass bid [misere]'],
  [
    'a drop during the bidding',
    (round) => round.setDrop(Drop.createDummy()),
    'Wrong phase at setting drop: TRADE_START 100',
  ],
  [
    'showing the talon during the bidding',
    (round) => round.setPhaseTalonShow(true),
    'Can not set talon phase before',
  ],
  [
    'a contract during the bidding',
    (round) => round.setCurrentBid(Bid.create('006', 0)),
    'Wrong phase at setting non-pass bid: TRADE_START 100',
  ],
  ['open whist before the replies', (round) => round.setPhaseOpen(true), 'Can not set game type before'],
  [
    'a reply by the talon',
    (round) => round.appendBidReply(BidReply.create('whist', 3)),
    'appended BidReply must have owner: whist 3',
  ],
  [
    'a give-up out of turn',
    (round) => round.appendOffer(Offer.createGiveUp(1)),
    'Giveup for not current is not allowed',
  ],
])('%s is refused', (_, change, message) => {
  // Each case gets a new deal in which seat 0 is about to bid.
  const round = start();
  // A string given to `toThrow` only has to occur in the message, so the table can list just a
  // part.
  expect(() => change(round)).toThrow(message);
});
