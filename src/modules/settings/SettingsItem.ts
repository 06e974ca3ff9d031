import type { Settings } from './Settings';

interface Row {
  /** The setting's name in upper case, as in the keys of its texts. */
  readonly id: string;
  /** The label and the texts of `info` are always in the current language. */
  readonly label: string;
  readonly info: SettingsInfo;
}

/** The help for a setting. If there is no text, the screen shows no button for it. */
export interface SettingsInfo {
  readonly header: string;
  readonly text?: string;
}

export type SettingValue = Settings[keyof Settings];

interface SettingsOption {
  readonly value: SettingValue;
  readonly label: string;
}

/** A row for showing and changing one setting. */
export interface SettingsItem extends Row {
  readonly accessory_type: 'TEXTINPUT' | 'PICKER' | 'TOGGLESWITCH';
  /** The values to choose from if the row is a PICKER. Otherwise the list is empty. */
  readonly options: readonly SettingsOption[];
  /**
   * Whether games depend on this setting. It can't be changed during a game, and changing it ends a saved
   * one.
   */
  readonly binding: boolean;
  getVal(): SettingValue;
  setVal(value: SettingValue): void;
}

/** A row that leads to another screen. */
export interface NavigationItem extends Row {
  readonly accessory_type: 'DRILLDOWN';
  open(): void;
}
