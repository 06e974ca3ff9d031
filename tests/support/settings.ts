import { noop } from '../../src/core/utils/CallbackUtils';
import type { Settings } from '../../src/modules/settings/Settings';
import {
  SettingsDataProvider,
  type SettingsDependencies,
} from '../../src/modules/settings/SettingsDataProvider';

/** What the settings need to know about the app, with the values of an offline game. */
export const settingsPlace: SettingsDependencies = {
  layout: 'SINGLE_SCREEN',
  displayMode: 'DISPLAY_SINGLE_DEFAULT',
  navigateToDeep: noop,
  navigateToAbout: noop,
  navigateToChangelog: noop,
};

export const createSettings = (given?: Partial<Settings>): SettingsDataProvider =>
  new SettingsDataProvider(settingsPlace, given);
