import type { Settings } from './Settings';

interface Row {
  /** The name of the row in the keys of its texts, for example "CARDDECK" or "NAVABOUT". */
  readonly id: string;
  /** The label changes with the language, and so do the texts of `info`. */
  readonly label: string;
  readonly info: SettingsInfo;
}

/** The help for a setting. Without a text, the screen shows no help button. */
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
   * Whether an unfinished game depends on this setting. The setting can't be changed at the table of that
   * game. Changing it elsewhere ends the game.
   */
  readonly binding: boolean;
  getVal(): SettingValue;
  setVal(value: SettingValue): void;
}

/** A row that leads to a section of the settings or to another screen. */
export interface NavigationItem extends Row {
  readonly accessory_type: 'DRILLDOWN';
  open(): void;
}
