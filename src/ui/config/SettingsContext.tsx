import { action, when } from 'mobx';
import { bind } from '../../core/utils/bind';
import * as MersenneTwister from '../../core/utils/MersenneTwister';
import { bindWithOldValue } from '../../core/utils/ObservableUtils';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import { SettingsData } from '../../modules/persistence/data/SettingsData';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import type { CardDeck } from '../../modules/settings/CardDeck';
import type { Settings } from '../../modules/settings/Settings';
import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import type { SettingsInfo, SettingsItem } from '../../modules/settings/SettingsItem';
import { type SettingsExtraOptions, SettingsModel } from '../../modules/settings/SettingsModel';
import { once } from '../../modules/utils/once';
import { logEvent } from '../../platform/eventLog';
import { setPageLanguage } from '../../platform/locale';
import { nativeRandom, setRandomSource } from '../../platform/random';
import { conventionDefaults } from '../settings/conventionDefaults';
import { DeckPickerView } from '../settings/DeckPickerView';
import { PickerView } from '../settings/PickerView';
import { SettingsDeepScreen } from '../settings/SettingsDeepScreen';
import { SettingsRootScreen } from '../settings/SettingsRootScreen';
import type { SettingsScreenProps } from '../settings/SettingsScreenProps';
import { settingsLayout } from '../settings/settingsLayout';
import { Styles } from '../theme/Styles';
import type { NavigationContext } from './NavigationContext';
import type { OverlayContext } from './OverlayContext';

interface SettingsContextDependencies
  extends Pick<
    NavigationContext,
    'currentScreen' | 'registerComponent' | 'navigateTo' | 'popScreen' | 'isScreenInStack'
  > {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly alert: OverlayContext['alert'];
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
  readonly navigateToAbout: () => void;
  /** Whether there is an offline game. It may already be over, if the user hasn't ended it. */
  readonly isGameInProgress: boolean;
  /**
   * Whether the app has looked for a saved game. Until then, it isn't known whether changing a rule would end
   * one.
   */
  readonly isStoredGameKnown: boolean;
  readonly quitGame: () => Promise<void>;
}

const texts = LanguageTranslations;

/**
 * The user's settings: their screens, the questions before certain changes, and the effects on the whole app.
 */
export class SettingsContext {
  readonly dependencies: SettingsContextDependencies;

  constructor(dependencies: SettingsContextDependencies) {
    this.dependencies = dependencies;
    const { model, settings } = this;
    const screen: SettingsScreenProps = {
      settings,
      goBack: () => void dependencies.popScreen(),
      reset: this.requestSettingsDefaults,
      showPicker: this.showPicker,
      showInfo: this.showInfo,
      requestChange: this.requestSettingsConfirm,
    };
    dependencies.registerComponent('SETTINGS', <SettingsRootScreen {...screen} />);
    dependencies.registerComponent('SETTINGS_DEEP', <SettingsDeepScreen {...screen} />);
    bind(
      () => settings.layout,
      () => this.#followLayout(),
    );
    bind(() => settings.language, setLocale);
    bind(() => settings.biggerFont, Styles.toggleFontSize);
    bind(
      () => settings.randomGenerator,
      (generator) => setRandomSource(generator === 'MERSENNE' ? MersenneTwister.random : nativeRandom),
    );
    // Loading the stored settings changes them, too. The observers below start after that, because they must
    // only react to changes by the user.
    void when(
      () => model.isSettingsLoaded,
      () => {
        bindWithOldValue(
          () => settings.name,
          (name, previous) => name !== previous && this.requestConventionDefaults(),
        );
        // The game ends when a rule really changes, and not when users agree to that: they may then change
        // nothing.
        bindWithOldValue(
          () => JSON.stringify(rulesOf(settings)),
          (rules, previous) => rules !== previous && dependencies.isGameInProgress && void this.#endGame(),
        );
      },
    );
  }

  @once get model(): SettingsModel {
    const { storage, navigateTo, navigateToAbout, isScreenInStack } = this.dependencies;
    return new SettingsModel({
      storage: storage.api(StorageKey.KEY_SETTINGS, SettingsData),
      get layout() {
        return settingsLayout();
      },
      navigateToDeep: () => void navigateTo('SETTINGS_DEEP'),
      navigateToAbout,
      isScreenInStack,
    });
  }

  get settings(): SettingsDataProvider {
    return this.model.provider;
  }

  readonly openSettings = (extraOptions?: SettingsExtraOptions): void => {
    this.model.setExtraOptions(extraOptions);
    this.settings.showStartSection();
    void this.dependencies.navigateTo('SETTINGS');
  };

