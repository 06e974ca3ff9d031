import { action, computedStruct, observable } from 'mobx';
import type { Language } from '../locale/Language';
import { LanguageTranslations } from '../locale/LanguageTranslations';
import type { SettingName, Settings } from './Settings';
import type { SettingsDisplayMode } from './SettingsDisplayMode';
import * as SettingsUtils from './SettingsUtils';

export interface SettingsRules {
  readonly displayMode: SettingsDisplayMode;
  /** What an online table leaves nobody to choose. */
  readonly forcedSettings?: Partial<Settings>;
}

class SettingValues {
  /** What was chosen, which is not always what holds. */
  readonly chosen: Settings;
  readonly #rules: SettingsRules;

  constructor(chosen: Settings, rules: SettingsRules) {
    this.chosen = observable({ ...chosen });
    this.#rules = rules;
  }

  /** The only way to change settings. What follows from a change holds with it. */
  readonly update = action((changes: Partial<Settings>): void => {
    Object.assign(this.chosen, changes);
    Object.assign(this.chosen, this.imposed);
  });

  settingOf<Name extends SettingName>(name: Name): Settings[Name] {
    const value = this.imposed[name] ?? this.chosen[name];
    // A name that the user hasn't changed, or has deleted, is the default one in the current language.
    const ownName: Partial<Record<SettingName, Readonly<Record<Language, string>>>> =
      SettingsUtils.DEFAULT_NAMES;
    const texts = ownName[name];
    const isDefault = texts && (value === '' || Object.values(texts).some((text) => text === value));
    return isDefault ? (texts[LanguageTranslations.locale] as Settings[Name]) : value;
  }

  /** A game goes on by the rules that it began with. */
  get isInGame(): boolean {
    const { displayMode } = this.#rules;
    return displayMode === 'DISPLAY_SINGLE_GAME' || displayMode === 'DISPLAY_MULTIPLAYER_GAME';
  }

  /** What the table or other settings decide, so that it cannot be chosen. */
  @computedStruct get fixedNames(): readonly SettingName[] {
    const forced = Object.keys(this.#forced) as SettingName[];
    if (this.isInGame) return forced;
    if (this.#isUnrated) forced.push('ratedGame');
    if (this.#isTalonHidden) forced.push('pass_show_talon');
    return forced;
  }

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

  /** Special deals and steep progressions leave too much to luck. */
  get #isUnrated(): boolean {
    const { dealType, talonType, pass_progression } = { ...this.chosen, ...this.#forced };
    const isSteep = ['PASS_PROGRESSION_1248', 'PASS_PROGRESSION_1234'].includes(pass_progression);
    return dealType !== 0 || talonType !== 0 || isSteep;
  }

  /** Between two players the talon stays closed in all-pass deals. */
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

/** The settings that hold, each as a property, and the rules between them. */
export const ObservableSettings = SettingValues as new (
  chosen: Settings,
  rules: SettingsRules,
) => SettingValues & Settings;
