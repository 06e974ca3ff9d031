import type { IconConfig } from '../components/IconConfig';

export interface MenuItem {
  readonly title: string;
  readonly icon: IconConfig;
  readonly callback: () => void;
}

/** Entries of a table's menu with a common title. */
export interface MenuSection {
  readonly title: string;
  readonly items: readonly MenuItem[];
}
