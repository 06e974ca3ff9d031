/*
 * Turns a position into a rating for each legal card and then into a ranked list. The constructor
 * does all the work: it derives the hand's expected tricks, picks one of three sets of rules
 * (follow suit, discard or lead), and sorts the outcome. Within a set, the first rule that matches
 * decides, so the order of the checks is part of the logic. The numbers of good ratings only
 * matter relative to each other within one decision.
 */
import { Card } from '../../model/Card';
import { Player } from '../../model/Player';
import { Suit } from '../../model/Suit';
import { beats } from '../../utils/trickRules';
import { AllPassHand, type AllPassPosition, CHEAP_SUIT } from './AllPassHand';
import { CardPriority } from './CardPriority';
import { SuitQuality } from './SuitQuality';

const { Good, Bad, Never } = CardPriority;
const NOT_BEST = Bad('not the best card in suit');

/** Rates every card that a player may play in an all-pass deal by rules of thumb, and ranks them. */
export class AllPassSolver {
  readonly #position: AllPassPosition;
  readonly hand: AllPassHand;
  readonly cardPriority: ReadonlyMap<Card, CardPriority>;
  /** The cards rated as good, best first. If there are none, those rated as bad. */
  readonly topCardPriority: readonly Card[];

  constructor(position: AllPassPosition) {
    this.#position = position;
    this.hand = new AllPassHand(position);
    // The order matters: the rules read `hand`, and the ranking reads `cardPriority`.
    this.cardPriority = this.#calcCardPriority();
    this.topCardPriority = rank(this.cardPriority);
  }

  #calcCardPriority(): Map<Card, CardPriority> {
    const { cards, moveSuit } = this.#position;
    // Compare with `undefined` here, because a suit can be 0. If the player can follow suit, cards
    // of other suits get no entry at all.
    if (moveSuit === undefined) return this.#cardPriorityNewMove();
    const followers = this.hand.cardsBySuit[moveSuit];
    return followers.length > 0
      ? this.#cardPriorityReply(moveSuit)
      : new Map(cards.map((card) => [card, this.#cardPriorityDrop(card)]));
  }

  /** Rates the cards with which the player can follow suit. */
  #cardPriorityReply(suit: Suit): Map<Card, CardPriority> {
    const { tableCards, numPlayers, cheatDeal } = this.#position;
    const { hand } = this;
    const cards = hand.cardsBySuit[suit];
    const quality = hand.suitQuality.suitByQuality[suit];
    const same = (priority: CardPriority) => new Map(cards.map((card) => [card, priority]));
    if (quality.type === 'Singlet') return same(Good(50));
    if (quality.type === 'Out') return same(Never);

    const ducks = this.#findDucks(cards);
    const highDuck = ducks.at(0);
    const [heaviest] = hand.suitCardsByWeight(suit);
    const isLast = tableCards.length === (numPlayers === 2 ? 1 : 2);
    // A duck gets the top rating only if `ducks` has at least two entries, which a single card
    // listed twice also achieves. Without a duck, the last player gets rid of the heaviest card:
    // with the jack and queen on an eight in a game for two, the queen gets 100.
    const best =
      highDuck === undefined ? (isLast ? heaviest : undefined) : ducks.length > 1 ? highDuck : undefined;
    // A suit to follow while the table is still empty means that no player has set it with a card.
    // Only then is the card chosen from the real hands.
    const cheatPick =
      cheatDeal && tableCards.length === 0 ? hand.suitQuality.getCheatCard(cards, cheatDeal) : undefined;
    const isHeavier =
      highDuck !== undefined &&
      hand.weightOf(heaviest) !== 0 &&
      hand.weightOf(heaviest) > hand.weightOf(highDuck);

    // With 8, queen and ace on 9 and 10, the 8 is the only duck, so `best` is undefined and the 8
    // ends up with 30. The ace weighs more than the duck and gets 50. The queen matches no rule.
    const judge = (card: Card): CardPriority => {
      if (card === best) return Good(100);
      if (hand.weightOf(card) > 0 && hand.isProblemPatch(card)) return Good(90);
      if (card === cheatPick) return Good(55);
      if (card === heaviest && isHeavier) return Good(50);
      if (card === highDuck) return Good(30);
      return card === heaviest ? Good(10) : NOT_BEST;
    };
    return new Map(cards.map((card) => [card, judge(card)]));
  }

  /**
   * Lists the cards that leave the trick to another player, highest first. A card is listed twice if both the
   * talon card and a card on the table beat it.
   */
  #findDucks(cards: readonly Card[]): Card[] {
    const { tableCards, movedCards } = this.#position;
    const { isFourPlayerShowTalon, turn } = this.hand;
    const talonCard = isFourPlayerShowTalon && turn < 2 ? movedCards[Player.TALON][turn] : undefined;
    const isUnder = (card: Card, other: Card) => beats(other, card, Suit.NO_TRUMP);
    return cards.toReversed().flatMap((card) => {
      const isUnderTalon = talonCard !== undefined && isUnder(card, talonCard);
      const isUnderTable =
        tableCards.length === 1
          ? isUnder(card, tableCards[0])
          : Card.ofSuit(tableCards, Card.suit(card)).some((other) => isUnder(card, other));
      // Yields no, one or two copies of the card, one for each condition that holds.
      return [isUnderTalon, isUnderTable].filter(Boolean).map(() => card);
    });
  }

