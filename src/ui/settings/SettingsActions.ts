import type { SettingsInfo, SettingsItem } from '../../modules/settings/SettingsItem';

/** What the settings' rows ask of their owner. */
export interface SettingsActions {
  readonly showPicker: (item: SettingsItem) => void;
  readonly showInfo: (info: SettingsInfo) => void;
  readonly requestChange: RequestChange;
}

/** Whether the item may be changed now: true at once, or the answer to a question. */
type RequestChange = (item: SettingsItem) => true | Promise<boolean>;
