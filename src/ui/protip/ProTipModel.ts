import { action, computed, observableRef, when } from 'mobx';
import { bindWithOldValue } from '../../core/utils/ObservableUtils';
import * as DealSpecialsTools from '../../modules/game/DealSpecialsTools';
import type { TextKey } from '../../modules/locale/LanguageTranslations';
import type { ProTipID } from '../../modules/persistence/data/ConfirmedProTips';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import type { DailyQuestStatus } from '../dailyquest/DailyQuestStatus';
import type { ScreenID } from '../navigation/ScreenID';
import type { TabID } from '../navigation/TabID';

export interface ProTipItem {
  readonly id: ProTipID;
  readonly header: TextKey;
  readonly label: TextKey;
  readonly icon: 'message-processing' | 'puzzle';
  /** Whether the tip is about the quest of the day. Pressing it then opens the quest. */
  readonly isQuest: boolean;
  readonly condition: () => boolean;
}

/** The state of the app that decides which tips are shown. */
export interface ProTipInput {
  readonly currentScreen: ScreenID | null;
  /** The previous screen, or `null` if the user hasn't changed the screen since the app was started. */
  readonly prevScreen: ScreenID | null;
  readonly currentTab: TabID;
  readonly dealSpecials: DealSpecialsTools.DealSpecials;
  readonly dailyQuestStatus: DailyQuestStatus;
  /** Whether the user has closed the result of a quest since the app was started. */
  readonly questFinishConfirmed: boolean;
  readonly isEnergyDataLoaded: boolean;
  readonly totalEnergy: number;
  /** Stores the tips that won't be shown again. */
  readonly storageApi: StorageApi<readonly ProTipID[]>;
}

/** Tips that can appear again after each start of the app. All others are shown only once. */
const RECURRING: readonly ProTipID[] = ['DailyQuestResult'];

/**
 * Decides which tip to show. The first tip appears only after the user has changed the screen. Until the app
 * is started again, at most one tip appears besides the recurring ones.
 */
export class ProTipModel {
  readonly #input: ProTipInput;
  /** The tips that won't be shown again, or `undefined` until they are loaded. */
  @observableRef private accessor confirmed: readonly ProTipID[] | undefined;
  @observableRef private accessor shownInThisRun: readonly ProTipID[] = [];
  @observableRef private accessor isEnergyDecreased = false;

  constructor(input: ProTipInput) {
    this.#input = input;
    void this.#load();
    void when(() => input.isEnergyDataLoaded, this.#watchEnergy);
  }

  /** All tips. If several of them apply at the same time, only the first one in this list is shown. */
  readonly data: readonly ProTipItem[] = [
    {
      id: 'SettingsSpecialDeals',
      header: 'PROTIP_SETTINGS_SPECAL_DEALS_HEADER',
      label: 'PROTIP_SETTINGS_SPECAL_DEALS_LABEL',
      icon: 'message-processing',
      isQuest: false,
      condition: () =>
        this.#input.currentScreen === 'SETTINGS' &&
        // The settings that are opened from the online tab don't include the special deals.
        this.#input.currentTab === 'SINGLE' &&
        DealSpecialsTools.isDefault(this.#input.dealSpecials),
    },
    {
      id: 'DailyQuestIntro',
      header: 'PROTIP_DQ_INTRO_HEADER',
      label: 'PROTIP_DQ_INTRO_LABEL',
      icon: 'puzzle',
      isQuest: true,
      condition: () =>
        this.#isQuest('FirstTime') &&
        this.#input.currentTab === 'SINGLE' &&
        this.#input.currentScreen === 'HOME' &&
        this.isEnergyDecreased,
    },
    {
      id: 'DailyQuestJustCompletedInfo',
      header: 'PROTIP_DQ_JUST_COMPLETED_INFO_HEADER',
      label: 'PROTIP_DQ_JUST_COMPLETED_INFO_LABEL',
      icon: 'puzzle',
      isQuest: true,
      condition: () =>
        this.#isQuest('NextNotAvailable') &&
        this.#input.currentTab === 'DAILYQUEST' &&
        this.#input.currentScreen !== 'DAILY_QUEST_GAME' &&
        this.#input.questFinishConfirmed,
    },
    {
      id: 'DailyQuestResult',
      header: 'PROTIP_DQ_RESULT_HEADER',
      label: 'PROTIP_DQ_RESULT_LABEL',
      icon: 'puzzle',
      isQuest: true,
      condition: () =>
        this.#isQuest('RequiresConfirm') &&
        this.#input.currentTab !== 'DAILYQUEST' &&
        this.#input.currentScreen !== 'DAILY_QUEST_GAME',
    },
  ];

  @computed get displayItem(): ProTipItem | undefined {
    return this.data.find((item) => this.shouldDisplay(item));
  }

  shouldDisplay({ id, condition }: ProTipItem): boolean {
    const { confirmed, shownInThisRun } = this;
    if (!confirmed || this.#input.prevScreen === null || shownInThisRun.includes(id)) return false;
    const isOpen =
      RECURRING.includes(id) ||
      (!confirmed.includes(id) && shownInThisRun.every((shown) => RECURRING.includes(shown)));
    return isOpen && condition();
  }

  /** Call this when a tip has been shown. */
  @action confirm({ id }: ProTipItem): void {
    this.shownInThisRun = [...this.shownInThisRun, id];
    if (RECURRING.includes(id)) return;
    this.confirmed = [...(this.confirmed ?? []), id];
    this.#input.storageApi.set(this.confirmed).catch((error) => {
      console.warn('WARN: could not store which tips were shown', error);
    });
  }

  #isQuest(type: DailyQuestStatus['type']): boolean {
    return this.#input.dailyQuestStatus.type === type;
  }

  async #load(): Promise<void> {
    const confirmed = await this.#input.storageApi.get().catch(() => []);
    this.#setConfirmed(confirmed);
  }

  readonly #setConfirmed = action((confirmed: readonly ProTipID[]): void => {
    this.confirmed = confirmed;
  });

  readonly #watchEnergy = (): void => {
    bindWithOldValue(
      () => this.#input.totalEnergy,
      action((total, previous) => {
        if (total < previous) this.isEnergyDecreased = true;
      }),
    );
  };
}
