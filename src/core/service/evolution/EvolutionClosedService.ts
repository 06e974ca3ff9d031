// How bots play a contract when they can't see the other hands: they guess what these hold, and have the
// solver play each guess with open cards. In steps:
// 1. `SuitSequenceBuilder` lists typical holdings of one hidden hand in each suit, some strong and some weak.
//    They include every card that this hand must have had, judging by the cards played so far.
// 2. `combineSequences` puts one holding of each suit together, which gives hands of ten cards. The other
//    hidden hand gets what is left. If the declarer's hand is guessed, several drops are tried with it.
// 3. Layouts that contradict the play are thrown away, and at first also those that don't fit the bidding. If
//    too few remain, longer suits are guessed and the bidding counts for less.
// 4. The remaining layouts are solved, up to 170 of them, which is most of the work. A result names the best
//    card in its layout. `RefinerService` then chooses between these cards.
//
// The other services in this folder are variants of this. In `EvolutionOpenService`, only the drop is hidden.
// `EvolutionAllPassService` relies less on the bidding. `EvolutionMisereService` deals the hidden cards at
// random.

import { monotonicNow } from '../../../platform/clock';
import type { Bid } from '../../model/Bid';
import { Card } from '../../model/Card';
import type { Drop } from '../../model/Drop';
import { Player } from '../../model/Player';
import type { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { Suit } from '../../model/Suit';
import { takeInTurns } from '../../utils/ArrayUtils';
import * as HandUtils from '../../utils/HandUtils';
import * as StatePlayerUtils from '../../utils/StatePlayerUtils';
import * as StateUtils from '../../utils/StateUtils';
import { DropService } from '../DropService';
import { combineSequences, type GuessedHand, takeMean } from './calcclosed/GuessedHand';
import {
  DROPS_PER_HAND,
  ENOUGH_LAYOUTS,
  MAX_CANDIDATES_LENGTH,
  MAX_GUESS_TIME,
  MAX_GUESSES,
  MAX_SEQUENCE_LENGTH,
} from './calcclosed/guessLimits';
import { SuitSequenceBuilder } from './calcclosed/SuitSequenceBuilder';
import { createPause } from './createPause';
import type { EvaluationOptions } from './EvaluationOptions';
import { type GuessedLayout, solveGuesses } from './solveGuesses';

/**
 * Maximum length of the strong and weak suits that are guessed at first. The key is the number of tricks that
 * the player has bid, -1 for a pass, or 0 for a misère.
 */
const MAX_STRONG: Record<number, number> = { [-1]: 3, 0: 3, 6: 4, 7: 4, 8: 5, 9: 5, 10: 5 };
const MAX_WEAK: Record<number, number> = { [-1]: 4, 0: 4, 6: 5, 7: 6, 8: 6, 9: 7, 10: 8 };

/**
 * How unusual a guess may be, from 0 to 3. The higher the level, the less the guess has to fit the bidding.
 */
type RelaxLevel = number;

/**
 * What to guess: the hidden hand of `vsPlayer`. The third player, `otherPlayer`, gets the remaining cards.
 */
interface Target {
  readonly round: RoundSnapshot;
  readonly vsPlayer: Player;
  readonly otherPlayer: Player;
  readonly isDeclarer: boolean;
  /** The highest bid of the player whose hand is guessed. */
  readonly vsContractStart: Bid;
}

interface Layout extends GuessedLayout {
  readonly drop: Drop;
}

/**
 * Guesses the hidden hands of a contract while the cards are closed, and solves each layout. Nothing is
 * random: the same position gives the same layouts, unless the search runs out of time.
 */
export async function calc(round: RoundSnapshot, options: EvaluationOptions = {}): Promise<RoundResult[]> {
  if (round.is_misere) {
    throw new Error(
      'Misere is not eligible for closed calculation; first player turn must be from ProbeMisereService ' +
        'or it will result in very long calculation time',
    );
  }
  if (StatePlayerUtils.hasNonCurrentCardsOpen(round)) {
    throw new Error('other player has open cards, use EvolutionOpenService for open cards computation');
  }
  const target = chooseTarget(round);
  const layouts = await guessLayouts(target, options.signal);
  return solveGuesses(layouts, options);
}

/**
 * Chooses the hand to guess. Defenders guess the declarer's hand. The declarer guesses the hand of the
 * defender who has bid higher. If neither has bid more than the lowest number of tricks, it is the defender
 * about whom more is known.
 */
function chooseTarget(round: RoundSnapshot): Target {
  const { current, player } = round;
  const next = Player.after(current);
  const prev = Player.after(current, 2);
  if (current !== player) {
    if (player === undefined) throw new Error('player out of bounds');
    const otherPlayer = player === next ? prev : next;
    const vsContractStart = StatePlayerUtils.getBid(round, player);
    return { round, vsPlayer: player, otherPlayer, isDeclarer: true, vsContractStart };
  }
  const [nextBid, prevBid] = [next, prev].map((seat) => StatePlayerUtils.getPlayerHighestBid(round, seat));
  const [nextOut, prevOut] = [next, prev].map(
    (seat) => HandUtils.getCardsOut(StatePlayerUtils.getHand(round, seat)).length,
  );
  const hasBid = Math.max(nextBid.bc, prevBid.bc) > round.start_bid.bc;
  const isPrev = hasBid ? prevBid.bc > nextBid.bc : prevOut > nextOut;
  return {
    round,
    vsPlayer: isPrev ? prev : next,
    otherPlayer: isPrev ? next : prev,
    isDeclarer: false,
    vsContractStart: isPrev ? prevBid : nextBid,
  };
}

/** Guesses layouts, and accepts more and more unusual ones until there are enough. */
async function guessLayouts(target: Target, signal?: AbortSignal): Promise<Layout[]> {
  const { round, isDeclarer, vsContractStart } = target;
  const bid = isDeclarer ? round.current_bid : vsContractStart;
  const isNoTrump = isDeclarer && round.trump === Suit.NO_TRUMP;
  let maxStrong = isNoTrump ? 3 : MAX_STRONG[bid.bc];
  let maxWeak = isNoTrump ? 4 : MAX_WEAK[bid.bc];
  let relaxLevel: RelaxLevel = 0;
  const found = new Map<string, Layout>();
  const start = monotonicNow();

  for (;;) {
    const suits = listSequences(target, maxStrong, maxWeak, relaxLevel);
    for (const layout of await collectLayouts(target, suits, relaxLevel, signal)) {
      const key = `${layout.hand.cards} ${layout.drop.cards}`;
      if (!found.has(key)) found.set(key, layout);
    }
    const isWidest = maxStrong === MAX_SEQUENCE_LENGTH && maxWeak === MAX_SEQUENCE_LENGTH;
    // Layouts that don't fit the bidding at all are only used if there are no others.
    const isLast = (isWidest && relaxLevel > 0) || monotonicNow() - start > MAX_GUESS_TIME;
    if (found.size >= ENOUGH_LAYOUTS || (found.size > 0 && isLast)) {
      return chooseLayouts([...found.values()], MAX_CANDIDATES_LENGTH[round.turn]);
    }

    if (isWidest && relaxLevel === 3) {
      console.warn(`unable to find solution even with relaxed conditions: \n\n${round.print()}`);
      return [];
    }
    if (isWidest || relaxLevel === 0) {
      relaxLevel++;
    } else {
      maxStrong = Math.min(maxStrong + 1, MAX_SEQUENCE_LENGTH);
      maxWeak = Math.min(maxWeak + 1, MAX_SEQUENCE_LENGTH);
    }
  }
}

/**
 * For each suit, lists the combinations of cards that the player whose hand is guessed may have been dealt.
 */
function listSequences(
  { round, vsPlayer, otherPlayer, isDeclarer }: Target,
  maxStrong: number,
  maxWeak: number,
  relaxLevel: RelaxLevel,
): Card[][][] {
  const { talon, trump } = round;
  const builder = new SuitSequenceBuilder({ round, vsPlayer, otherPlayer, talon });
  const talonTrumps = Card.ofSuit(talon, trump).length;

  return Suit.ALL.map((suit) => {
    // At first, assume that the declarer has at least three strong or four weak trumps, including those from
    // the talon.
    const needsTrumps = isDeclarer && suit === trump && relaxLevel === 0;
    const isLongEnough = (least: number) => (cards: readonly Card[]) =>
      !needsTrumps || cards.length >= least - talonTrumps;
    // A declarer who can't follow a suit may have been dealt a card of it and dropped it.
    const isVoid = isDeclarer && StatePlayerUtils.getHand(round, vsPlayer).isSuitOut(suit);
    return [
      ...builder.listStrong(suit, maxStrong).filter(isLongEnough(3)),
      ...builder.listWeak(suit, maxWeak).filter(isLongEnough(4)),
      ...(isVoid ? builder.listWeak(suit, 1) : []),
    ];
  });
}

/**
 * Collects possible layouts. Stops after `MAX_GUESSES`, or as soon as there are more layouts than will be
 * solved. That is why `spread` mixes the hands first.
 */
async function collectLayouts(
  target: Target,
  suits: readonly (readonly (readonly Card[])[])[],
  relaxLevel: RelaxLevel,
  signal?: AbortSignal,
): Promise<Layout[]> {
  const { round, vsContractStart } = target;
  const pause = createPause(signal);
  const layouts: Layout[] = [];
  let guesses = 0;
  for (const hand of spread([...combineSequences(suits)])) {
    await pause();
    if (relaxLevel === 0 && hand.weight < vsContractStart.bc - 2) continue;
    let fitting = 0;
    for (const drop of target.isDeclarer ? listDrops(round, hand, relaxLevel) : [round.drop!]) {
      const layout = createLayout(target, hand, drop);
      if (layout.round.isValidFinal) {
        layouts.push(layout);
        fitting++;
      }
      if (++guesses === MAX_GUESSES || layouts.length > MAX_CANDIDATES_LENGTH[round.turn]) return layouts;
      if (fitting === DROPS_PER_HAND) break;
    }
  }
  return layouts;
}

/**
 * Returns all items in a mixed order. Neighbours end up far apart, so that the first few items represent the
 * whole list.
 */
function* spread<T>(items: readonly T[]): Generator<T, void> {
  const { length } = items;
  const isCoprime = (a: number, b: number): boolean => (b === 0 ? a === 1 : isCoprime(b, a % b));
  let step = Math.max(1, Math.round(length * 0.618));
  while (!isCoprime(step, length)) step++;
  for (let i = 0; i < length; i++) yield items[(i * step) % length];
}

/** Lists the drops that a declarer who was dealt this hand may have made. */
function listDrops(round: RoundSnapshot, { cards }: GuessedHand, relaxLevel: RelaxLevel): Drop[] {
  const { talon, trump, table_cards, turns, current_bid } = round;
  const twelve = [...cards, ...talon];
  if (relaxLevel === 0 && !isTrumpSuitWeightAcceptable(round, twelve)) return [];
  const heaviest = [1, 1.5, Infinity, Infinity][relaxLevel];
  const lightest = [current_bid.bc - 1, current_bid.bc - 2, -Infinity, -Infinity][relaxLevel];
  return new DropService(trump, table_cards, false).calc_drop(twelve, false).filter((drop) => {
    if (drop.weight >= heaviest || drop.cards.some((card) => turns.includes(card))) return false;
    return handWeight(twelve.filter((card) => !drop.cards.includes(card))) >= lightest;
  });
}

const handWeight = (cards: readonly Card[]): number =>
  Suit.ALL.reduce((sum, suit) => sum + takeMean(Card.ofSuit(cards, suit)), 0);

/** Whether a declarer with these cards would have chosen this trump suit. Not checked after six tricks. */
function isTrumpSuitWeightAcceptable({ trump, turn }: RoundSnapshot, cards: readonly Card[]): boolean {
  if (trump === Suit.NO_TRUMP || turn >= 6) return true;
  const weights = Suit.ALL.map((suit) => takeMean(Card.ofSuit(cards, suit)));
  return weights.every((weight, suit) => suit === trump || weights[trump] + 0.3 >= weight);
}

function createLayout({ round, vsPlayer, otherPlayer }: Target, hand: GuessedHand, drop: Drop): Layout {
  const seen = [
    ...hand.cards,
    ...StatePlayerUtils.getDeal(round, round.current),
    ...drop.cards,
    ...round.talon,
  ];
  const rest = Card.CARDS.filter((card) => !seen.includes(card));
  const changes = {
    ...StateUtils.changeDeal(vsPlayer, hand.cards),
    ...StateUtils.changeDeal(otherPlayer, rest),
    drop,
  };
  return { round: StateUtils.evaluate(round, changes), hand, drop };
}

/**
 * Sorts layouts by the strength of the guessed hand, then by the cost of the drop. If there are more than
 * `most`, picks that many, taking one layout of each guessed hand in turn.
 */
function chooseLayouts(layouts: readonly Layout[], most: number): Layout[] {
  const sorted = layouts.toSorted((a, b) => {
    const byHand = b.hand.weight - a.hand.weight;
    return Math.trunc(10 * (byHand === 0 ? a.drop.weight - b.drop.weight : byHand));
  });
  if (sorted.length <= most) return sorted;
  const hands = [...new Set(layouts.map(({ hand }) => hand))];
  return takeInTurns(
    hands.map((hand) => sorted.filter((layout) => layout.hand === hand)),
    most,
  );
}
