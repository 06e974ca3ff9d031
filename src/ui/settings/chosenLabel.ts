import type { SettingsItem } from '../../modules/settings/SettingsItem';

/** The current choice of a picker in words. */
export function chosenLabel(item: SettingsItem): string {
  const value = item.getVal();
  return item.options.find((option) => option.value === value)?.label ?? `NOT_FOUND [${value}]`;
}
