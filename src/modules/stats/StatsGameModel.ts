import { action, observableRef, when } from 'mobx';
import { Player } from '../../core/model/Player';
import type { Round } from '../../core/model/Round';
import { RoundPhase } from '../../core/model/RoundPhase';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import { serializeConvention } from '../../core/utils/ConventionUtils';
import * as StatePlayerUtils from '../../core/utils/StatePlayerUtils';
import * as StateUtils from '../../core/utils/StateUtils';
import type { BySide } from '../game/BySide';
import type { GameState } from '../game/GameState';
import { Side } from '../game/Side';
import * as RoundUtils from '../game/utils/RoundUtils';
import { GameStats, type RoundStats, type RoundStatsType } from '../persistence/data/GameStats';
import type { StorageApi } from '../persistence/StorageApi';
import { StorageKey, StoredKey } from '../persistence/StorageKey';
import type { StorageProxy } from '../persistence/StorageProxy';
import type { PoolModel } from '../pool/PoolModel';
import type { PoolSideResult } from '../pool/PoolSideResult';
import { CheatHintProvider } from '../round/provider/CheatHintProvider';
import { RulesGuard } from '../round/provider/RulesGuard';

export interface StatsGameDependencies {
  readonly game: GameState;
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly resultsByRound: PoolModel['resultsByRound'];
  /** The ratings of the opponents. */
  readonly ratingBySide: BySide<number>;
  readonly isGameComplete: boolean | undefined;
}

/** Maximum number of simulated bids: two for each player. */
const MAX_CHEAT_BIDS = 6;

/** Keeps the statistics of one offline game: a record with the user's results in each deal. */
export class StatsGameModel {
  /** The records of deals that were already stored when the app opened this game. */
  @observableRef private accessor loadedRounds: readonly RoundStats[] = [];
  /** The records of deals that have been added since the app opened this game. */
  @observableRef accessor rounds: readonly RoundStats[] = [];
  readonly #storage: StorageApi<GameStats>;
  /**
   * Resolves when the stored records have been read. `undefined` after a failure, so that the next deal tries
   * again.
   */
  #loading?: Promise<void>;
  /** The numbers of the deals that are being recorded. */
  readonly #pending = new Set<number>();
  /**
   * Whether the last deal has ended the game. Kept here because the score sheet may soon show another game.
   */
  #isClosed = false;

  constructor(private readonly dependencies: StatsGameDependencies) {
    const { game, storage } = dependencies;
    this.#storage = storage.api(StoredKey.postfix(StorageKey.KEY_GAME_STATS, game.id ?? ''), GameStats);
    void this.#load();
    bind(
      () => (game.isRoundComplete ? game.round : undefined),
      (finished) => {
        if (finished) this.computeAndSaveRound(finished).catch(() => {});
      },
    );
  }

  get game(): GameState {
    return this.dependencies.game;
  }

  /** The records of all deals. If a deal has both a stored and a new record, only the new one is listed. */
  get totalRounds(): readonly RoundStats[] {
    const numbers = new Set(this.rounds.map((stats) => stats.num));
    return [...this.loadedRounds.filter((stats) => !numbers.has(stats.num)), ...this.rounds];
  }

  get gameStats(): GameStats {
    const { ratingBySide, isGameComplete } = this.dependencies;
    const rated = Side.ALL.filter((side) => ratingBySide[side] !== undefined);
    return {
      convention: serializeConvention(this.game.convention),
      id: this.game.id ?? '',
      isComplete: this.#isClosed || isGameComplete === true,
      ratingBySide: new Map(rated.map((side) => [side, ratingBySide[side]!])),
      rounds: this.totalRounds,
    };
  }

  #load(): Promise<void> {
    return (this.#loading ??= this.#readRounds());
  }

