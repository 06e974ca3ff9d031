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
  /** Of the scores, 0 to 2; 0 when left out. */
  readonly decimalPlaces?: number;
  /** There is no screen that waits for its turn. */
  readonly isUnseen?: boolean;
}

/** The deals of one game that are on the sheet. */
interface Scored {
  readonly game?: PoolDependencies['game'];
  /** How many records of its history have been looked at. */
  readonly count: number;
  readonly results: ReadonlyMap<number, PoolRoundResult>;
}

const NOTHING_SCORED: Scored = { count: 0, results: new Map() };

/** Deals scored in one go, and the pause in ms that leaves the screen its turn. */
const DEALS_PER_BATCH = 10;
const BATCH_PAUSE = 20;

/** The score sheet of an offline game. It follows the game and scores each finished deal once. */
export class PoolModel {
  @observableRef private accessor last = NOTHING_SCORED;
  /** Stops following the game. One that has not begun outlives its table, and would keep it in memory. */
  readonly dispose: () => void;

  constructor(private readonly dependencies: PoolDependencies) {
    // Within the step that ends a deal, so that no screen shows the sheet as loading.
    this.dispose = reaction(
      () => ({ game: dependencies.game, history: dependencies.game.roundHistory }),
      ({ game, history }) => void this.#score(game, history),
      { fireImmediately: true },
    );
  }

  /** The deals of the game at hand, whatever game was there before. */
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

  /** Whether finished deals wait to be scored. */
  get isLoading(): boolean {
    return this.#scored.count < this.dependencies.game.roundHistory.length;
  }

  /** The scored deals by their numbers, in the order played. */
  get resultsByRound(): ReadonlyMap<number, PoolRoundResult> {
    return this.#scored.results;
  }

  /** Each side's lines, deal by deal. */
  @computed get resultListBySide(): BySide<readonly PoolSideResult[]> {
    const rounds = [...this.resultsByRound.values()];
    return BySide.create(this.sides, (side) => rounds.map((round) => round.results[side]!));
  }

  /** Each side's columns summed. */
  get resultsBySide(): BySide<PoolAmounts> {
    return this.#lastResult?.totals ?? BySide.create(this.sides, () => NO_POINTS);
  }

  /** Each side's score of the last deal. */
  @computed get lastScoresBySide(): BySide<number> {
    return BySide.create(this.sides, (side) => this.resultListBySide[side]?.at(-1)?.score ?? 0);
  }

  /** How the sides stand. */
  get sumScoresBySide(): BySide<number> {
    return this.#lastResult?.scores ?? BySide.create(this.sides, () => 0);
  }

  get #lastResult(): PoolRoundResult | undefined {
    return [...this.resultsByRound.values()].at(-1);
  }

  /** Whether the pool is closed; not known while deals wait to be scored. */
  get isGameComplete(): boolean | undefined {
    if (this.isLoading) return undefined;
    const { name, pool, numPlayers } = this.convention;
    const pools = this.sides.map((side) => this.resultsBySide[side]!.pool);
    return name === 'Leningrad'
      ? pools.reduce((sum, each) => sum + each) >= pool * numPlayers
      : pools.every((each) => each >= pool);
  }

  /** What the scores of a deal are multiplied by if it is an all-pass one, as when it was played. */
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
        // The game has gone on meanwhile, and with it another call.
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

  /** None for a record that is not that of a finished deal. */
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
