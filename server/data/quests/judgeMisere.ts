import type { CardSet } from '../../../src/core/model/CardSet';
import { random } from '../../../src/platform/random';
import type { Position } from '../../../src/solver/Position';
import { search } from '../../../src/solver/Search';

/** The hands of seats 0, 1 and 2 as sets of cards, after the drop. */
export type Hands = readonly [CardSet, CardSet, CardSet];

interface Judgement {
  /** The number of tricks that the defenders can force the declarer to take. */
  readonly goal: number;
  /** The chance, from 0 to 1, that defenders who play at random force the declarer to take `goal` tricks. */
  readonly luck: number;
}

/** How many times a deal is played out to estimate how easily defenders succeed by luck. */
const PLAYOUTS = 24;

/**
 * A long search calls this between two steps and waits for the promise. If the promise is rejected, the
 * search ends.
 */
export type Pause = () => Promise<unknown>;

/**
 * Finds out how many tricks the defenders can force the declarer of a misère to take, and how hard that is.
 * Seat 0 leads.
 */
export async function judgeMisere(hands: Hands, player: 1 | 2, pause: Pause): Promise<Judgement> {
  const start: Position = { hands, table: [], trump: 4, leader: 0, player, avoids: true };
  const goal = search(start).tricks;
  if (goal === 0) return { goal, luck: 1 };
  let luck = 0;
  for (let i = 0; i < PLAYOUTS; i++) {
    await pause();
    luck += playOut(start, goal) / PLAYOUTS;
  }
  return { goal, luck };
}

/**
 * Plays the deal out once and estimates the chance that random play by the defenders forces the declarer to
 * take `goal` tricks. The declarer plays perfectly. The defenders play at random, but only good cards: those
 * with which they can still reach the goal.
 *
 * If a defender chose among all cards of `listChoices`, the chance of a good one would be the share of good
 * cards. The result is the product of these chances. Its average over many playouts comes close to the true
 * chance. Counting how often random play succeeds would take far more playouts.
 */
function playOut(start: Position, goal: number): number {
  let position = start;
  let need = goal;
  let luck = 1;
  while (need > 0) {
    const seat = (position.leader + position.table.length) % 3;
    const own = position.hands[seat]!;
    let card: number;
    if (seat === position.player) card = search(position).card;
    else {
      const choices = listChoices(position, own);
      const good = choices.filter((each) => {
        const next = play(position, each);
        return next.taken + search(next.position).tricks >= need;
      });
      luck *= good.length / choices.length;
      card = good[Math.floor(random() * good.length)]!;
    }
    const next = play(position, card);
    need -= next.taken;
    position = next.position;
  }
  return luck;
}

const bit = (card: number) => 1 << card;
const suitOf = (card: number) => 0xff << (card & ~7);

function play(position: Position, card: number) {
  const table = [...position.table, card];
  if (table.length < 3) return { position: { ...position, table }, taken: 0 };

  const suit = suitOf(table[0]!);
  const highest = Math.max(...table.filter((each) => bit(each) & suit));
  const leader = (position.leader + table.indexOf(highest)) % 3;
  const played = table.reduce((cards, each) => cards | bit(each), 0);
  const [a, b, c] = position.hands.map((hand) => hand & ~played) as [number, number, number];
  return {
    position: { ...position, hands: [a, b, c] as const, table: [], leader },
    taken: Number(leader === position.player),
  };
}

/**
 * Lists the cards that a seat may play, but only one of several neighbours in a suit: these are equally
 * strong as long as nobody else has a card between them.
 */
function listChoices({ hands, table }: Position, own: number): number[] {
  const following = table.length > 0 ? own & suitOf(table[0]!) : 0;
  const allowed = following || own;
  const inPlay = hands[0] | hands[1] | hands[2];
  const choices: number[] = [];
  let last = -1;
  for (let card = 0; card < 32; card++) {
    if ((inPlay & bit(card)) === 0) continue;
    const isNeighbour = last !== -1 && last >> 3 === card >> 3 && (allowed & bit(last)) !== 0;
    if (allowed & bit(card) && !isNeighbour) choices.push(card);
    last = card;
  }
  return choices;
}