  /** If there are no stored records or they are damaged, the game counts as new. */
  async #readRounds(): Promise<void> {
    try {
      if (!this.game.isDummy) this.#setLoadedRounds((await this.#storage.get()).rounds);
    } catch {
      // The store may have failed only for a moment, so the records are read again after the next deal.
      this.#loading = undefined;
    }
  }

  @action #setLoadedRounds(rounds: readonly RoundStats[]): void {
    this.loadedRounds = rounds;
  }

  async #save(stats: RoundStats): Promise<void> {
    this.#setRoundStats(stats);
    await this.#storage.set(this.gameStats);
  }

  @action #setRoundStats(stats: RoundStats): void {
    const place = this.rounds.findIndex(({ num }) => num === stats.num);
    this.rounds = place < 0 ? [...this.rounds, stats] : this.rounds.with(place, stats);
  }

  /**
   * Records a deal, finished or not. Rejects if it has been recorded before. The bids that the players would
   * have made with all cards open take a while to compute, so they are added to the record later.
   */
  async computeAndSaveRound(round: Round): Promise<void> {
    await this.#load();
    const num = round.roundNum;
    const isKnown = this.#pending.has(num) || this.totalRounds.some((stats) => stats.num === num);
    if (isKnown || round.isDummy || this.game.isDummy) throw new Error('round exitsts or dummy');
    this.#pending.add(num);
    try {
      const stats = await this.calcRoundStats(round);
      // If this record can't be stored now, it is stored together with the next one.
      await this.#save(stats).catch(noop);
      const user = this.#getUser(round);
      if (user === Player.TALON) return;
      const bids = await computeCheatBids(round, user);
      await this.#save({ ...stats, base_cheat_bid: bids.base, final_cheat_bid: bids.final });
    } finally {
      this.#pending.delete(num);
    }
  }

  /** Call this when another game replaces this one. Records the current deal if this game isn't over. */
  async onGameSwitch(): Promise<void> {
    if (this.dependencies.isGameComplete === false) await this.computeAndSaveRound(this.game.round);
  }

  async calcRoundStats(round: Round): Promise<RoundStats> {
    if (round.phase === RoundPhase.COMPLETE) {
      await when(() => this.getUserSideResult(round) !== undefined);
      this.#isClosed = this.dependencies.isGameComplete === true;
    }
    const user = this.#getUser(round);
    const isSeated = user !== Player.TALON;
    return {
      num: round.roundNum,
      type: this.getRoundType(round, user),
      user_take: round.tricks[user],
      user_score: this.getUserScore(round),
      user_skip: round.isSkipped,
      hint_used: round.hints,
      current_bid: round.current_bid.serialize(),
      trade_highest: isSeated ? StatePlayerUtils.getPlayerHighestBid(round, user).serialize() : undefined,
    };
  }

  /** Returns the user's part in a deal. */
  getRoundType(round: Round, user: Player): RoundStatsType {
    if (round.phase !== RoundPhase.COMPLETE) return { type: 'IN_PROGRESS' };
    if (round.is_allpass) return { type: 'ALL_PASS' };
    if (round.player === user || this.isPlayerGiveUp(round)) return { type: 'PLAYER' };
    if (user === Player.TALON) return { type: 'TALON' };
    if (!StatePlayerUtils.getBidReply(round, user).is_whist) return { type: 'PASS' };

    const tricks = round.tricks[round.player ?? Player.TALON];
    const isMade = round.is_misere ? tricks === 0 : tricks >= round.current_bid.bc;
    if (!isMade) return { type: 'WHIST', o: 'WIN_REMISE' };
    const isEven = round.is_misere || this.getUserHeap(round) === 0;
    return { type: 'WHIST', o: isEven ? 'EVEN_GAME' : 'LOST_HEAP' };
  }

  isPlayerGiveUp(round: Round): boolean {
    return round.isGiveUp && this.getUserScore(round) < 0;
  }

  getUserScore(round: Round): number {
    return this.getUserSideResult(round)?.score ?? 0;
  }

  getUserHeap(round: Round): number {
    return this.getUserSideResult(round)?.heap ?? 0;
  }

  /**
   * The user's result on the score sheet. `undefined` until the deal has been scored, or if the sheet already
   * shows another game.
   */
  getUserSideResult(round: Round): PoolSideResult | undefined {
    const result = this.dependencies.resultsByRound.get(round.roundNum);
    return result?.gameId === this.game.id ? result?.results.South : undefined;
  }

  #getUser(round: Round): Player {
    return RoundUtils.toPlayer('South', this.game.convention.numPlayers, round.roundNum);
  }
}

/** Simulates the bidding as if all players saw all cards. Returns the user's first and last bid. */
async function computeCheatBids(round: Round, user: Player): Promise<{ base?: string; final: string }> {
  const copy = StateUtils.initial(round);
  const bidder = new CheatHintProvider({
    round: copy,
    guard: new RulesGuard({ state: copy }),
    isBackground: true,
  });
  let base: string | undefined;
  for (let i = 0; i < MAX_CHEAT_BIDS && copy.phase === RoundPhase.TRADE_START; i++) {
    const { bid } = await bidder.provideBid();
    if (!bid) break;
    if (copy.current === user) base ??= bid.serialize();
    copy.appendBid(bid);
  }
  return { base, final: StatePlayerUtils.getBid(copy, user).serialize() };
}
