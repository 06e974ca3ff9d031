import type { NavigationItem, SettingsItem } from './SettingsItem';

export interface SettingsGroup {
  readonly header: string;
  readonly children: readonly (SettingsItem | NavigationItem)[];
}

/** Settings that are shown together, on one screen or in one pane. */
export interface SettingsSection {
  readonly header: string;
  readonly children: readonly SettingsGroup[];
}

export type SectionID = 'ROOT' | 'GENERAL' | 'CONVENTION' | 'UI' | 'AI_DEALS' | 'DEALS';
