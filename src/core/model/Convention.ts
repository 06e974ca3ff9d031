import { AppError } from '../utils/AppError';
import * as ConventionUtils from '../utils/ConventionUtils';
import { ConventionName } from './ConventionName';
import * as ConventionConfig from './convention/ConventionConfig';
import {
  type ConventionOptions,
  type ConventionPreset,
  type ConventionScores,
  PASS_EXITS,
  PASS_PROGRESSIONS,
  type PassExit,
  type PassProgression,
  STALINGRADS,
  type Stalingrad,
} from './convention/ConventionOptions';

/** A value for each contract. The keys are the tricks to take: 6 to 10, or 0 for misère. */
type ContractMap = Readonly<Record<number, number>>;

/** The rules of a game: the options that the players chose, and the scores that follow from them. */
export class Convention implements ConventionOptions, ConventionScores {
  readonly name: ConventionName;
  readonly numPlayers: number;
  readonly pool: number;

  readonly defaults: ConventionPreset;
  readonly poolToWhist: number;
  readonly heapToWhist: number;
  readonly passoutTrickToHeap: number;
  readonly passoutTrickToWhist: number;
  readonly passoutTrickToPool: number;

  readonly pass_show_talon: boolean;
  readonly pass_soft_exit: boolean;
  readonly pass_exit_on_nonwhist: boolean;
  readonly pass_exit_on_lost: boolean;
  readonly pass_exit: PassExit;
  readonly pass_progression: PassProgression;
  readonly pass_amnesty: boolean;
  readonly check_10: boolean;
  readonly give_up: boolean;
  readonly gentlemen: boolean;
  readonly responsible: boolean;
  readonly stalingrad: Stalingrad;
  readonly first_move_open: boolean;
  readonly halfwhist: boolean;

  readonly heapToPool: number;
  /** Number of tricks that the two defenders together have to take. */
  readonly whistTricksToFulfill: ContractMap;
  /** Penalty points of a defender for each missing trick. Often only half count (see `responsible`). */
  readonly contractWhistToHeap: ContractMap;
  /**
   * Whists that a defender gets for each trick they take, and for each trick that the declarer is short of.
   */
  readonly contractTrickToWhist: ContractMap;
  /** Points that the declarer adds to the pool for making the contract. */
  readonly contractFulfillToPool: ContractMap;
  /** Penalty points of the declarer for each missing trick or, on a misère, for each trick taken. */
  readonly contractTrickToHeap: ContractMap;

  /**
   * Throws if an option checked by `checkOptions` has an unknown value: it may come from a file or a message.
   */
  constructor(options: ConventionOptions) {
    checkOptions(options);
    this.name = options.name;
    this.numPlayers = options.numPlayers;
    this.pool = options.pool;

    this.defaults = ConventionConfig.getPreset(options.name);
    this.poolToWhist = this.defaults.poolToWhist;
    this.heapToWhist = this.defaults.heapToWhist;
    this.passoutTrickToHeap = this.defaults.passoutTrickToHeap;
    this.passoutTrickToWhist = this.defaults.passoutTrickToWhist;
    this.passoutTrickToPool = this.defaults.passoutTrickToPool;

    this.pass_show_talon = options.pass_show_talon;
    this.pass_soft_exit = options.pass_soft_exit;
    this.pass_exit_on_nonwhist = options.pass_exit_on_nonwhist;
    this.pass_exit_on_lost = options.pass_exit_on_lost;
    this.pass_exit = options.pass_exit;
    this.pass_progression = options.pass_progression;
    this.pass_amnesty = options.pass_amnesty;
    this.check_10 = options.check_10;
    this.give_up = options.give_up;
    this.gentlemen = options.gentlemen;
    this.responsible = options.responsible;
    this.stalingrad = options.stalingrad;
    this.first_move_open = options.first_move_open;
    this.halfwhist = options.halfwhist;

    this.heapToPool = Math.trunc(this.poolToWhist / this.heapToWhist);
    this.whistTricksToFulfill = this.createWhistTricksMap();
    this.contractWhistToHeap = this.createWhistContractMap();
    this.contractTrickToWhist = this.createWhistContractMap(this.heapToPool);
    this.contractFulfillToPool = this.createPlayerContractMap();
    this.contractTrickToHeap = this.createPlayerContractMap(this.heapToPool);
  }

  static createDefault(name: ConventionName): Convention {
    return new Convention(ConventionConfig.getPreset(name));
  }

  createPlayerContractMap(factor = 1): ContractMap {
    return { 0: 10 * factor, 6: 2 * factor, 7: 4 * factor, 8: 6 * factor, 9: 8 * factor, 10: 10 * factor };
  }

  createWhistContractMap(factor = 1): ContractMap {
    return { ...this.createPlayerContractMap(factor), 0: 0, 10: this.check_10 ? 0 : 10 * factor };
  }

  createWhistTricksMap(): ContractMap {
    return { 0: 0, 6: 4, 7: 2, 8: 1, 9: 1, 10: this.check_10 ? 0 : 1 };
  }

  /** Lists the options, one per line, for logs and reports. */
  print(): string {
    const options = Object.entries(ConventionUtils.serializeConvention(this));
    return options.map(([name, value]) => `${name}: ${value}`).join('\n');
  }

  toString(): string {
    return 'Convention';
  }
}

function checkOptions(options: ConventionOptions): void {
  const allowed: [keyof ConventionOptions, readonly unknown[]][] = [
    ['name', ConventionName.ALL],
    ['numPlayers', [2, 3, 4]],
    ['pass_exit', PASS_EXITS],
    ['pass_progression', PASS_PROGRESSIONS],
    ['stalingrad', STALINGRADS],
  ];
  for (const [name, values] of allowed) {
    if (!values.includes(options[name])) throw new AppError(422, `Unknown ${name}: ${options[name]}`);
  }
}
