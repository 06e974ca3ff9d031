import { action, observableRef } from 'mobx';
import { bindWithOldValue } from '../../core/utils/ObservableUtils';
import { onAppState } from '../../platform/appState';
import { SettingsData } from '../persistence/data/SettingsData';
import { readPatiently } from '../persistence/readPatiently';
import type { StorageApi } from '../persistence/StorageApi';
import { join } from '../utils/join';
import { pick } from '../utils/pick';
import { SettingsDataProvider } from './SettingsDataProvider';
import type { SettingsDisplayMode } from './SettingsDisplayMode';
import type { SettingsLayout } from './SettingsLayout';
import * as SettingsUtils from './SettingsUtils';

/** Options that are only set if the settings are opened from the user's account. */
export interface SettingsExtraOptions {
  readonly isOnlyUI: boolean;
  readonly showChangelogOverlay: () => void;
}

interface SettingsModelDependencies {
  readonly storage: StorageApi<SettingsData>;
  readonly layout: SettingsLayout;
  readonly navigateToDeep: () => void;
  readonly navigateToAbout: () => void;
  readonly isScreenInStack: (screen: 'GAME') => boolean;
}

/** Reads the user's settings when the app starts, and stores them after each change. */
export class SettingsModel {
  readonly provider: SettingsDataProvider;
  readonly #dependencies: SettingsModelDependencies;

  /**
   * Whether the app has finished reading the stored settings, even if it found none. Before that:
   *
   * - No settings may be stored, because they would replace the ones that haven't been read yet.
   * - No game may start, because it would have the wrong rules.
   */
  @observableRef accessor isSettingsLoaded = false;
  @observableRef accessor extraOptions: SettingsExtraOptions | undefined;

  constructor(dependencies: SettingsModelDependencies) {
    this.#dependencies = dependencies;
    const place = join(
      pick(dependencies, 'layout', 'navigateToAbout', 'navigateToDeep'),
      pick(this, 'displayMode'),
    );
    const navigateToChangelog = () => this.extraOptions?.showChangelogOverlay();
    this.provider = new SettingsDataProvider(join(place, { navigateToChangelog }));
    // The last attempt to store the settings may have failed, so they are stored again when the user leaves
    // the app.
    onAppState((state) => state === 'background' && this.isSettingsLoaded && void this.#save());
    void this.#load();
  }

  get displayMode(): SettingsDisplayMode {
    if (this.extraOptions?.isOnlyUI) return 'DISPLAY_UI_ONLY';
    return this.#dependencies.isScreenInStack('GAME') ? 'DISPLAY_SINGLE_GAME' : 'DISPLAY_SINGLE_DEFAULT';
  }

  readonly setExtraOptions = action((options: SettingsExtraOptions | undefined): void => {
    this.extraOptions = options;
  });

  async #load(): Promise<void> {
    const stored = await readPatiently(this.#dependencies.storage).catch((): SettingsData => ({}));
    this.#apply(stored);
    bindWithOldValue(
      () => SettingsData.write(SettingsUtils.serialize(this.provider)),
      (text, previous) => text !== previous && void this.#save(),
    );
  }

  /**
   * Stores all settings. A failure is only logged, because they are stored again after the next change and
   * when the user leaves the app.
   */
  async #save(): Promise<void> {
    try {
      await this.#dependencies.storage.set(SettingsUtils.serialize(this.provider));
    } catch (error) {
      console.warn('WARN: the settings were not stored', error);
    }
  }

  /** Applies the stored settings, except those that the user has changed while they were being read. */
  @action #apply(stored: SettingsData): void {
    const { provider } = this;
    const untouched = SettingsUtils.defaults();
    const names = SettingsUtils.SETTING_NAMES.filter(
      (name) => stored[name] !== undefined && provider.chosen[name] === untouched[name],
    );
    provider.update(Object.fromEntries(names.map((name) => [name, stored[name]])));
    this.isSettingsLoaded = true;
  }
}
