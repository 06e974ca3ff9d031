import { observer } from 'mobx-react-lite';
import { bind } from '../../../core/utils/bind';
import { bindWithOldValue } from '../../../core/utils/ObservableUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { SettingsDataProvider } from '../../../modules/settings/SettingsDataProvider';
import type { SettingsInfo, SettingsItem } from '../../../modules/settings/SettingsItem';
import { once } from '../../../modules/utils/once';
import { type ClientSettingsDependencies, ClientSettingsModel } from '../../settings/ClientSettingsModel';
import { conventionDefaults } from '../../settings/conventionDefaults';
import { PickerView } from '../../settings/PickerView';
import { SettingsDeepScreen } from '../../settings/SettingsDeepScreen';
import { SettingsRootScreen } from '../../settings/SettingsRootScreen';
import { SettingsWrapperScreen } from '../../settings/SettingsWrapperScreen';
import type { NavigationContext } from '../NavigationContext';
import type { OverlayContext } from '../OverlayContext';

interface SettingsContextDependencies
  extends ClientSettingsDependencies,
    Pick<NavigationContext, 'registerComponent' | 'popScreen'> {
  readonly alert: OverlayContext['alert'];
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
  /** Opens a new online table with the rules in `settings`. */
  readonly createGame: (settings: SettingsDataProvider) => void;
}

/**
 * The screen with the rules of an online table. The user can choose them for a new table, or look them up at
 * a table.
 */
export class SettingsContext {
  readonly dependencies: SettingsContextDependencies;

  constructor(dependencies: SettingsContextDependencies) {
    this.dependencies = dependencies;
    dependencies.registerComponent('CLIENT_SETTINGS', <this.RootScreen />);
    dependencies.registerComponent('CLIENT_SETTINGS_DEEP', <this.DeepScreen />);
    bind(
      () => this.settings.layout,
      () => this.#followLayout(),
    );
    bindWithOldValue(
      () => ({ settings: this.settings, name: this.settings.name }),
      (now, before) => {
        const isChosen = now.settings === before.settings && now.name !== before.name;
        if (isChosen && dependencies.currentScreen === 'CLIENT_SETTINGS') this.requestConventionDefaults();
      },
    );
  }

  @once get model(): ClientSettingsModel {
    return new ClientSettingsModel(this.dependencies);
  }

  get settings(): SettingsDataProvider {
    return this.model.settings;
  }

  readonly RootScreen = observer(() => {
    const { settings, dependencies } = this;
    const { currentLeague, createGame } = dependencies;
    const { displayMode } = settings;
    return (
      <SettingsWrapperScreen
        table={{ displayMode, currentLeague, createGame: () => createGame(this.settings) }}
      >
        <SettingsRootScreen settings={settings} {...this.#actions} />
      </SettingsWrapperScreen>
    );
  });

  readonly DeepScreen = observer(() => <SettingsDeepScreen settings={this.settings} {...this.#actions} />);

  readonly openNewGameSettings = (): void => void this.dependencies.navigateTo('CLIENT_SETTINGS');

  readonly showPicker = (item: SettingsItem): void => {
    const { showOverlay, dismissOverlay } = this.dependencies;
    showOverlay({
      id: 'OVERLAY_PICKER',
      isSmall: true,
      title: item.label,
      content: (
        <PickerView
          item={item}
          disabledItems={this.model.disabledItems}
          requestChange={() => true}
          close={dismissOverlay}
        />
      ),
    });
  };

  readonly showInfo = ({ header, text }: SettingsInfo): void =>
    this.dependencies.alert({
      title: header,
      text,
      okButton: { label: LanguageTranslations.BUTTON_CLOSE },
    });

  readonly requestConventionDefaults = (): void => this.dependencies.alert(conventionDefaults(this.settings));

  readonly #actions = {
    goBack: () => void this.dependencies.popScreen(),
    reset: this.requestConventionDefaults,
    showPicker: this.showPicker,
    showInfo: this.showInfo,
    requestChange: () => true as const,
  };

  /**
   * If the window is now wide enough for two columns, the settings are shown beside the list of their
   * sections. A section that was open on its own screen moves there.
   */
  #followLayout(): void {
    const { currentScreen, popScreen } = this.dependencies;
    if (this.settings.layout !== 'SPLIT_SCREEN') return;
    if (currentScreen === 'CLIENT_SETTINGS_DEEP') void popScreen(null, true);
    else this.settings.setCurrentSection('GENERAL');
  }
}
