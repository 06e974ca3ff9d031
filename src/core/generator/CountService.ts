import { monotonicNow } from '../../platform/clock';
import { Card } from '../model/Card';
import type { Face } from '../model/Face';
import { countBits } from '../utils/BitUtils';
import { delay } from '../utils/PromiseUtils';
import { toReadable } from '../utils/toReadable';
import * as SimpleAB from './SimpleAB';
import type { SuitStatistics } from './SuitStatistics';
import { combs, possibilities } from './SuitWeightModel';

/*
 * Estimates what the cards that a hand holds in one suit are worth, although nobody knows where the other
 * cards of the suit are. The missing cards can be divided between the two other hands in up to 128 ways.
 * `SimpleAB` plays the suit out for each of them, and the results are averaged by how likely each way is.
 * Other suits and trumps are ignored. Bots bid, drop and judge their suits with these numbers.
 *
 * There are 12,610 different cases, each of which takes about 0.03 ms. They are computed when first needed.
 */

/** A set of cards of one suit, with one bit for each rank. */
type Faces = number;

const ALL_FACES: Faces = 255;

/** How the cards of a suit are divided among the three hands. */
type SuitLayout = readonly [readonly Face[], readonly Face[], readonly Face[]];

/** How long `unpack` computes before it pauses, in ms. */
const WORK_TIME = 4;
/** How long `unpack` pauses before it goes on working, in ms, so that the app stays smooth. */
const REST_TIME = 16;

/** The estimates computed so far. The key consists of the cards held, the cards out of play and who leads. */
const records = new Map<number, SuitStatistics>();

/** The probabilities of taking 0 to 8 tricks if the hand is sure to take none. */
const NO_TRICK = [1, 0, 0, 0, 0, 0, 0, 0, 0];

const VOID: SuitStatistics = {
  length: 0,
  take_weight: NO_TRICK,
  drop_weight: NO_TRICK,
  take_mean: 0,
  drop_mean: 0,
};

/**
 * Estimates how many tricks a hand's cards of one suit will take. `excluded` are the cards of the suit that
 * are out of play. If `first`, the hand leads the suit, otherwise the next hand does.
 */
export function calc_suit(cards: readonly Card[], excluded: readonly Card[], first: boolean): SuitStatistics {
  if (cards.length === 0) return VOID;
  const suit = Card.suit(cards[0]);
  const out = facesOf(suit, excluded);
  return getRecord(facesOf(suit, cards) & ~out, out, first);
}

let warmUp: Promise<void> | undefined;

/** Computes all estimates in advance, so that no bot has to wait for them. */
export function unpack(): Promise<void> {
  return (warmUp ??= fillRecords());
}

async function fillRecords(): Promise<void> {
  let start = monotonicNow();
  for (let own = 1; own <= ALL_FACES; own++) {
    const others = ALL_FACES & ~own;
    for (const out of subsets(others)) {
      getRecord(own, out, true);
      getRecord(own, out, false);
      if (monotonicNow() - start < WORK_TIME) continue;
      await delay(REST_TIME);
      start = monotonicNow();
    }
  }
}

let layouts: Map<number, SuitLayout[]> | undefined;

/**
 * Lists all ways in which a suit can be divided among three hands. They are grouped by the total number of
 * tricks that the hands expect, rounded to a whole number. The first hand always holds at least one card.
 */
export function dealWeightMap(): ReadonlyMap<number, readonly SuitLayout[]> {
  return (layouts ??= groupLayouts());
}

function groupLayouts(): Map<number, SuitLayout[]> {
  const groups = new Map<number, SuitLayout[]>();
  const toTake = (own: Faces) => (own === 0 ? 0 : getRecord(own, 0, true).take_mean);
  for (let own = 1; own <= ALL_FACES; own++) {
    const missing = ALL_FACES & ~own;
    for (const next of subsets(missing)) {
      const last = missing & ~next;
      const tricks = Math.round(toTake(own) + toTake(next) + toTake(last));
      const layout = [toFaces(own), toFaces(next), toFaces(last)] as const;
      const group = groups.get(tricks);
      if (group) group.push(layout);
      else groups.set(tricks, [layout]);
    }
  }
  return groups;
}

