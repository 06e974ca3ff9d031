// The score sheet is a page on which every side has columns for its points:
//
// - pool: points for contracts made. The game is over when the pools are full.
// - heap: penalty points, above all for contracts that failed.
// - whists against each of the other sides: points won from that side.
//
// After a deal, each side adds points to its own columns. The class `ScoreSheet` computes them:
//
//     result of the deal    declarer                  defenders
//     contract made         pool                      whists against the declarer for their tricks;
//                                                     heap if they have taken too few
//     contract failed       heap per missing trick    whists against the declarer for their tricks
//                                                     and for each trick that the declarer is short of
//     nobody whisted        pool                      nothing, or a few whists for half-whist
//     misère                pool if made, otherwise   nothing
//                           heap per trick taken
//     given up              heap for three tricks     nothing
//
// If only one defender whists, the tricks of both defenders usually count for that player.
//
// In an all-pass deal there is no declarer. A player without a trick gets points in the pool, unless they sat
// the deal out. The others get heap for their tricks. Only the Rostov rules are different: tricks cost no
// heap, but the sides with the fewest tricks get whists against the others.
//
// For example, South plays six spades under the Sochi rules, and both defenders whist. South takes 7 tricks,
// West 1 and East 2. A six is worth 2 points: 2 in the pool, and 2 whists for each trick of a defender. The
// defenders should have taken 4 tricks, 2 each. West is the one who is short, by one trick, and pays half of
// the 2 points for it:
//
//              pool   heap   whists against South
//     South    2
//     West            1      2
//     East                   4
//
// Other files do the rest of the scoring: `AdjustmentModel` shares out points that don't fit into a pool,
// `PoolRoundResult` adds up the columns, and `calcScore` turns the totals into each side's score.

import type { Convention } from '../../core/model/Convention';
import { Player } from '../../core/model/Player';
import { BySide } from '../game/BySide';
import type { Side } from '../game/Side';
import { once } from '../utils/once';
import * as AdjustmentModel from './AdjustmentModel';
import { getWhistColumn } from './PoolRoundResultUtil';
import { NO_POINTS, type PoolAmounts } from './PoolSideResult';
import type { ScoreSheetConfig } from './ScoreSheetConfigBuilder';

export interface ScoreSheetInput {
  readonly config: ScoreSheetConfig;
  readonly convention: Convention;
  /** The factor for the scores of an all-pass deal. */
  readonly passMultiplier: number;
  readonly sides: readonly Side[];
  /** The seat of each side in this deal, or 3 for a side that sat it out. */
  readonly players: readonly Player[];
  /** The pool of each side before this deal. */
  readonly poolBySide: BySide<number>;
}

/** What one seat adds to its columns. In `whists`, `on` is the seat from which the whists are won. */
interface Entry {
  readonly pool?: number;
  readonly heap?: number;
  readonly whists?: readonly { readonly on: Player; readonly amount: number }[];
}

/** Computes what the sides add to the score sheet after a deal. */
export class ScoreSheet {
  constructor(private readonly input: ScoreSheetInput) {}

  /**
   * What each side adds to the sheet for this deal, after points that don't fit into a pool have been shared
   * out.
   */
  @once get results(): BySide<PoolAmounts> {
    const { convention, sides, poolBySide } = this.input;
    return AdjustmentModel.adjust({ sideResults: this.baseResults, poolBySide, convention, sides });
  }

  /** What each side has earned in this deal, before points that don't fit into a pool are shared out. */
  @once get baseResults(): BySide<PoolAmounts> {
    const { current_bid, is_giveup, is_both_pass } = this.input.config;
    if (current_bid.is_pass) return this.calcAllPass();
    if (is_giveup) return this.calcGiveUp();
    if (is_both_pass) return this.calcBothPass();
    return current_bid.is_misere ? this.calcMisere() : this.calcNonMisere();
  }

  /** The number of tricks in the contract. 0 means misère. */
  get contract(): number {
    return this.input.config.current_bid.bc;
  }

  /** The declarer's seat. */
  get player(): Player | undefined {
    return this.input.config.current_bid.owner;
  }

  calcAllPass(): BySide<PoolAmounts> {
    const { convention, players, passMultiplier } = this.input;
    const { passoutTrickToPool, passoutTrickToHeap, passoutTrickToWhist } = convention;
    const fewest = Math.min(...players.map((player) => this.#tricks(player)));
    const sharing = players.filter((player) => this.#tricks(player) === fewest).length;
    const amnesty = convention.pass_amnesty ? fewest : 0;

    return this.#write((player) => {
      const tricks = this.#tricks(player);
      const pool = tricks === 0 && player !== Player.TALON ? passoutTrickToPool * passMultiplier : 0;
      if (passoutTrickToWhist === 0) {
        const heap = tricks > 0 ? (tricks - amnesty) * passoutTrickToHeap * passMultiplier : 0;
        return { pool, heap };
      }
      const losers = tricks === fewest ? players.filter((other) => this.#tricks(other) > fewest) : [];
      const whists = losers.map((on) => ({
        on,
        amount: (this.#tricks(on) * passoutTrickToWhist) / sharing,
      }));
      return { pool, whists };
    });
  }

  calcGiveUp(): BySide<PoolAmounts> {
    const { contractTrickToHeap } = this.input.convention;
    return this.#write((player) =>
      player === this.player ? { heap: 3 * contractTrickToHeap[this.contract] } : {},
    );
  }

  calcBothPass(): BySide<PoolAmounts> {
    const { config, convention } = this.input;
    const { contractFulfillToPool, contractTrickToWhist, whistTricksToFulfill } = convention;
    const { contract } = this;
    return this.#write((player) => {
      if (player === this.player) return { pool: contractFulfillToPool[contract] };
      if (!config.bidReply.get(player)?.is_halfwhist) return {};
      return this.#onDeclarer((contractTrickToWhist[contract] / 2) * whistTricksToFulfill[contract]);
    });
  }

