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
  /** In ms. Then only the layouts count that are solved for every card. */
  readonly timeLimit?: number;
}

const TIME_LIMIT = 8000;
/** Layouts worked on at a time: enough to keep all solvers busy. */
const PARALLEL_LAYOUTS = 4;

/**
 * Plays each candidate card in each sampled layout and compares the tricks it brings. `results` are the layouts
 * with the best card of each, `probes` the candidates by rules of thumb, an empty place for one that is not legal.
 * Answers a result for each candidate with its verdict, the best on average first, so that the first good one is the
 * card to play; where there is nothing to compare, the results as they are.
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

/** Whether the player to move wants many (1) or few (-1) of the tricks that are counted; in all-pass play it varies. */
function getWish({ is_allpass, is_misere, current, player }: RoundSnapshot): number {
  if (is_allpass) return 0;
  return (current === player) === is_misere ? -1 : 1;
}

/** The order of cards that bring the same: as a rule those first that rules of thumb like. */
function createRank(
  round: RoundSnapshot,
  probes: readonly (RoundResult | undefined)[],
): (result: RoundResult) => number {
  // Who plays misère has his cards in order there: he ducks from the top.
  if (round.is_misere && round.current === round.player) {
    const cards = probes.map((probe) => probe?.card);
    return ({ card }) => (cards.includes(card) ? cards.indexOf(card) : cards.length);
  }
  return isPartnerTaking(round) ? () => 0 : ({ isProbe }) => (isProbe ? 0 : 1);
}

/** Whether a defender's partner has the trick already: rules of thumb would take it from him. */
function isPartnerTaking({ table_moves, trump, current, player }: RoundSnapshot): boolean {
  if (table_moves.length === 0 || player === undefined || current === player) return false;
  const cards = table_moves.map(({ card }) => card);
  return table_moves[winner(cards, trump)].owner !== player;
}

const removeDuplicateResults = (probes: readonly (RoundResult | undefined)[]): RoundResult[] =>
  probes
    .filter((probe) => probe !== undefined)
    .filter((probe, i, all) => all.findIndex(({ card }) => card === probe.card) === i);

/** Leaves out the layouts in which the side to move can win or lose nothing. */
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

/** The tricks of each card over the layouts that were solved in time for every card. */
async function playAll(
  layouts: readonly RoundResult[],
  moves: readonly Card[],
  { signal, onProgress, timeLimit = TIME_LIMIT }: RefineOptions,
): Promise<ContractSet[]> {
  /** By layout, then by card. */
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

/** What the deal brings from the card on, its own trick included; none where the card does not fit the layout. */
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