function facesOf(suit: number, cards: readonly Card[]): Faces {
  let faces = 0;
  for (const card of cards) {
    if (Card.suit(card) === suit) faces |= 1 << Card.face(card);
    else console.warn(`suit mismatch: ${toReadable(cards)} in suit ${suit}`);
  }
  return faces;
}

function getRecord(own: Faces, out: Faces, first: boolean): SuitStatistics {
  const key = own | (out << 8) | (first ? 1 << 16 : 0);
  let record = records.get(key);
  if (!record) {
    record = calcRecord(own, out, first);
    records.set(key, record);
  }
  return record;
}

function createRecord(length: number, take: readonly number[], drop: readonly number[]): SuitStatistics {
  const mean = (weights: readonly number[]) => weights.reduce((sum, weight, i) => sum + weight * i, 0);
  const take_weight = take.map(trim);
  const drop_weight = drop.map(trim);
  return { length, take_weight, drop_weight, take_mean: mean(take_weight), drop_mean: mean(drop_weight) };
}

/** Removes rounding errors in the last digits: a sure trick is 1, not 0.9999999999999994. */
const trim = (weight: number) => Number(weight.toPrecision(13));

function calcRecord(own: Faces, out: Faces, first: boolean): SuitStatistics {
  const length = countBits(own);
  const take = Array<number>(9).fill(0);
  const drop = Array<number>(9).fill(0);
  const missing = ALL_FACES & ~own & ~out;
  if (length > 0 && missing === 0) {
    take[length] = 1;
    // No other hand has cards of this suit, so nobody leads it unless this hand does.
    if (first) drop[length] = 1;
  } else if (length > 0) {
    const chances = possibilities(length, countBits(out));
    for (const next of subsets(missing)) {
      const held = countBits(next);
      const weight = chances[held] / combs(held, countBits(missing));
      const tricks = getTricks(own, next, missing & ~next, first);
      take[tricks.take] += weight;
      drop[tricks.drop] += weight;
    }
  }
  return createRecord(length, take, drop);
}

/** Lists all subsets of a set of cards, including the empty one and the set itself. */
function subsets(faces: Faces): Faces[] {
  const all = [0];
  for (let subset = faces; subset > 0; subset = (subset - 1) & faces) all.push(subset);
  return all;
}

/** How many tricks a hand takes if it wants as many as possible (`take`) or as few as possible (`drop`). */
interface Tricks {
  readonly take: number;
  readonly drop: number;
}

/**
 * Results of `SimpleAB`. The key says whether the hand leads, and who holds the highest card, the second
 * highest and so on. The ranks don't matter: once the ace is out of play, the king is as good as an ace.
 */
const searched = new Map<number, Tricks>();

function getTricks(own: Faces, next: Faces, last: Faces, first: boolean): Tricks {
  let key = first ? 2 : 1;
  for (let face = 1 << 7; face > 0; face >>= 1) {
    if (own & face) key = key * 3;
    else if (next & face) key = key * 3 + 1;
    else if (last & face) key = key * 3 + 2;
  }
  let tricks = searched.get(key);
  if (!tricks) {
    // `SimpleAB` can give another result if the cards are in another order. So the order is always the same:
    // the hand's own cards from the top, and those of the other hands from the bottom.
    const hands = [toFaces(own).reverse(), toFaces(next), toFaces(last)] as const;
    tricks = {
      take: SimpleAB.calc(...hands, first, true).tricks,
      drop: SimpleAB.calc(...hands, first, false).tricks,
    };
    searched.set(key, tricks);
  }
  return tricks;
}

const toFaces = (faces: Faces): Face[] => Card.FACES.filter((face) => faces & (1 << face));