  readonly showPicker = (item: SettingsItem): void => {
    const { showOverlay, dismissOverlay: close } = this.dependencies;
    showOverlay({
      id: 'OVERLAY_PICKER',
      isSmall: item.id !== 'CARDDECK',
      title: item.label,
      content:
        item.id === 'CARDDECK' ? (
          <DeckPickerView
            item={item}
            showInfo={(header, text) => this.showInfo({ header, text })}
            logSelectedDeck={(deck) => logSelectedDeck(deck, item)}
            close={close}
          />
        ) : (
          <PickerView item={item} requestChange={this.requestSettingsConfirm} close={close} />
        ),
    });
  };

  readonly showInfo = ({ header, text }: SettingsInfo): void =>
    this.dependencies.alert({ title: header, text, okButton: { label: texts.BUTTON_CLOSE } });

  /**
   * Whether a setting may be changed now. Changing a rule ends the offline game, so the user is asked first.
   * While the table of that game is open, its rules can't be changed.
   */
  readonly requestSettingsConfirm = (item: SettingsItem): true | Promise<boolean> => {
    const { isGameInProgress, isStoredGameKnown, alert } = this.dependencies;
    if (!item.binding) return true;
    if (!isStoredGameKnown) return this.#whenGameKnown().then(() => this.requestSettingsConfirm(item));
    if (!isGameInProgress) return true;
    return new Promise((resolve) => {
      if (this.settings.displayMode !== 'DISPLAY_SINGLE_DEFAULT') {
        alert({
          title: texts.ALERT_SETTINGS_RESET_SINGLE_GAME_TITLE,
          text: texts.ALERT_SETTINGS_RESET_SINGLE_GAME_TEXT,
          okButton: { label: texts.BUTTON_OK, callback: () => resolve(false) },
        });
        return;
      }
      alert({
        title: texts.ALERT_SETTINGS_RESET_DEFAULT_TITLE,
        text: TextUtils.interpolate(texts.ALERT_SETTINGS_RESET_DEFAULT_TEXT, { label: item.label }),
        cancelButton: { label: texts.BUTTON_CANCEL, callback: () => resolve(false) },
        okButton: { label: texts.BUTTON_CONTINUE, callback: () => resolve(true) },
      });
    });
  };

  readonly requestConventionDefaults = (): void => this.dependencies.alert(conventionDefaults(this.settings));

  readonly requestSettingsDefaults = async (): Promise<void> => {
    const { dependencies, settings } = this;
    await this.#whenGameKnown();
    dependencies.alert({
      title: texts.ALERT_SETTINGS_DEFAULTS_HEADER,
      text: dependencies.isGameInProgress
        ? texts.ALERT_SETTINGS_DEFAULTS_IN_PROGRESS_TEXT
        : texts.ALERT_SETTINGS_DEFAULTS_TEXT,
      cancelButton: { label: texts.BUTTON_CANCEL },
      okButton: {
        label: texts.BUTTON_CONTINUE,
        callback: async () => {
          if (dependencies.isGameInProgress) await this.#endGame();
          settings.reset();
        },
      },
    });
  };

  /**
   * If the window is now wide enough for two columns, the settings are shown beside the list of their
   * sections. A section that was open on its own screen moves there.
   */
  #followLayout(): void {
    const { currentScreen, popScreen } = this.dependencies;
    if (this.settings.layout !== 'SPLIT_SCREEN') return;
    if (currentScreen === 'SETTINGS_DEEP') void popScreen(null, true);
    else this.settings.setCurrentSection('GENERAL');
  }

  #whenGameKnown(): Promise<void> {
    return when(() => this.dependencies.isStoredGameKnown);
  }

  async #endGame(): Promise<void> {
    try {
      await this.dependencies.quitGame();
    } catch (error) {
      console.warn('WARN: the game could not be ended', error);
    }
  }
}

/** Returns the values of all settings whose change ends an unfinished game. */
const rulesOf = ({ items }: SettingsDataProvider) =>
  Object.values(items).flatMap((item) => (item.binding ? [item.getVal()] : []));

const setLocale = action((language: Settings['language']): void => {
  LanguageTranslations.locale = language === 'RUSSIAN' ? 'ru' : 'en';
  setPageLanguage(LanguageTranslations.locale);
});

function logSelectedDeck(deck: CardDeck, { options }: SettingsItem): void {
  logEvent('select_item', {
    item_list_id: deck,
    item_list_name: 'card_decks',
    items: options.map(({ value }) => ({ item_id: value })),
  });
}
