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
  /** Whether the bots play without pauses. Only tests set this. */
  readonly isHurried?: boolean;
}

const refuse = (player: 0 | 1) => async (): Promise<readonly OfferResponse[]> => [{ player, agree: false }];

/**
 * A table whose deals are played on this device against bots. Unless a subclass overrides it, the bots have
 * the level NORMAL and reject all offers.
 */
export abstract class LocalRoundContext extends TableContext {
  /**
   * Number of calls of `start` and `stop` so far. If it changes while `start` is waiting, `start` gives up.
   */
  #starts = 0;

  constructor(override readonly dependencies: LocalRoundDependencies) {
    super(dependencies);
  }

  // Members that subclasses may override.

  /** The level of the bot in each seat. `undefined` means NORMAL. */
  protected get botLevelByPlayer(): readonly (BotLevel | undefined)[] {
    return [];
  }

  /**
   * Functions that ask players whether they accept an offer, for example one for the user and one for the
   * bots. Each returns the answers of its players.
   */
  protected get offerResponses(): readonly ((offer: Offer) => Promise<readonly OfferResponse[]>)[] {
    return [refuse(0), refuse(1)];
  }

  /**
   * Called when the cards of a deal have been laid out on the table. Nobody has to act until the returned
   * promise resolves.
   */
  protected whenDealt(): Promise<unknown> | undefined {
    return undefined;
  }

  // The user and the bots, who answer the questions of a deal.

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

  // Methods for the contexts of the offline game, the quest and the tutorial.

  /** Plays the deal, beginning from its current state. */
  readonly start = async (): Promise<RoundStopReason> => {
    this.#starts++;
    const start = this.#starts;
    this.userInput.clear();
    const error = StateValidateUtils.validateCreated(this.dependencies.round);
    if (error) throw error;
    await this.reset();
    // The user may have left the table while the old cards were being removed.
    return start === this.#starts ? this.runner.start() : 'TERMINATED';
  };

  /** Stops the deal that `start` is playing. */
  readonly stop = (): void => {
    this.#starts++;
    this.runner.stop();
  };

  /** Removes the cards and dialogs of the last deal. */
  async reset(): Promise<void> {
    await this.rootModel.animateReset();
    this.dialog.hideAllDialogs();
  }

  /**
   * Gives the user time to see what has happened, for example who takes a trick. Resolves after a pause and,
   * if required, the user's confirmation.
   */
  readonly collectConfirms = (): Promise<unknown> => {
    const user = this.userInput.provider;
    return Promise.all([
      this.roundHelper.isConfirmRequired && user.provideConfirm(),
      this.botInput.provider.provideConfirm(),
    ]);
  };
}
