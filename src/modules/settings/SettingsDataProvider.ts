import { action, computed, computedStruct, observableRef } from 'mobx';
import { Convention } from '../../core/model/Convention';
import { serializeConvention } from '../../core/utils/ConventionUtils';
import type { DealSpecials } from '../game/DealSpecialsTools';
import { ObservableSettings, type SettingsRules } from './ObservableSettings';
import type { SettingName, Settings } from './Settings';
import type { SettingsItem } from './SettingsItem';
import type { SettingsLayout } from './SettingsLayout';
import type { SectionID, SettingsSection } from './SettingsSection';
import * as SettingsUtils from './SettingsUtils';
import { createItem, createNavigationItem } from './settingsItems';
import { createSections } from './settingsSections';

export interface SettingsDependencies extends SettingsRules {
  readonly layout: SettingsLayout;
  /** Opens the screen that shows the current section of the settings. */
  readonly navigateToDeep: () => void;
  readonly navigateToAbout: () => void;
  readonly navigateToChangelog: () => void;
}

/**
 * The settings of the user or of an online table. They are read as observable properties, as in
 * `settings.cardDeck`, and changed with `update`. This class adds the rows and sections that the settings
 * screens show.
 */
export class SettingsDataProvider extends ObservableSettings {
  @observableRef private accessor currentID: SectionID = 'ROOT';

  readonly #dependencies: SettingsDependencies;
  readonly #defaults = SettingsUtils.defaults();

  readonly items = Object.fromEntries(
    SettingsUtils.SETTING_NAMES.map((name) => [name, createItem(name, this)]),
  ) as Readonly<Record<SettingName, SettingsItem>>;

  readonly navigationItems;

  /**
   * Settings that are missing in `given` start with their defaults. For the rules, these are the defaults of
   * the given convention.
   */
  constructor(dependencies: SettingsDependencies, given: Partial<Settings> = {}) {
    super({ ...SettingsUtils.defaults(given.name), ...given }, dependencies);
    this.#dependencies = dependencies;
    this.navigationItems = {
      GENERAL: createNavigationItem('SECTIONGENERAL', () => this.#goDeep('GENERAL')),
      CONVENTION: createNavigationItem('SECTIONCONVENTION', () => this.#goDeep('CONVENTION')),
      UI: createNavigationItem('SECTIONUI', () => this.#goDeep('UI')),
      AI_DEALS: createNavigationItem('SECTIONAIDEALS', () => this.#goDeep('AI_DEALS')),
      DEALS: createNavigationItem('SECTIONDEALS', () => this.#goDeep('DEALS')),
      CHANGELOG: createNavigationItem('CHANGELOG', dependencies.navigateToChangelog),
      ABOUT: createNavigationItem('ABOUT', dependencies.navigateToAbout),
    };
    this.showStartSection();
  }

  /** The rules that the settings contain. An offline game in progress keeps its own. */
  @computed get convention(): Convention {
    return new Convention(this.conventionOptions);
  }

  @computedStruct private get conventionOptions() {
    return serializeConvention(this);
  }

  @computedStruct get dealSpecials(): DealSpecials {
    return { deal: this.dealType, talon: this.talonType };
  }

  get layout(): SettingsLayout {
    return this.#dependencies.layout;
  }

  get displayMode(): SettingsDependencies['displayMode'] {
    return this.#dependencies.displayMode;
  }

  get sectionRoot(): SettingsSection {
    return this.sections.ROOT;
  }

  /**
   * The section of the settings that is open. In the split layout it appears beside the list of sections,
   * otherwise on a screen of its own.
   */
  get currentSection(): SettingsSection {
    return this.sections[this.currentID];
  }

  @computed private get sections() {
    return createSections(this);
  }

  /** The ids of the settings that can't be changed at the moment. */
  @computedStruct get disabledItems(): readonly string[] {
    const bound = Object.values(this.items).filter(({ binding }) => this.isInGame && binding);
    return [...bound.map(({ id }) => id), ...this.fixedNames.map((name) => name.toUpperCase())];
  }

  readonly setCurrentSection = action((section: SectionID): void => {
    this.currentID = section;
  });

  /**
   * Opens what the user sees first: the section `ROOT` or, in the split layout, `GENERAL` beside the list of
   * sections.
   */
  readonly showStartSection = (): void =>
    this.setCurrentSection(this.layout === 'SINGLE_SCREEN' ? 'ROOT' : 'GENERAL');

  readonly toggleLanguage = (): void =>
    this.update({ language: this.language === 'RUSSIAN' ? 'ENGLISH' : 'RUSSIAN' });

  /** Resets the rules to the convention's defaults, except the number of players and the pool. */
  readonly resetConvention = (): void => {
    const { name, numPlayers, pool } = this;
    this.update({ ...SettingsUtils.defaultsConvention(name), numPlayers, pool });
  };

  /** Resets all settings except the language and the e-mail address. */
  readonly reset = (): void => {
    const { language, useremail } = this;
    this.update({ ...this.#defaults, language, useremail });
  };

  #goDeep(section: SectionID): void {
    this.setCurrentSection(section);
    if (this.layout === 'SINGLE_SCREEN') this.#dependencies.navigateToDeep();
  }
}
