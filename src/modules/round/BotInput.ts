import { computed } from 'mobx';
import type { BotLevel } from '../../core/model/BotLevel';
import type { RoundState } from '../../core/model/RoundState';
import { join } from '../utils/join';
import { pick } from '../utils/pick';
import { BotProvider } from './provider/BotProvider';
import type { CheatHintProvider } from './provider/CheatHintProvider';
import type { HintProvider } from './provider/HintProvider';

interface BotInputInput {
  readonly round: RoundState;
  readonly hintProvider: HintProvider;
  readonly cheatProvider: CheatHintProvider;
  /** By seat. */
  readonly isBotPlayer: readonly boolean[];
  /** By seat; NORMAL where none is given. */
  readonly botLevelByPlayer: readonly (BotLevel | undefined)[];
  /** Bots propose settlements. */
  readonly botOffers: boolean;
  /** Bots among themselves need no pauses. */
  readonly isHurried?: boolean;
}

/** The bots of a deal, each at its level. */
export class BotInput {
  readonly provider: BotProvider;
  readonly #input: BotInputInput;

  constructor(input: BotInputInput) {
    this.#input = input;
    this.provider = new BotProvider(join(pick(this, 'botLevel'), input));
  }

  /** Of the seat to act. */
  @computed get botLevel(): BotLevel {
    const { round, botLevelByPlayer } = this.#input;
    return botLevelByPlayer[round.current] ?? 'NORMAL';
  }

  /** The bot to act sees all cards. */
  get isBotCheater(): boolean {
    return this.botLevel === 'CHEATER';
  }

  get progress(): number {
    return this.provider.progress;
  }

  get isProgressComplete(): boolean {
    return this.provider.isProgressComplete;
  }
}
