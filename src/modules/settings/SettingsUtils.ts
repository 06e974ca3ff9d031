import { Config } from '../../common/Config';
import * as ConventionConfig from '../../core/model/convention/ConventionConfig';
import { serializeConvention } from '../../core/utils/ConventionUtils';
import { deviceLocale } from '../../platform/locale';
import * as DealSpecialsTools from '../game/DealSpecialsTools';
import { tableTexts } from '../locale/texts/tableTexts';
import type { SettingsData } from '../persistence/data/SettingsData';
import type { Settings } from './Settings';

/** Returns the default rules of a convention, including the number of players and the pool. */
export const defaultsConvention = (name: Settings['name'] = 'Sochi') =>
  serializeConvention(ConventionConfig.getPreset(name));

/** The names of the players at the table until the user changes them. */
export const DEFAULT_NAMES = {
  username: tableTexts.SIDE_SOUTH,
  leftName: tableTexts.SIDE_WEST,
  crossName: tableTexts.SIDE_NORTH,
  rightName: tableTexts.SIDE_EAST,
};

/** Returns the default values of all settings. */
export const defaults = (name?: Settings['name']): Settings => ({
  ...defaultsConvention(name),

  username: DEFAULT_NAMES.username.en,
  useremail: '',
  ratedGame: true,
  cardDeck: 'DECK_DEFAULT',
  randomGenerator: 'NATIVE',
  isPrivate: false,
  longMissingMargin: 20_000,

  showScores: true,
  decimalPlaces: 0,
  showHint: true,
  contractConfirm: true,
  quickAnimations: false,
  autoMove: true,
  suitOrder: 'ORDER_0213',
  cardSorting: 'ASCENDING',
  contractPanelStyle: 'BUBBLE',
  onDealComplete: 'SHOW_DEAL',
  confirmDelay: 'TAP',
  hapticsResponse: true,
  showChat: true,
  biggerFont: false,
  cardScale: 'DEFAULT',
  language: getDefaultLanguage(),

  leftName: DEFAULT_NAMES.leftName.en,
  crossName: DEFAULT_NAMES.crossName.en,
  rightName: DEFAULT_NAMES.rightName.en,
  leftStyle: 'NORMAL',
  crossStyle: 'NORMAL',
  rightStyle: 'NORMAL',
  misereCather: 'ONLY_PLAYER',
  botOffers: true,

  dealType: DealSpecialsTools.defaultValue.deal,
  talonType: DealSpecialsTools.defaultValue.talon,
});

/**
 * Returns the language in which the app starts: Russian if the device's language is unknown or in
 * `RUSSIAN_LOCALE`, otherwise English.
 */
function getDefaultLanguage(): Settings['language'] {
  const [language] = (deviceLocale() ?? 'ru').split('_');
  return Config.RUSSIAN_LOCALE.some((code) => code === language) ? 'RUSSIAN' : 'ENGLISH';
}

export const serialize = (settings: Settings): SettingsData =>
  Object.fromEntries(SETTING_NAMES.map((name) => [name, settings[name]]));

export const SETTING_NAMES = Object.keys(defaults()) as readonly (keyof Settings)[];
