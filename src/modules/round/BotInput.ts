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
  /** Says for each seat whether a bot plays it. */
  readonly isBotPlayer: readonly boolean[];
  /** The level of the bot in each seat. `undefined` means NORMAL. */
  readonly botLevelByPlayer: readonly (BotLevel | undefined)[];
  /** Whether bots may make offers. They may give up even if this is false. */
  readonly botOffers: boolean;
  /** Bots play a card as soon as they have found it, without the pause that helps people to follow. */
  readonly isHurried?: boolean;
}

/** The bots of a deal, each with its own level. */
export class BotInput {
  readonly provider: BotProvider;
  readonly #input: BotInputInput;

  constructor(input: BotInputInput) {
    this.#input = input;
    this.provider = new BotProvider(join(pick(this, 'botLevel'), input));
  }

  /** The level of the bot in the seat that has to act. */
  @computed get botLevel(): BotLevel {
    const { round, botLevelByPlayer } = this.#input;
    return botLevelByPlayer[round.current] ?? 'NORMAL';
  }

  /** Whether the bot that has to act sees all cards. */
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
