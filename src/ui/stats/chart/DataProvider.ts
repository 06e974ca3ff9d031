import { computed } from 'mobx';
import type { BidType } from '../../../core/model/BidType';
import { LanguageTranslations, type TextKey } from '../../../modules/locale/LanguageTranslations';
import type { RoundStats, WhistOutcome } from '../../../modules/persistence/data/GameStats';
import type { PickerOption } from '../../components/PickerOption';
import { type BarItem, ChartColors, type PieItem } from './ChartItem';
import { bidType, type RoundsModel } from './RoundsModel';

/** The deals that are counted in the chart of contracts. */
export type ContractDisplayMode = 'ALL_CONTRACTS' | 'PLAYED_CONTRACTS' | 'WHISTED_CONTRACTS';

interface DataInput {
  readonly rounds: RoundsModel;
  readonly contractDisplayMode: ContractDisplayMode;
  /** The games haven't been read yet. */
  readonly isLoading: boolean;
  /** The games couldn't be read. */
  readonly isFailed?: boolean;
}

const texts = LanguageTranslations;

const CONTRACTS: readonly (readonly [BidType, TextKey])[] = [
  ['SIX', 'STATS_LABEL_DEALS_SIX'],
  ['SEVEN', 'STATS_LABEL_DEALS_SEVEN'],
  ['EIGHT', 'STATS_LABEL_DEALS_EIGHT'],
  ['NINE', 'STATS_LABEL_DEALS_NINE'],
  ['TEN', 'STATS_LABEL_DEALS_TEN'],
  ['misere', 'STATS_LABEL_DEALS_MISERE'],
  ['pass', 'STATS_LABEL_DEALS_PASS'],
];

/** Computes the numbers in the statistics, except the rating. */
export class DataProvider {
  constructor(private readonly input: DataInput) {}

  get isLoading(): boolean {
    return this.input.isLoading;
  }

  get isFailed(): boolean {
    return this.input.isFailed ?? false;
  }

  get numRounds(): number {
    return this.#rounds.length;
  }

  /** Number of games. 0 if only the game in progress is shown. */
  get numGames(): number {
    const { isCurrentGame, allStats } = this.input.rounds.input;
    return isCurrentGame ? 0 : allStats.length;
  }

  /** Number of deals, grouped by what the user did in them, for example made a contract or whisted. */
  get roundsData(): readonly BarItem[] {
    const spread = this.#spread;
    const { won, lost, whist, neutral, allPass, incomplete } = ChartColors;
    const data = [
      { label: texts.STATS_LABEL_DEAL_WON, value: spread.wonRounds.length, color: won },
      { label: texts.STATS_LABEL_DEAL_LOST, value: spread.lostRounds.length, color: lost },
      { label: texts.STATS_LABEL_DEAL_WHISTED, value: spread.whistedRounds.length, color: whist },
      { label: texts.STATS_LABEL_DEAL_PASSED, value: spread.passedRounds.length, color: neutral },
      { label: texts.STATS_LABEL_DEAL_ALL_PASS, value: spread.allpassRounds.length, color: allPass },
    ];
    if (this.input.rounds.input.isCurrentGame) return data;
    const value = spread.incompleteRounds.length;
    return [...data, { label: texts.STATS_LABEL_DEAL_INCOMPLETE, value, color: incomplete }];
  }

  get numWhists(): number {
    return this.#spread.sumWhists;
  }

  /** The user's whists, grouped by what they did in the deals, for example made a contract or whisted. */
  get whistsData(): readonly BarItem[] {
    const spread = this.#spread;
    const bars: readonly (readonly [string, number])[] = [
      [texts.STATS_LABEL_WHIST_WON, spread.wonWhists],
      [texts.STATS_LABEL_WHIST_LOST, spread.lostWhists],
      [texts.STATS_LABEL_WHIST_GAINED_WHISTED, spread.gainedWhistWhists],
      [texts.STATS_LABEL_WHIST_GAINED_PASSED, spread.gainedPassWhists],
      [texts.STATS_LABEL_WHIST_ALL_PASS, spread.allpassWhists],
    ];
    return bars.map(([label, value]) => ({
      label,
      value,
      color: value > 0 ? ChartColors.won : ChartColors.lost,
    }));
  }

