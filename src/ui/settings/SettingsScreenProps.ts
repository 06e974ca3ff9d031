import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import type { SettingsActions } from './SettingsActions';

export interface SettingsScreenProps extends SettingsActions {
  readonly settings: SettingsDataProvider;
  readonly goBack: () => void;
  /**
   * Asks whether to restore the default settings. There is no button for this during a game or at a table.
   */
  readonly reset: () => void;
}
