// The refiner chooses one card when a bot has several to consider.
//
// A solved layout of the hidden cards only names its own best card, and every layout may name a different
// one. So the refiner takes all these cards and the ones proposed by rules of thumb, plays each of them in
// every layout, and notes the number of tricks (`ContractSet`). Cards times layouts can mean hundreds of
// positions to solve, so this is the slowest part of a bot's turn and has a time limit.
//
// Once the numbers of tricks are known, filters reject some of the cards (`filterContracts`). The first
// filter compares the numbers. Unless exactly one card is left, a second one applies general rules to the
// current trick. Each rule has a number that tells why a card was rejected.

import type { Card } from '../../model/Card';
import type { RoundResult } from '../../model/RoundResult';
import type { RoundSnapshot } from '../../model/RoundSnapshot';
import { withinTime } from '../../utils/PromiseUtils';
import * as StateResultUtils from '../../utils/StateResultUtils';
import * as StateUtils from '../../utils/StateUtils';
import { winner } from '../../utils/trickRules';
import type { EvaluationOptions } from '../evolution/EvaluationOptions';
import { ContractSet } from './ContractSet';
import { filterContracts } from './filterContracts';

interface RefineOptions extends EvaluationOptions {
  /**
   * How long the comparison may take, in ms. When the time is up, the layouts that have been solved for every
   * card decide.
   */
  readonly timeLimit?: number;
}

const TIME_LIMIT = 8000;
/** Number of layouts that are worked on at the same time, enough to keep all solvers busy. */
const PARALLEL_LAYOUTS = 4;

/**
 * Compares cards by playing them in many layouts. `results` are the solved layouts, each with its best card.
 * `probes` are the cards that rules of thumb propose, with `undefined` for illegal ones. Returns one result
 * for each card, in order of preference, which tells whether the card was rejected. The bot should play the
 * first card that wasn't. If there is nothing to compare, returns all `results` unrated.
 */
export async function refine(
  round: RoundSnapshot,
  results: readonly RoundResult[],
  probes: readonly (RoundResult | undefined)[],
  options: RefineOptions = {},
): Promise<RoundResult[]> {
  if (results.length === 0) {
    const text = `Passed empty array or null ${round.print()}`;
    console.error(text);
    throw new Error(text);
  }
  const leaveAsIs = (why: string) => {
    for (const result of results) result.setRefinerData({ type: 'NOT_APPLIED', why });
    return [...results];
  };

  const layouts = round.is_allpass ? results : dropDecided(round, results);
  if (layouts.length === 0) return leaveAsIs('nothing to refine');
  const named = [...layouts, ...removeDuplicateResults(probes)];
  const moves = [...new Set(named.map(({ card }) => card))].sort((a, b) => a - b);
  if (moves.length === 1) return leaveAsIs('all results have same solution - nothing to refine');

  const sets = await playAll(layouts, moves, options);
  if (sets.length === 0) return leaveAsIs('all filtered');
  filterContracts(round, sets);
  const wish = getWish(round);
  const rank = createRank(round, probes);
  return sets
    .map((set) => ({ set, result: named.find(({ card }) => card === set.move)! }))
    .sort((a, b) => wish * (b.set.average - a.set.average) || rank(a.result) - rank(b.result))
    .map(({ set, result }) => {
      result.setRefinerData({ type: 'APPLIED', with: set });
      return result;
    });
}

/**
 * Whether results with more tricks are better for the current player (1) or worse (-1). In an all-pass deal
 * it is 0, because the results may count the tricks of different players.
 */
function getWish({ is_allpass, is_misere, current, player }: RoundSnapshot): number {
  if (is_allpass) return 0;
  return (current === player) === is_misere ? -1 : 1;
}

/**
 * Returns a function that decides the order of cards with the same average number of tricks or, in an
 * all-pass deal, of all cards. Usually those that only rules of thumb proposed come first.
 */
function createRank(
  round: RoundSnapshot,
  probes: readonly (RoundResult | undefined)[],
): (result: RoundResult) => number {
  // For the declarer of a misère, the rules of thumb list the cards from best to worst.
  if (round.is_misere && round.current === round.player) {
    const cards = probes.map((probe) => probe?.card);
    return ({ card }) => (cards.includes(card) ? cards.indexOf(card) : cards.length);
  }
  return isPartnerTaking(round) ? () => 0 : ({ isProbe }) => (isProbe ? 0 : 1);
}

/**
 * Whether the current player is a defender whose partner is winning the trick. The rules of thumb ignore
 * this, and may propose a card that beats the partner's.
 */
function isPartnerTaking({ table_moves, trump, current, player }: RoundSnapshot): boolean {
  if (table_moves.length === 0 || player === undefined || current === player) return false;
  const cards = table_moves.map(({ card }) => card);
  return table_moves[winner(cards, trump)].owner !== player;
}

const removeDuplicateResults = (probes: readonly (RoundResult | undefined)[]): RoundResult[] =>
  probes
    .filter((probe) => probe !== undefined)
    .filter((probe, i, all) => all.findIndex(({ card }) => card === probe.card) === i);

/**
 * Leaves out hopeless layouts: every card leads to a bad result for the current player, so these layouts
 * don't help to choose one.
 */
function dropDecided(round: RoundSnapshot, results: readonly RoundResult[]): RoundResult[] {
  const { current, player, is_misere, remainTricks } = round;
  const contracts = results.map(({ contract }) => contract);
  if (current !== player) {
    const lost = is_misere ? 0 : remainTricks;
    return results.filter(({ contract }) => contract !== lost);
  }
  if (is_misere)
    return contracts.includes(0) ? results.filter(({ contract }) => contract === 0) : [...results];
  return results.filter(({ contract }) => contract !== 0);
}

/** Plays each card in each layout. Only layouts that are solved in time for all cards count. */
async function playAll(
  layouts: readonly RoundResult[],
  moves: readonly Card[],
  { signal, onProgress, timeLimit = TIME_LIMIT }: RefineOptions,
): Promise<ContractSet[]> {
  /** The results of the layouts solved so far, indexed by layout and then by card. */
  const solved: (readonly (RoundResult | undefined)[])[] = [];
  const waiting = layouts.entries();
  let done = 0;
  const work = async (signal: AbortSignal) => {
    for (const [i, { state }] of waiting) {
      const results = await Promise.all(moves.map((move) => play(state, move, signal)));
      if (!results.some((result) => result?.isUnsolved)) solved[i] = results;
      onProgress?.(++done / layouts.length);
    }
  };
  await withinTime(
    (signal) => Promise.all(Array.from({ length: PARALLEL_LAYOUTS }, () => work(signal))),
    timeLimit,
    signal,
  );

  return moves.flatMap((move, i) => {
    const results = solved.flatMap((layout) => layout[i] ?? []);
    if (results.length === 0) return [];
    const set = new ContractSet({ move, player: results[0].state.player });
    for (const result of results) set.addResult(result);
    return [set];
  });
}

/**
 * Plays a card in a layout and solves the rest. The trick to which the card belongs is counted, too. Returns
 * `undefined` if the card can't be played in the layout.
 */
async function play(
  layout: RoundSnapshot,
  card: Card,
  signal: AbortSignal,
): Promise<RoundResult | undefined> {
  const next = StateUtils.evaluateMove(layout, card);
  if (!next.isValidFinal) return undefined;
  const result = await StateResultUtils.calc(next, { card }, { signal });
  const isTaken = next.table_cards.length === 0 && next.turn_history.at(-1)?.take === next.player;
  if (isTaken) result.increaseContractByOne();
  return result;
}
