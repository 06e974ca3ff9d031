import type { ScreenID } from './ScreenID';
import type { TabID } from './TabID';

/** Where the user is in the app, and functions that take them to another screen or tab. */
export interface Navigation {
  readonly currentScreen: ScreenID | null;
  readonly currentTab: TabID;
  readonly isScreenInStack: (name: ScreenID) => boolean;
  readonly navigateTo: (name: ScreenID) => Promise<void>;
  readonly popScreen: (name: ScreenID) => Promise<void>;
  readonly setTab: (tab: TabID) => void;
}
