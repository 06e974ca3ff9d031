import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import type { SettingsActions } from './SettingsActions';

export interface SettingsScreenProps extends SettingsActions {
  readonly settings: SettingsDataProvider;
  readonly goBack: () => void;
  /** Asks whether to restore the default settings. While a table is open, there is no button for this. */
  readonly reset: () => void;
}
