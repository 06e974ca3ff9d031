import type { Settings } from './Settings';

interface Row {
  /** The setting's name in upper case, as in the keys of its texts. */
  readonly id: string;
  /** All texts are in the language of the moment in which they are read. */
  readonly label: string;
  readonly info: SettingsInfo;
}

/** The help on a setting; without a text there is none. */
export interface SettingsInfo {
  readonly header: string;
  readonly text?: string;
}

export type SettingValue = Settings[keyof Settings];

interface SettingsOption {
  readonly value: SettingValue;
  readonly label: string;
}

/** One setting as the screens show and change it. */
export interface SettingsItem extends Row {
  readonly accessory_type: 'TEXTINPUT' | 'PICKER' | 'TOGGLESWITCH';
  /** What a PICKER offers. */
  readonly options: readonly SettingsOption[];
  /** It shapes a game in progress, so that no such game outlives its change. */
  readonly binding: boolean;
  getVal(): SettingValue;
  setVal(value: SettingValue): void;
}

/** A row that leads to another screen. */
export interface NavigationItem extends Row {
  readonly accessory_type: 'DRILLDOWN';
  open(): void;
}
