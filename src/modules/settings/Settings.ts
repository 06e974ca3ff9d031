import type { SettingsData } from '../persistence/data/SettingsData';

/** The values of all settings. `SettingsData` and `ConventionOptions` explain what they mean. */
export type Settings = Readonly<Required<Omit<SettingsData, 'obliqueDeal'>>>;

export type SettingName = keyof Settings;
