import { computed, observableRef, reaction, runInAction } from 'mobx';
import type { Convention } from '../../core/model/Convention';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundStateSerialized } from '../../core/object/RoundStateSerialized';
import { AllPassRules } from '../../core/service/rules/AllPassRules';
import { delay } from '../../core/utils/PromiseUtils';
import * as StateUtils from '../../core/utils/StateUtils';
import { BySide } from '../game/BySide';
import type { GameState } from '../game/GameState';
import { Side } from '../game/Side';
import * as RoundUtils from '../game/utils/RoundUtils';
import { PoolRoundResult } from './PoolRoundResult';
import { NO_POINTS, type PoolAmounts, type PoolSideResult } from './PoolSideResult';
import * as ScoreSheetConfigBuilder from './ScoreSheetConfigBuilder';

interface PoolDependencies {
  readonly game: Pick<GameState, 'id' | 'convention' | 'roundHistory'>;
  /** The number of decimal places of the scores, 0 to 2. The default is 0. */
  readonly decimalPlaces?: number;
  /** Set on the server. Deals are then scored without the pauses that keep a screen responsive. */
  readonly isUnseen?: boolean;
}

/** The deals of one game that have been scored. */
interface Scored {
  readonly game?: PoolDependencies['game'];
  /** How many deals of the game's history have been processed, including any that couldn't be scored. */
  readonly count: number;
  readonly results: ReadonlyMap<number, PoolRoundResult>;
}

const NOTHING_SCORED: Scored = { count: 0, results: new Map() };

/** Number of deals in a batch. After each batch, a pause lets the screen respond. */
const DEALS_PER_BATCH = 10;
/** Pause between two batches of deals, in ms. */
const BATCH_PAUSE = 20;

/**
 * The score sheet of an offline game or, on the server, of an online one. It follows the game's history and
 * scores each finished deal once.
 */
export class PoolModel {
  @observableRef private accessor last = NOTHING_SCORED;
  /**
   * Stops observing the game. Call this when an online table closes, so that the model can be freed. Tables
   * without a game share one placeholder, which would otherwise keep a reference to the model.
   */
  readonly dispose: () => void;

  constructor(private readonly dependencies: PoolDependencies) {
    // Each deal is scored as soon as it ends, so that no screen has to wait for the score sheet.
    this.dispose = reaction(
      () => ({ game: dependencies.game, history: dependencies.game.roundHistory }),
      ({ game, history }) => void this.#score(game, history),
      { fireImmediately: true },
    );
  }

  /** The scored deals of the current game. There are none yet if `last` belongs to an earlier game. */
  get #scored(): Scored {
    const { game } = this.dependencies;
    return this.last.game === game && this.last.count <= game.roundHistory.length
      ? this.last
      : NOTHING_SCORED;
  }

  get convention(): Convention {
    return this.dependencies.game.convention;
  }

  get sides(): readonly Side[] {
    return Side.ofTable(this.convention.numPlayers);
  }

  /** Whether some finished deals still have to be scored. */
  get isLoading(): boolean {
    return this.#scored.count < this.dependencies.game.roundHistory.length;
  }

  /** The results of the finished deals by deal number, oldest first. */
  get resultsByRound(): ReadonlyMap<number, PoolRoundResult> {
    return this.#scored.results;
  }

  /** What each side has added to the sheet, deal by deal. */
  @computed get resultListBySide(): BySide<readonly PoolSideResult[]> {
    const rounds = [...this.resultsByRound.values()];
    return BySide.create(this.sides, (side) => rounds.map((round) => round.results[side]!));
  }

  /** The current totals of each side's columns. */
  get resultsBySide(): BySide<PoolAmounts> {
    return this.#lastResult?.totals ?? BySide.create(this.sides, () => NO_POINTS);
  }

  /** How much each side's score has changed with the last deal. */
  @computed get lastScoresBySide(): BySide<number> {
    return BySide.create(this.sides, (side) => this.resultListBySide[side]?.at(-1)?.score ?? 0);
  }

  /** The current score of each side. */
  get sumScoresBySide(): BySide<number> {
    return this.#lastResult?.scores ?? BySide.create(this.sides, () => 0);
  }

  get #lastResult(): PoolRoundResult | undefined {
    return [...this.resultsByRound.values()].at(-1);
  }

  /** Whether the game is over because the pools are full. `undefined` while deals still have to be scored. */
  get isGameComplete(): boolean | undefined {
    if (this.isLoading) return undefined;
    const { name, pool, numPlayers } = this.convention;
    const pools = this.sides.map((side) => this.resultsBySide[side]!.pool);
    return name === 'Leningrad'
      ? pools.reduce((sum, each) => sum + each) >= pool * numPlayers
      : pools.every((each) => each >= pool);
  }

  /**
   * Returns the factor for the scores of a deal if everybody passes. The factor depends on the earlier deals.
   */
  getPassMultiplier = (roundNum: number): number => {
    const { convention, roundHistory } = this.dependencies.game;
    return new AllPassRules({ convention, roundHistory: roundHistory.slice(0, roundNum) }).multiplier;
  };

  async #score(game: PoolDependencies['game'], history: readonly RoundStateSerialized[]): Promise<void> {
    const { count, results: known } = this.#scored;
    const results = new Map(known);
    let previous = this.#lastResult;

    for (const [i, record] of history.slice(count).entries()) {
      if (i > 0 && i % DEALS_PER_BATCH === 0 && !this.dependencies.isUnseen) {
        await delay(BATCH_PAUSE);
        // If the game or its history has changed during the pause, a new call of `#score` has started and
        // replaces this one.
        if (this.dependencies.game !== game || game.roundHistory !== history) return;
      }
      const scored = this.#scoreDeal(record, previous);
      if (!scored || results.has(scored.roundNum)) continue;
      results.set(scored.roundNum, scored.result);
      previous = scored.result;
    }
    runInAction(() => {
      this.last = { game, count: history.length, results };
    });
  }

  /**
   * Computes the result of a deal. Returns `undefined` if the deal wasn't finished or its record is damaged.
   */
  #scoreDeal(record: RoundStateSerialized, previous: PoolRoundResult | undefined) {
    const { convention, sides, dependencies } = this;
    try {
      const round = StateUtils.deserializeSnapshot(record, convention);
      if (round.phase !== RoundPhase.COMPLETE) return undefined;
      const { roundNum } = round;
      const players = sides.map((side) => RoundUtils.toPlayer(side, convention.numPlayers, roundNum));
      const result = new PoolRoundResult({
        gameId: dependencies.game.id,
        config: ScoreSheetConfigBuilder.build(round, players),
        convention,
        passMultiplier: round.is_allpass ? this.getPassMultiplier(roundNum) : 1,
        sides,
        players,
        previous,
        get decimalPlaces() {
          return dependencies.decimalPlaces ?? 0;
        },
      });
      return { roundNum, result };
    } catch (error) {
      console.warn('WARN: a deal of the history cannot be scored', error);
      return undefined;
    }
  }
}
