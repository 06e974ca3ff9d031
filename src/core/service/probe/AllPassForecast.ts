import { Card } from '../../model/Card';
import { CardSet } from '../../model/CardSet';
import { Player } from '../../model/Player';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { MT } from '../../utils/MersenneTwister';
import { getMovedCards, isDummy } from '../../utils/PlayerUtils';
import { getHandCards } from '../../utils/StatePlayerUtils';
import { type AllPassLayout, AllPassPlayout } from './AllPassPlayout';

/** More tell hardly more. */
const PLAYOUTS = 100;
/** Who knows all cards still does not know how the others will play them. */
const CARELESSNESS = 0.6;
/** The same position gives the same answer. */
const SEED = 1;

/**
 * The tricks that each legal card of an all-pass deal costs its player on average, when the deal is played on many
 * times: as it lies for who may see it, otherwise with the hidden cards dealt anew each time.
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

/** Always the deal as it lies. */
function createOpenDealer({ hands, table_cards, talon }: RoundSnapshot): () => AllPassLayout {
  const isHeld = (card: Card) => !table_cards.includes(card);
  const layout = { hands: hands.map(({ hand }) => CardSet.of(hand.filter(isHeld))), talon };
  return () => layout;
}

/** Deals the cards that the player to move does not see to the seats that can hold them, the rest to the talon. */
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
  // Cards with the fewest places go first, so that all find one.
  const cards = unseen.toSorted((a, b) => options(a).length - options(b).length);
  const holders = cards.map((card) => {
    const player = options(card).at(0);
    if (player === undefined) return Player.TALON;
    room[player]--;
    return player;
  });

  return () => {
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