  calcMisere(): BySide<PoolAmounts> {
    const { contractFulfillToPool, contractTrickToHeap } = this.input.convention;
    return this.#write((player) => {
      if (player !== this.player) return {};
      const tricks = this.#tricks(player);
      return tricks === 0 ? { pool: contractFulfillToPool[0] } : { heap: contractTrickToHeap[0] * tricks };
    });
  }

  calcNonMisere(): BySide<PoolAmounts> {
    const isMade = this.#tricks(this.player) >= this.contract;
    return isMade ? this.calcContractFulfilled() : this.calcContractNonFulfilled();
  }

  calcContractFulfilled(): BySide<PoolAmounts> {
    const { config, convention } = this.input;
    const { contract } = this;
    const perTrick = convention.contractTrickToWhist[contract];
    const owed = convention.whistTricksToFulfill[contract];
    const penalty = convention.contractWhistToHeap[contract] * (this.#isWholePenalty ? 1 : 0.5);

    return this.#write((player) => {
      if (player === this.player) return { pool: convention.contractFulfillToPool[contract] };
      if (player === Player.TALON) return {};

      const own = this.#tricks(player);
      const together = own + this.#tricks(this.#partner(player));
      if (config.is_both_whist) {
        const short = together < owed ? Math.max(0, this.#quota(player) - own) : 0;
        return { ...this.#onDeclarer(perTrick * own), heap: Math.trunc(short * penalty) };
      }
      if (!config.bidReply.get(player)?.is_whist) return {};
      const short = Math.max(0, owed - together);
      return { ...this.#onDeclarer(perTrick * together), heap: Math.trunc(short * penalty) };
    });
  }

  calcContractNonFulfilled(): BySide<PoolAmounts> {
    const { config, convention } = this.input;
    const { contract } = this;
    const perTrick = convention.contractTrickToWhist[contract];
    const undertricks = contract - this.#tricks(this.player);
    const consolation = perTrick * undertricks;

    const forTricks = (player: Player): number => {
      if (player === Player.TALON) return 0;
      const own = perTrick * this.#tricks(player);
      if (config.is_both_whist) return own;
      const together = own + perTrick * this.#tricks(this.#partner(player));
      if (convention.gentlemen) return together / 2;
      return config.bidReply.get(player)?.is_whist ? together : 0;
    };
    return this.#write((player) =>
      player === this.player
        ? { heap: convention.contractTrickToHeap[contract] * undertricks }
        : this.#onDeclarer(forTricks(player) + consolation),
    );
  }

  /** Whether defenders pay the full penalty for each missing trick, not half of it. */
  get #isWholePenalty(): boolean {
    return this.input.convention.responsible || this.contract === 9;
  }

  /**
   * The number of tricks that a defender has to take if both whist: half of the tricks that both have to take
   * together. If that is a single trick, the second defender has to take it.
   */
  #quota(player: Player): number {
    const owed = this.input.convention.whistTricksToFulfill[this.contract];
    if (owed !== 1) return Math.trunc(owed / 2);
    return player === Player.after(this.player ?? 0) ? 0 : 1;
  }

  /** Returns the seat of the defender who plays with `player`. In a game for two, this may be the dummy. */
  #partner(player: Player): Player {
    return Player.ALL.find((other) => other !== player && other !== this.player) ?? player;
  }

  #tricks(player: Player | undefined): number {
    return this.input.config.tricks[player ?? Player.TALON] ?? 0;
  }

  #onDeclarer(amount: number): Entry {
    return { whists: [{ on: this.player ?? Player.TALON, amount }] };
  }

  /** Computes what each side adds to its columns. `getEntry` returns what a seat has earned. */
  #write(getEntry: (player: Player) => Entry): BySide<PoolAmounts> {
    const { sides, players } = this.input;
    return BySide.create(sides, (side) => {
      const { pool = 0, heap = 0, whists = [] } = getEntry(players[sides.indexOf(side)]);
      const line = { ...NO_POINTS, pool, heap };
      for (const { on, amount } of whists) {
        line[getWhistColumn(side, sides[players.indexOf(on)], sides.length)] += amount;
      }
      return line;
    });
  }
}
