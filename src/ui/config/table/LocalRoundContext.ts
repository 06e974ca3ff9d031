import type { BotLevel } from '../../../core/model/BotLevel';
import type { Offer } from '../../../core/model/Offer';
import * as StateValidateUtils from '../../../core/utils/StateValidateUtils';
import { BotInput } from '../../../modules/round/BotInput';
import { ProviderSwitcher } from '../../../modules/round/ProviderSwitcher';
import { OfferProcessor } from '../../../modules/round/processor/OfferProcessor';
import { RunnerProcessor } from '../../../modules/round/processor/RunnerProcessor';
import { CheatHintProvider } from '../../../modules/round/provider/CheatHintProvider';
import type { OfferResponse } from '../../../modules/round/provider/OfferResponse';
import { RoundProvider } from '../../../modules/round/provider/RoundProvider';
import { RoundRunner } from '../../../modules/round/RoundRunner';
import type { RoundStopReason } from '../../../modules/round/RoundStopReason';
import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { pick } from '../../../modules/utils/pick';
import { ThrobberProgressModel } from '../../round/ThrobberProgressModel';
import type { TableDependencies } from './Table';
import { TableContext } from './TableContext';

export interface LocalRoundDependencies extends TableDependencies {
  /** Bots answer without pauses. */
  readonly isHurried?: boolean;
}

const refuse = (player: 0 | 1) => async (): Promise<readonly OfferResponse[]> => [{ player, agree: false }];

/**
 * A table whose deal is played on this device, against bots of level NORMAL who accept no offer, unless the mode says
 * otherwise.
 */
export abstract class LocalRoundContext extends TableContext {
  /** How often a deal was started or stopped. */
  #starts = 0;

  constructor(override readonly dependencies: LocalRoundDependencies) {
    super(dependencies);
  }

  // What a mode fills in.

  /** By seat. */
  protected get botLevelByPlayer(): readonly (BotLevel | undefined)[] {
    return [];
  }

  /** Each speaks for some of the players. */
  protected get offerResponses(): readonly ((offer: Offer) => Promise<readonly OfferResponse[]>)[] {
    return [refuse(0), refuse(1)];
  }

  /** What the first question of a deal waits for when its cards have been laid out. */
  protected whenDealt(): Promise<unknown> | undefined {
    return undefined;
  }

  // Who answers the questions of the deal.

  @once get cheatProvider(): CheatHintProvider {
    return new CheatHintProvider(join(this.table, { guard: this.rulesGuard }));
  }

  @once get botInput(): BotInput {
    const levels = () => this.botLevelByPlayer;
    return new BotInput(
      join(this.table, {
        hintProvider: this.hintProvider,
        cheatProvider: this.cheatProvider,
        isHurried: this.dependencies.isHurried,
        get botLevelByPlayer() {
          return levels();
        },
      }),
    );
  }

  protected get bots(): BotInput {
    return this.botInput;
  }

  @once get roundProvider(): RoundProvider {
    return new RoundProvider(this.table);
  }

  @once get runner(): RoundRunner {
    const { table, botInput, dialog } = this;
    new ThrobberProgressModel(join(table, pick(botInput, 'progress'), pick(dialog, 'toggleThrobber')));
    const userProvider = this.userInput.provider;
    const botProvider = botInput.provider;
    const parts = join(table, {
      collectConfirms: this.collectConfirms,
      playAnimation: this.animationModel.playAnimation,
      provideOfferResponses: this.offerResponses,
    });
    return new RoundRunner(
      join(parts, pick(botInput, 'isBotCheater'), {
        providerSwitcher: new ProviderSwitcher(join(table, { userProvider, botProvider })),
        roundProvider: this.roundProvider,
        runnerProcessor: new RunnerProcessor(parts),
        offerProcessor: new OfferProcessor(parts),
        whenDealt: () => this.whenDealt(),
      }),
    );
  }

  // What the game does with the deal.

  /** Plays the deal from where it stands. */
  readonly start = async (): Promise<RoundStopReason> => {
    this.#starts++;
    const start = this.#starts;
    this.userInput.clear();
    const error = StateValidateUtils.validateCreated(this.dependencies.round);
    if (error) throw error;
    await this.reset();
    // The table may have been left while it was cleared.
    return start === this.#starts ? this.runner.start() : 'TERMINATED';
  };

  /** Ends what `start` has begun. */
  readonly stop = (): void => {
    this.#starts++;
    this.runner.stop();
  };

  /** Clears away what is left of the last deal. */
  async reset(): Promise<void> {
    await this.rootModel.animateReset();
    this.dialog.hideAllDialogs();
  }

  /** Done when the user has seen what happened, where he must, and the bots have paused. */
  readonly collectConfirms = (): Promise<unknown> => {
    const user = this.userInput.provider;
    return Promise.all([
      this.roundHelper.isConfirmRequired && user.provideConfirm(),
      this.botInput.provider.provideConfirm(),
    ]);
  };
}
