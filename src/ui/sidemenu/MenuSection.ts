import type { IconConfig } from '../components/IconConfig';

export interface MenuItem {
  readonly title: string;
  readonly icon: IconConfig;
  readonly callback: () => void;
}

/** Entries of a drawer menu under one title. */
export interface MenuSection {
  readonly title: string;
  readonly items: readonly MenuItem[];
}
