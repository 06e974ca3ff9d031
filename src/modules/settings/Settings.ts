import type { SettingsData } from '../persistence/data/SettingsData';

/** Every setting with its value. What they mean is told at `SettingsData` and `ConventionOptions`. */
export type Settings = Readonly<Required<Omit<SettingsData, 'obliqueDeal'>>>;

export type SettingName = keyof Settings;
