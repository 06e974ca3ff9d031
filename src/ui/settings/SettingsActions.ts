import type { SettingsInfo, SettingsItem } from '../../modules/settings/SettingsItem';

/** Functions that the rows of the settings call. */
export interface SettingsActions {
  readonly showPicker: (item: SettingsItem) => void;
  readonly showInfo: (info: SettingsInfo) => void;
  readonly requestChange: RequestChange;
}

/** Tells whether a setting may be changed now. Returns a promise if the user has to be asked. */
type RequestChange = (item: SettingsItem) => true | Promise<boolean>;
