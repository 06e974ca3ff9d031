import { when } from 'mobx';
import { noop } from '../../core/utils/CallbackUtils';
import type { AnalyticsEvent } from '../../modules/analytics/AnalyticsEvent';
import type { GameRunner } from '../../modules/game/GameRunner';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import type { PoolModel } from '../../modules/pool/PoolModel';
import type { RoundStopReason } from '../../modules/round/RoundStopReason';
import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import { crashReporter } from '../../platform/crashReporter';
import { keepStorage } from '../../platform/storage';
import type { NavigationContext } from './NavigationContext';
import type { RoundContext } from './RoundContext';
import type { ToastContext } from './ToastContext';

interface GameRoundsDependencies
  extends Pick<NavigationContext, 'currentScreen' | 'navigateTo' | 'popScreen'> {
  readonly runner: GameRunner;
  readonly roundContext: Pick<RoundContext, 'start' | 'dialog' | 'showRoundLog'>;
  readonly pool: Pick<PoolModel, 'isGameComplete' | 'sumScoresBySide'>;
  /** Opens the drawer with the score sheet. */
  readonly openPool: () => void;
  readonly settings: SettingsDataProvider;
  readonly storageBotExplainApi: StorageApi<boolean>;
  readonly showToast: ToastContext['simpleToast'];
  readonly tellFailure: (error: unknown) => void;
  readonly logAnalytics: (event: AnalyticsEvent) => void;
}

const texts = LanguageTranslations;

/** How long after the end of a deal the score sheet opens by itself, in ms. */
const POOL_DELAY = 400;

/**
 * Plays the deals of the offline game one after the other, writes them down, and replays them if asked to.
 */
export class GameRounds {
  constructor(readonly dependencies: GameRoundsDependencies) {}

  /** Plays the current deal to its end and writes it on the score sheet. */
  readonly startRound = async (): Promise<void> => {
    const { runner } = this.dependencies;
    if ((await this.#playRound()) === 'TERMINATED') return;
    const isNew = !runner.isReplay && !runner.isCurrentRoundAddedToHistory;
    // A replay isn't written on the score sheet. Its result is only shown on the table.
    if (isNew) this.#writeDown(runner);
    await this.onRoundComplete(isNew);
  };

  #writeDown(runner: GameRunner): void {
    runner.appendHistory(runner.round);
    // Asks the browser not to delete the app's data. Firefox then asks the user for permission. Before there
    // is a game to lose, that would only confuse them.
    if (runner.game.roundHistory.length === 1) keepStorage().catch(noop);
  }

  readonly nextRound = (): void => {
    this.dependencies.runner.newRound();
    void this.startRound();
  };

  readonly replayRound = (): void => {
    this.dependencies.runner.newReplayRound();
    void this.startRound();
  };

  /** Ends a replay and shows the result of the original deal again. */
  readonly stopReplay = (): void => {
    const { runner } = this.dependencies;
    if (!runner.isReplay) throw new Error('round is not in replay state');
    runner.stopReplayRound();
    void this.startRound();
  };

  /**
   * Shows the result of a finished deal and what the user can do next. `isNew` is false after a replay, and
   * if the deal was already on the score sheet.
   */
  readonly onRoundComplete = async (isNew: boolean): Promise<void> => {
    const { runner, roundContext, pool, settings, navigateTo } = this.dependencies;
    const { round } = runner;
    const { dialog, showRoundLog } = roundContext;
    dialog.hideAllDialogs();
    if (pool.isGameComplete === undefined) await when(() => pool.isGameComplete !== undefined);
    if (runner.round !== round) return;

    const isComplete = pool.isGameComplete === true;
    if (isComplete && isNew) this.#onGameComplete();
    dialog.showRoundComplete(
      {
        get label() {
          return texts.BUTTON_REPLAY;
        },
        icon: 'md-refresh',
        callback: this.replayRound,
      },
      {
        get label() {
          return texts.BUTTON_LOG;
        },
        icon: 'md-document-sharp',
        callback: showRoundLog,
      },
      {
        get label() {
          return isComplete ? texts.BUTTON_QUIT : texts.BUTTON_NEXT_ROUND;
        },
        icon: 'md-arrow-forward',
        callback: isComplete ? () => void navigateTo('POOL') : this.nextRound,
      },
    );
    if (settings.onDealComplete === 'OPEN_LOG') showRoundLog();
    if (settings.onDealComplete === 'SHOW_POOL') setTimeout(() => this.#showPool(round), POOL_DELAY);
  };

  /**
   * Plays the current deal. After a first error, it is continued. After a second one, another deal takes its
   * place. After a third one, the user returns to the home screen.
   */
  async #playRound(): Promise<RoundStopReason> {
    const { runner, roundContext, tellFailure, popScreen } = this.dependencies;
    for (let failures = 0; ; failures++) {
      try {
        return await roundContext.start();
      } catch (error) {
        crashReporter().recordError(error);
        console.warn('WARN: the deal has failed', error);
        if (failures === 1) {
          if (runner.isReplay) runner.stopReplayRound();
          else runner.newRound();
        }
        if (failures < 2) continue;
        tellFailure(error);
        await popScreen('HOME');
        return 'TERMINATED';
      }
    }
  }

  /** The user's total score in this game. */
  get #userScore(): number {
    return this.dependencies.pool.sumScoresBySide.South ?? 0;
  }

  #onGameComplete(): void {
    this.dependencies.logAnalytics({ type: 'SINGLE_GAME_COMPLETE', scores: this.#userScore });
    void this.botLevelTooltip();
  }

  /** Tells a user who has lost that the bots can be made easier. This advice is given only once. */
  readonly botLevelTooltip = async (): Promise<void> => {
    const { settings, showToast, storageBotExplainApi } = this.dependencies;
    const { leftStyle, rightStyle, crossStyle } = settings;
    const isAdviceNeeded = this.#userScore < 0 && ![leftStyle, rightStyle, crossStyle].includes('EASY');
    const isTold = await storageBotExplainApi.get().catch(() => false);
    if (isTold || !isAdviceNeeded) return;
    showToast(texts.TOAST_BOT_LEVEL_ADVICE);
    await storageBotExplainApi.set(true).catch(noop);
  };

  #showPool(round: GameRunner['round']): void {
    const { currentScreen, runner, openPool } = this.dependencies;
    if (currentScreen === 'GAME' && runner.round === round) openPool();
  }
}