  /**
   * How often the user played a contract and made it, and how often a player who sees all cards could have.
   */
  get effTradeData(): readonly BarItem[] {
    const won = this.#spread.wonRounds.length;
    const didBid = won + this.#spread.lostRounds.length;
    const canBid = count(this.#rounds, ({ base_cheat_bid }) => isContract(base_cheat_bid));
    const canWin = count(this.#rounds, ({ final_cheat_bid }) => isContract(final_cheat_bid));
    return [
      { label: texts.STATS_LABEL_TOTAL_ROUNDS, value: this.numRounds, color: ChartColors.neutral },
      { label: texts.STATS_LABEL_CANBID_ROUNDS, value: canBid, color: ChartColors.whist },
      { label: texts.STATS_LABEL_CANWIN_ROUNDS, value: canWin, color: ChartColors.whist },
      { label: texts.STATS_LABEL_DIDBID_ROUNDS, value: didBid, color: ChartColors.didBid },
      { label: texts.STATS_LABEL_DIDWIN_ROUNDS, value: won, color: ChartColors.won },
    ];
  }

  /**
   * How many deals the user won, lost or didn't play, in percent. Deals that the user passed or skipped count
   * as not played.
   */
  get fullfillData(): readonly PieItem[] {
    const played = this.#rounds.filter(
      ({ type, user_skip }) => !user_skip && ['PLAYER', 'WHIST', 'ALL_PASS'].includes(type.type),
    );
    const won = count(played, ({ user_score }) => user_score >= 0);
    const share = (part: number) => toPercent(part, this.numRounds);
    return [
      { name: texts.STATS_LABEL_PLAYED_WON, value: share(won), color: ChartColors.won },
      { name: texts.STATS_LABEL_PLAYED_LOST, value: share(played.length - won), color: ChartColors.lost },
      {
        name: texts.STATS_LABEL_NOT_PLAYED,
        value: share(this.numRounds - played.length),
        color: ChartColors.neutral,
      },
    ];
  }

  /** How the deals ended in which the user whisted, in percent. */
  get whistedData(): readonly PieItem[] {
    const { whistedRounds } = this.#spread;
    const share = (outcome: WhistOutcome) =>
      toPercent(
        count(whistedRounds, ({ type }) => type.type === 'WHIST' && type.o === outcome),
        whistedRounds.length,
      );
    return [
      { name: texts.STATS_LABEL_WHISTED_WON, value: share('WIN_REMISE'), color: ChartColors.won },
      { name: texts.STATS_LABEL_WHISTED_LOST, value: share('LOST_HEAP'), color: ChartColors.lost },
      { name: texts.STATS_LABEL_WHISTED_EVEN, value: share('EVEN_GAME'), color: ChartColors.neutral },
    ];
  }

  get dealsOptions(): readonly PickerOption<ContractDisplayMode>[] {
    return [
      { value: 'ALL_CONTRACTS', label: texts.STATS_LABEL_DEALS_RESULTS_OPTION_ALL },
      { value: 'PLAYED_CONTRACTS', label: texts.STATS_LABEL_DEALS_RESULTS_OPTION_PLAYED },
      { value: 'WHISTED_CONTRACTS', label: texts.STATS_LABEL_DEALS_RESULTS_OPTION_WHISTED },
    ];
  }

  /** Number of deals for each contract. If only deals that the user defended count, all-pass is left out. */
  @computed get dealsData(): readonly BarItem[] {
    const { contractDisplayMode: mode, rounds } = this.input;
    return CONTRACTS.filter(([type]) => type !== 'pass' || mode !== 'WHISTED_CONTRACTS').map(
      ([type, label]) => ({
        label: texts[label],
        ...countContract(rounds.roundsByContract.get(type)!, mode),
      }),
    );
  }

  get #rounds(): readonly RoundStats[] {
    return this.input.rounds.rounds;
  }

  get #spread() {
    return this.input.rounds.roundsSpreadAll;
  }
}

function countContract(rounds: readonly RoundStats[], mode: ContractDisplayMode): Omit<BarItem, 'label'> {
  if (mode === 'ALL_CONTRACTS') return { value: rounds.length, color: ChartColors.allContracts };
  if (mode === 'PLAYED_CONTRACTS') {
    const played = rounds.filter(({ type }) => type.type === 'PLAYER' || type.type === 'ALL_PASS');
    const valueB = count(played, ({ user_score }) => user_score < 0);
    return { value: played.length, color: ChartColors.won, valueB, colorB: ChartColors.lost };
  }
  const whisted = rounds.filter(({ type }) => type.type === 'WHIST' || type.type === 'PASS');
  const valueB = count(whisted, ({ type }) => type.type === 'PASS');
  return { value: whisted.length, color: ChartColors.whist, valueB, colorB: ChartColors.neutral };
}

/** Returns a share in percent, rounded down to two decimals. */
export const toPercent = (part: number, total: number): number =>
  total > 0 ? Math.floor((part * 10000) / total) / 100 : 0;

const isContract = (bid: string | undefined): boolean => !['not_set', 'pass'].includes(bidType(bid));

const count = (rounds: readonly RoundStats[], isCounted: (round: RoundStats) => boolean): number =>
  rounds.filter(isCounted).length;
