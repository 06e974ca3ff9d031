import { Config } from '../../common/Config';
import * as ConventionConfig from '../../core/model/convention/ConventionConfig';
import { serializeConvention } from '../../core/utils/ConventionUtils';
import { deviceLocale } from '../../platform/locale';
import * as DealSpecialsTools from '../game/DealSpecialsTools';
import { tableTexts } from '../locale/texts/tableTexts';
import type { SettingsData } from '../persistence/data/SettingsData';
import type { Settings } from './Settings';

/** The rules of a preset with its players and pool. */
export const defaultsConvention = (name: Settings['name'] = 'Sochi') =>
  serializeConvention(ConventionConfig.getPreset(name));

/** Of the players, until the user gives them others. */
export const DEFAULT_NAMES = {
  username: tableTexts.SIDE_SOUTH,
  leftName: tableTexts.SIDE_WEST,
  crossName: tableTexts.SIDE_NORTH,
  rightName: tableTexts.SIDE_EAST,
};

/** Every setting as it is before the user has changed one. */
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

/** That of the device; Russian also where it is the more familiar of the two. */
function getDefaultLanguage(): Settings['language'] {
  const [language] = (deviceLocale() ?? 'ru').split('_');
  return Config.RUSSIAN_LOCALE.some((code) => code === language) ? 'RUSSIAN' : 'ENGLISH';
}

/** What is stored of the settings. */
export const serialize = (settings: Settings): SettingsData =>
  Object.fromEntries(SETTING_NAMES.map((name) => [name, settings[name]]));

export const SETTING_NAMES = Object.keys(defaults()) as readonly (keyof Settings)[];
