import type { SettingsItem } from '../../modules/settings/SettingsItem';

/** Returns the text for the current choice of a setting. */
export function chosenLabel(item: SettingsItem): string {
  const value = item.getVal();
  return item.options.find((option) => option.value === value)?.label ?? `NOT_FOUND [${value}]`;
}
