import type { NavigationItem, SettingsItem } from './SettingsItem';

export interface SettingsGroup {
  readonly header: string;
  readonly children: readonly (SettingsItem | NavigationItem)[];
}

/** What one screen, or one pane, shows of the settings. */
export interface SettingsSection {
  readonly header: string;
  readonly children: readonly SettingsGroup[];
}

export type SectionID = 'ROOT' | 'GENERAL' | 'CONVENTION' | 'UI' | 'AI_DEALS' | 'DEALS';
