import { action, computedStruct, observable } from 'mobx';
import type { Language } from '../locale/Language';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import type { SettingName, Settings } from './Settings';
import type { SettingsDisplayMode } from './SettingsDisplayMode';
import * as SettingsUtils from './SettingsUtils';

export interface SettingsRules {
  readonly displayMode: SettingsDisplayMode;
  /**
   * The settings that the league and the user's rating prescribe for online tables. The user can't change
   * them.
   */
  readonly forcedSettings?: Partial<Settings>;
}

class SettingValues {
  /**
   * The values that the user has chosen. `settingOf` returns the values that apply: the league or another
   * setting may determine a different one.
   */
  readonly chosen: Settings;
  readonly #rules: SettingsRules;

  constructor(chosen: Settings, rules: SettingsRules) {
    this.chosen = observable({ ...chosen });
    this.#rules = rules;
  }

  /** Changes settings, and with them those that depend on the changed ones. */
  readonly update = action((changes: Partial<Settings>): void => {
    Object.assign(this.chosen, changes);
    Object.assign(this.chosen, this.imposed);
  });

  settingOf<Name extends SettingName>(name: Name): Settings[Name] {
    const value = this.imposed[name] ?? this.chosen[name];
    // If a name is empty or still a default one, the default name in the current language applies.
    const ownName: Partial<Record<SettingName, Readonly<Record<Language, string>>>> =
      SettingsUtils.DEFAULT_NAMES;
    const texts = ownName[name];
    const isDefault = texts && (value === '' || Object.values(texts).some((text) => text === value));
    return isDefault ? (texts[LanguageTranslations.locale] as Settings[Name]) : value;
  }

  /** Whether the settings are those of a game in progress, which keeps the rules that it was started with. */
  get isInGame(): boolean {
    const { displayMode } = this.#rules;
    return displayMode === 'DISPLAY_SINGLE_GAME' || displayMode === 'DISPLAY_MULTIPLAYER_GAME';
  }

  /** The settings that the user can't change, because the league or other settings determine them. */
  @computedStruct get fixedNames(): readonly SettingName[] {
    const forced = Object.keys(this.#forced) as SettingName[];
    if (this.isInGame) return forced;
    if (this.#isUnrated) forced.push('ratedGame');
    if (this.#isTalonHidden) forced.push('pass_show_talon');
    return forced;
  }

  /**
   * Values of settings that the league or other settings determine. They take precedence over the values that
   * the user has chosen.
   */
  @computedStruct protected get imposed(): Partial<Settings> {
    if (this.isInGame) return this.#forced;
    return {
      ratedGame: true,
      ...this.#forced,
      ...(this.#isUnrated && { ratedGame: false }),
      ...(this.#isTalonHidden && { pass_show_talon: false }),
    };
  }

  get #forced(): Partial<Settings> {
    return this.#rules.forcedSettings ?? {};
  }

  /** Whether the game can't be rated because of special deals or an all-pass progression without a limit. */
  get #isUnrated(): boolean {
    const { dealType, talonType, pass_progression } = { ...this.chosen, ...this.#forced };
    const isSteep = ['PASS_PROGRESSION_1248', 'PASS_PROGRESSION_1234'].includes(pass_progression);
    return dealType !== 0 || talonType !== 0 || isSteep;
  }

  /** Whether the talon has to stay hidden in all-pass deals, because it is a game for two. */
  get #isTalonHidden(): boolean {
    return (this.#forced.numPlayers ?? this.chosen.numPlayers) === 2;
  }
}

for (const name of SettingsUtils.SETTING_NAMES) {
  Object.defineProperty(SettingValues.prototype, name, {
    get(this: SettingValues) {
      return this.settingOf(name);
    },
  });
}

/**
 * Holds the values of all settings and adjusts those that depend on others. Each setting can be read as a
 * property with its name.
 */
export const ObservableSettings = SettingValues as new (
  chosen: Settings,
  rules: SettingsRules,
) => SettingValues & Settings;
