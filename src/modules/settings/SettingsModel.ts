import { action, observableRef } from 'mobx';
import { delay } from '../../core/utils/PromiseUtils';
import type { SettingsData } from '../persistence/data/SettingsData';
import type { StorageApi } from '../persistence/StorageApi';
import { StoreError } from '../persistence/StoreError';
import { SettingsDataProvider } from './SettingsDataProvider';
import type { SettingsDisplayMode } from './SettingsDisplayMode';
import type { SettingsLayout } from './SettingsLayout';
import * as SettingsUtils from './SettingsUtils';

/** How the settings were opened from an account. */
export interface SettingsExtraOptions {
  readonly isOnlyUI: boolean;
  readonly showChangelogOverlay: () => void;
}

interface SettingsModelDependencies {
  readonly storage: StorageApi<SettingsData>;
  readonly layout: SettingsLayout;
  readonly navigateTo: (screen: 'ABOUT' | 'SETTINGS_DEEP') => void;
  readonly isScreenInStack: (screen: 'GAME') => boolean;
}

/** While the store does not answer, it is asked again after so many ms; the last pause is repeated. */
const PAUSES = [100, 400, 5000];
/** From then on the game goes on with the defaults. */
const PATIENCE = 2;

/** The user's own settings: they are read once and stored when the user may leave them. */
export class SettingsModel {
  readonly provider: SettingsDataProvider;
  readonly #dependencies: SettingsModelDependencies;

  /** The stored settings hold, or it is known that there are none to wait for. */
  @observableRef accessor isSettingsLoaded = false;
  /** The store has answered. Until then what it holds must not be replaced. */
  @observableRef accessor isStoreRead = false;
  @observableRef accessor extraOptions: SettingsExtraOptions | undefined;

  constructor(dependencies: SettingsModelDependencies) {
    this.#dependencies = dependencies;
    const model = this;
    this.provider = new SettingsDataProvider({
      get layout() {
        return dependencies.layout;
      },
      get displayMode() {
        return model.displayMode;
      },
      navigateToAbout: () => dependencies.navigateTo('ABOUT'),
      navigateToDeep: () => dependencies.navigateTo('SETTINGS_DEEP'),
      navigateToChangelog: () => this.extraOptions?.showChangelogOverlay(),
    });
    void this.#load();
  }

  get displayMode(): SettingsDisplayMode {
    if (this.extraOptions?.isOnlyUI) return 'DISPLAY_UI_ONLY';
    return this.#dependencies.isScreenInStack('GAME') ? 'DISPLAY_SINGLE_GAME' : 'DISPLAY_SINGLE_DEFAULT';
  }

  readonly setExtraOptions = action((options: SettingsExtraOptions | undefined): void => {
    this.extraOptions = options;
  });

  readonly save = async (): Promise<void> => {
    if (this.isStoreRead) await this.#dependencies.storage.set(SettingsUtils.serialize(this.provider));
  };

  async #load(): Promise<void> {
    const untouched = SettingsUtils.serialize(this.provider);
    for (let attempt = 0; ; attempt++) {
      try {
        this.#apply(await this.#dependencies.storage.get(), untouched);
        return;
      } catch (error) {
        if (!(error instanceof StoreError)) {
          this.#apply({}, untouched);
          return;
        }
      }
      if (attempt === PATIENCE) this.#setLoaded();
      await delay(PAUSES[Math.min(attempt, PAUSES.length - 1)]);
    }
  }

  /** What the user has changed meanwhile is newer than what was stored. */
  @action #apply(stored: SettingsData, untouched: SettingsData): void {
    const { provider } = this;
    const names = SettingsUtils.SETTING_NAMES.filter(
      (name) => stored[name] !== undefined && provider[name] === untouched[name],
    );
    provider.update(Object.fromEntries(names.map((name) => [name, stored[name]])));
    this.isStoreRead = true;
    this.#setLoaded();
  }

  @action #setLoaded(): void {
    this.isSettingsLoaded = true;
  }
}
