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
  /** Opens the score sheet beside the table. */
  readonly openPool: () => void;
  readonly settings: SettingsDataProvider;
  readonly storageBotExplainApi: StorageApi<boolean>;
  readonly showToast: ToastContext['simpleToast'];
  readonly tellFailure: (error: unknown) => void;
  readonly logAnalytics: (event: AnalyticsEvent) => void;
}

const texts = LanguageTranslations;

/** From the end of a deal until the score sheet comes out by itself, in ms. */
const POOL_DELAY = 400;

/** The deals of the offline game, one after the other: each is played, scored, and can be played once more. */
export class GameRounds {
  constructor(readonly dependencies: GameRoundsDependencies) {}

  /** Plays the deal at hand to its end and puts it on the score sheet. */
  readonly startRound = async (): Promise<void> => {
    const { runner } = this.dependencies;
    if ((await this.#playRound()) === 'TERMINATED') return;
    const isNew = !runner.isReplay && !runner.isCurrentRoundAddedToHistory;
    // A deal that was played again stays on the table as it ended.
    if (isNew) this.#writeDown(runner);
    await this.onRoundComplete(isNew);
  };

  #writeDown(runner: GameRunner): void {
    runner.appendHistory(runner.round);
    // From now on there is something to lose. Firefox asks the user, who would not know why before.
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

  /** Returns to the finished deal and what can be done with it. */
  readonly stopReplay = (): void => {
    const { runner } = this.dependencies;
    if (!runner.isReplay) throw new Error('round is not in replay state');
    runner.stopReplayRound();
    void this.startRound();
  };

  /** Offers what can be done with a finished deal. */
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

  /** A deal that fails goes on once from where it stands; then another one takes its place, once. */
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

  /** The user's score at the table. */
  get #userScore(): number {
    return this.dependencies.pool.sumScoresBySide.South ?? 0;
  }

  #onGameComplete(): void {
    this.dependencies.logAnalytics({ type: 'SINGLE_GAME_COMPLETE', scores: this.#userScore });
    void this.botLevelTooltip();
  }

  /** Tells a losing user once that the bots can be made easier. */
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
