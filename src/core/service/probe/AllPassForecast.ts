// How bots, except EASY ones, find the best card in an all-pass deal.
//
// The solver is no help here: it assumes that two players help each other, while in an all-pass deal
// everybody plays for themselves. So the deal is simply played to its end many times after each legal card,
// by simple rules that make everybody avoid tricks (`AllPassPlayout`). The best card costs the fewest tricks
// on average.
//
// Each time the deal is played out, the cards that the player can't see are dealt at random, but never to a
// player who is known to have run out of the suit. Bots that are allowed to cheat use the real hands.
//
// With a hundred playouts for each of up to ten cards, a decision takes a few milliseconds.

import { Card } from '../../model/Card';
import { CardSet } from '../../model/CardSet';
import { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { MT } from '../../utils/MersenneTwister';
import { getMovedCards, isDummy } from '../../utils/PlayerUtils';
import { getHandCards } from '../../utils/StatePlayerUtils';
import { type AllPassLayout, AllPassPlayout } from './AllPassPlayout';

/** Number of playouts for each card. More of them would hardly change the answer. */
const PLAYOUTS = 100;
/**
 * The share of the cards that are played at random if the bot sees all hands, from 0 to 1. Even this bot
 * doesn't know how the others will play.
 */
const CARELESSNESS = 0.6;
/**
 * The seed of the random numbers. It never changes, so that the same position always gets the same answer.
 */
const SEED = 1;

/**
 * Returns how many tricks the current player takes on average after each legal card. `isCheat` uses the real
 * hands.
 */
export function forecast(round: RoundSnapshot, isCheat: boolean): ReadonlyMap<Card, number> {
  const random = new MT(SEED).randomFloat;
  const playout = new AllPassPlayout(round, isCheat ? CARELESSNESS : 0, random);
  const nextLayout = isCheat ? createOpenDealer(round) : createDealer(round, random);
  const moves = round.availableMoves;
  const tricks = moves.map(() => 0);
  for (let i = 0; i < PLAYOUTS; i++) {
    const layout = nextLayout();
    moves.forEach((card, place) => {
      tricks[place] += playout.play(layout, card);
    });
  }
  return new Map(moves.map((card, place) => [card, tricks[place] / PLAYOUTS]));
}

/** For a bot that is allowed to cheat: returns a function that always gives the real hands. */
function createOpenDealer({ hands, table_cards, talon }: RoundSnapshot): () => AllPassLayout {
  const isHeld = (card: Card) => !table_cards.includes(card);
  const layout = { hands: hands.map(({ hand }) => CardSet.of(hand.filter(isHeld))), talon };
  return () => layout;
}

/** Returns a function that deals the unseen cards at random to the talon and to players who can have them. */
function createDealer(round: RoundSnapshot, random: () => number): () => AllPassLayout {
  const { current, convention, turn, turns, hands } = round;
  const own = getHandCards(round, current);
  const shown = convention.pass_show_talon ? round.talon.slice(0, turn + 1) : [];
  const unseen = Card.CARDS.filter((card) => ![...turns, ...own, ...shown].includes(card));
  const canHold = (player: Player, card: Card) =>
    player === Player.TALON || !hands[player].isSuitOut(Card.suit(card));

  const room = Player.ALL.map((player) =>
    player === current || isDummy(player, round) ? 0 : 10 - getMovedCards(player, round, true).length,
  );
  const options = (card: Card) => Player.ALL.filter((player) => room[player] > 0 && canHold(player, card));
  // Deal the cards first that the fewest players can have. Otherwise, these players' hands might already be
  // full.
  const cards = unseen.toSorted((a, b) => options(a).length - options(b).length);
  const holders = cards.map((card) => {
    const player = options(card).at(0);
    if (player === undefined) return Player.TALON;
    room[player]--;
    return player;
  });

  return () => {
    // Shuffle by exchanging cards between their holders, unless one of them can't have the other's card.
    for (let i = 0; i < cards.length; i++) {
      const j = Math.floor(random() * cards.length);
      if (!canHold(holders[j], cards[i]) || !canHold(holders[i], cards[j])) continue;
      [holders[i], holders[j]] = [holders[j], holders[i]];
    }
    const dealt = (player: Player) => cards.filter((_, i) => holders[i] === player);
    return {
      hands: Player.ALL.map((player) => CardSet.of(player === current ? own : dealt(player))),
      talon: [...shown, ...dealt(Player.TALON)],
    };
  };
}
