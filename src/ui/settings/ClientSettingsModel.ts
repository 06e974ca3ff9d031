import { computed, untracked, when } from 'mobx';
import type { GameLeague } from '../../common/data/GameLeague';
import type { Convention } from '../../core/model/Convention';
import { ENDLESS_PROGRESSIONS } from '../../core/model/convention/ConventionOptions';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import { serializeConvention } from '../../core/utils/ConventionUtils';
import type { GameSpecials } from '../../modules/game/GameSpecialsTools';
import type { Settings } from '../../modules/settings/Settings';
import { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import type { SettingsDisplayMode } from '../../modules/settings/SettingsDisplayMode';
import type { SettingValue } from '../../modules/settings/SettingsItem';
import { defaultsConvention } from '../../modules/settings/SettingsUtils';
import type { UserType } from '../client/UserType';
import type { Navigation } from '../navigation/Navigation';
import { settingsLayout } from './settingsLayout';

export interface ClientSettingsDependencies
  extends Pick<Navigation, 'currentScreen' | 'isScreenInStack' | 'navigateTo'> {
  readonly user: UserType;
  readonly currentLeague: GameLeague;
  /** The user is at a table. */
  readonly isMatchRoomReady: boolean;
  /** The table's rules, its kinds of deals and its pin code; an empty one when there is none. */
  readonly matchConvention: Convention;
  readonly gameSpecials: GameSpecials;
  readonly pinCode: string;
  /** The rules of offline play. */
  readonly mainConvention: Convention;
}

const unratedOptions: Readonly<Record<string, readonly SettingValue[]>> = {
  PASS_PROGRESSION: ENDLESS_PROGRESSIONS,
};

/** The rules of the table at which the user sits, else those of the one that he is about to open. */
export class ClientSettingsModel {
  readonly dependencies: ClientSettingsDependencies;
  /** What the user has last set up for a table of his own. */
  #localConvention?: Convention;

  constructor(dependencies: ClientSettingsDependencies) {
    this.dependencies = dependencies;
    void when(
      () => dependencies.currentScreen === 'CLIENT_SETTINGS',
      () => {
        bind(
          () => (dependencies.isMatchRoomReady ? undefined : this.settings.convention),
          (convention) => {
            this.#localConvention = convention ?? this.#localConvention;
          },
        );
      },
    );
  }

  @computed get ratedLeague(): boolean {
    return this.dependencies.currentLeague !== '0';
  }

  @computed get displayMode(): SettingsDisplayMode {
    const { currentScreen, isScreenInStack } = this.dependencies;
    // The stack itself is not observed, but with each change another screen comes to the top.
    return currentScreen && isScreenInStack('CLIENT_MATCH')
      ? 'DISPLAY_MULTIPLAYER_GAME'
      : 'DISPLAY_MULTIPLAYER_DEFAULT';
  }

  /** The choices that the league does not offer, by the items' ids. */
  get disabledItems(): Readonly<Record<string, readonly SettingValue[]>> {
    return this.ratedLeague ? unratedOptions : {};
  }

  @computed private get forcedSettings(): Partial<Settings> {
    const { user, currentLeague } = this.dependencies;
    if (!this.ratedLeague) return { ratedGame: false };
    return { ratedGame: user.isProLeague === (currentLeague === '2'), dealType: 0, talonType: 0 };
  }

  /** Others take their place when the user comes to a table or leaves it, and in another kind of league. */
  @computed({ keepAlive: true })
  get settings(): SettingsDataProvider {
    const model = this;
    const { isMatchRoomReady, matchConvention, mainConvention, gameSpecials, pinCode, navigateTo } =
      this.dependencies;
    const convention = isMatchRoomReady ? matchConvention : (this.#localConvention ?? mainConvention);
    const rules = serializeConvention(convention);
    const isOffered =
      isMatchRoomReady || !this.disabledItems.PASS_PROGRESSION?.includes(rules.pass_progression);
    const { pass_progression } = isOffered ? rules : defaultsConvention(rules.name);
    const create = () =>
      new SettingsDataProvider(
        {
          get layout() {
            return settingsLayout();
          },
          get displayMode() {
            return model.displayMode;
          },
          get forcedSettings() {
            return model.forcedSettings;
          },
          navigateToDeep: () => void navigateTo('CLIENT_SETTINGS_DEEP'),
          // The settings of a table have no such rows.
          navigateToAbout: noop,
          navigateToChangelog: noop,
        },
        {
          ...rules,
          pass_progression,
          dealType: gameSpecials.dealSpecials.deal,
          talonType: gameSpecials.dealSpecials.talon,
          ratedGame: gameSpecials.ratedGame,
          isPrivate: pinCode !== '',
        },
      );
    return untracked(create);
  }
}