  /** Rates a card for a player who can't follow suit. */
  #cardPriorityDrop(card: Card): CardPriority {
    const { suitWeight, suitQuality, cardsBySuit } = this.hand;
    const suit = Card.suit(card);
    // This comes before the check for the highest card, so every card of a harmless suit gets the
    // same reason. From ♣789 ♦79K ♥9 on a spade, the clubs are bad, the king of diamonds gets 40
    // and the nine of hearts, a small singleton, gets 10.
    if (suitWeight[suit] === 0) return Bad('low weight of suit');
    const quality = suitQuality.suitByQuality[suit];
    if (quality.type === 'Out') return Never;
    if (card !== cardsBySuit[suit].at(-1)) return NOT_BEST;
    if (quality.type === 'Singlet') return Good(quality.small ? 10 : 60);
    return Good({ BadProblem: 50, GoodProblem: 40, GoodNoProblem: 30, BadNoProblem: 20 }[quality.type]);
  }

  /** Rates the cards for leading a trick. */
  #cardPriorityNewMove(): Map<Card, CardPriority> {
    const { hand } = this;
    const { suitWeight, suitQuality } = hand;
    const qualities = suitQuality.suitByQuality;
    const count = (test: (quality: SuitQuality) => boolean) => qualities.filter(test).length;

    const isCheap = (suit: Suit) => suitWeight[suit] < CHEAP_SUIT && qualities[suit].type !== 'Out';
    const hasCheapSuits = Suit.ALL.filter(isCheap).length >= 2;
    const numGood = count(SuitQuality.isGood);
    const numBad = count(SuitQuality.isBad);
    const numBadProblems = count(({ type }) => type === 'BadProblem');
    // True if the suits of type `BadProblem` outnumber the other good and bad ones together.
    const hasManyBadProblems = numBadProblems > numGood + numBad - numBadProblems;
    // Two good suits are needed, but one is enough if some suit is `Out`. A single bad suit makes
    // this false.
    const isAllGood = numBad === 0 && numGood >= (count(({ type }) => type === 'Out') === 0 ? 2 : 1);

    const judge = (card: Card): CardPriority => {
      const suit = Card.suit(card);
      const quality = qualities[suit];
      const isPick = () => this.#isPick(card, hasCheapSuits && isCheap(suit));
      switch (quality.type) {
        case 'GoodNoProblem':
          return isPick() ? Good(40) : NOT_BEST;
        case 'GoodProblem':
          // Checked before `isProblemPatch`, so it rules out the whole suit: with ♠7910JQ, all
          // five spades are bad.
          if (hand.detectEarlyOvertake(suit)) return Bad('detected early overtake');
          if (hand.isProblemPatch(card)) return Good(30);
          return isPick() ? Good(29) : NOT_BEST;
        case 'BadNoProblem':
          if (hand.detectDoubleOvertake(suit)) return Bad('detected double overtake');
          return isPick() ? Good(50) : NOT_BEST;
        case 'BadProblem':
          if (hasManyBadProblems && hand.isCreatingGiveAwaySuit(card)) return Good(27);
          if (hand.isProblemPatch(card)) return Good(25);
          return isPick() ? Good(20) : NOT_BEST;
        case 'Singlet':
          // A small singleton that is expected to cost a full trick isn't led. Otherwise it gets
          // 45 if its suit is cheap and one of the three conditions on the whole hand holds, and
          // 10 if not.
          if (quality.small) {
            if (suitWeight[suit] === 1) return Bad('high weight of suit');
            return isCheap(suit) && (hasManyBadProblems || isAllGood || hasCheapSuits) ? Good(45) : Good(10);
          }
          // A cheap high singleton is accepted before the three objections below are considered.
          // It gets 35 only if none of them applies.
          if (isCheap(suit) && isPick()) return Good(47);
          if (numGood >= 2) return Bad('has at least two good suits');
          if (hand.detectOtherPlayersHoldback(suit)) return Bad('detected other players holdback');
          if (hand.detectSingletUnnecessary(card)) return Bad('detected unnecessary take with high singlet');
          return Good(35);
        case 'Out':
          return Never;
      }
    };
    return new Map(this.#position.cards.map((card) => [card, judge(card)]));
  }

  /** Whether the card is the best one of its suit to lead. */
  #isPick(card: Card, isGivenAway: boolean): boolean {
    const { cheatDeal } = this.#position;
    const { hand } = this;
    const suit = Card.suit(card);
    const cards = hand.cardsBySuit[suit];
    const cheatCard = cheatDeal && hand.suitQuality.getCheatCard(cards, cheatDeal);
    // The choice from the real hands overrules the weights. `getCheatCard` may give no card, and
    // then the usual rules apply.
    if (cheatCard !== undefined) return card === cheatCard;
    if (isGivenAway) return card === cards[0];

    const byWeight = hand.suitCardsByWeight(suit);
    const topWeight = hand.weightOf(byWeight[0]);
    const isSameWeight = topWeight === hand.weightOf(byWeight.at(-1)!);
    // If the weights don't separate the cards, the highest one is led. Otherwise, several cards
    // can share the top weight and all count as picks: from ♣8KA, both king and ace may get 20.
    return isSameWeight ? card === cards.at(-1) : hand.weightOf(card) === topWeight;
  }
}

function rank(priorities: ReadonlyMap<Card, CardPriority>): Card[] {
  const index = (priority: CardPriority) => (priority.type === 'Good' ? priority.index : 0);
  const good = [...priorities].filter(([, { type }]) => type === 'Good');
  const ranked = good.length > 0 ? good : [...priorities].filter(([, { type }]) => type === 'Bad');
  // Cards rated `Never` are left out even if nothing else remains, so the list can be empty. Bad
  // cards all count as 0 and, like good cards with equal numbers, keep the order of the map,
  // because the sort is stable.
  return ranked.sort(([, a], [, b]) => index(b) - index(a)).map(([card]) => card);
}
