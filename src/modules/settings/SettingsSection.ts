import type { NavigationItem, SettingsItem } from './SettingsItem';

export interface SettingsGroup {
  readonly header: string;
  readonly children: readonly (SettingsItem | NavigationItem)[];
}

/** The part of the settings that is shown together, on one screen or in one pane. */
export interface SettingsSection {
  readonly header: string;
  readonly children: readonly SettingsGroup[];
}

export type SectionID = 'ROOT' | 'GENERAL' | 'CONVENTION' | 'UI' | 'AI_DEALS' | 'DEALS';
