import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import type { SettingsActions } from './SettingsActions';

export interface SettingsScreenProps extends SettingsActions {
  readonly settings: SettingsDataProvider;
  readonly goBack: () => void;
  /** Asks whether to restore the default settings. The button for this is hidden during a game. */
  readonly reset: () => void;
}
