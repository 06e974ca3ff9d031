import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import type { SettingsActions } from './SettingsActions';

export interface SettingsScreenProps extends SettingsActions {
  readonly settings: SettingsDataProvider;
  readonly goBack: () => void;
  /** Offers the defaults. While a game goes on there is no button for it. */
  readonly reset: () => void;
}
