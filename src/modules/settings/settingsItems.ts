/*
 * Turns settings into rows that a screen can show and change. The table `controls` says which kind
 * of input a setting has and which values it offers, and `createItem` joins that entry with the
 * row's texts and with access to the settings object. Rows keep neither texts nor the current
 * value: both are looked up when they are read, the texts by keys built from the row's name.
 * Navigation rows get their texts in the same way but open something instead of holding a value.
 */
import { PASS_EXITS, PASS_PROGRESSIONS, STALINGRADS } from '../../core/model/convention/ConventionOptions';
import { LanguageTranslations, type TextKey } from '../locale/LanguageTranslations';
import { CARD_DECKS } from '../persistence/data/SettingsData';
import type { SettingName, Settings } from './Settings';
import type { NavigationItem, SettingsItem, SettingValue } from './SettingsItem';

interface Control<Value = SettingValue> {
  readonly type: SettingsItem['accessory_type'];
  /**
   * The values to choose from if the control is a PICKER, each with the key of its label. The start of the
   * key is left out: "TWO" stands for `PICKER_OPTION_TWO`.
   */
  readonly options?: readonly (readonly [Value, string])[];
  /**
   * Passed on as the item's `binding`. Leaving it out counts as false.
   */
  readonly isBound?: boolean;
}

const text: Control<string> = { type: 'TEXTINPUT' };
const toggle: Control<boolean> = { type: 'TOGGLESWITCH' };
/**
 * Derives the label key from the value itself: 'Sochi' gets "SOCHI", which is later looked up as
 * `PICKER_OPTION_SOCHI`.
 */
const picker = <Value extends string>(...values: readonly Value[]): Control<Value> => ({
  type: 'PICKER',
  options: values.map((value) => [value, value.toUpperCase()]),
});
const numberPicker = (...options: readonly (readonly [number, string])[]): Control<number> => ({
  type: 'PICKER',
  options,
});
/**
 * Returns a copy because `toggle` is shared: `showScores` uses it unbound, `ratedGame` bound.
 */
const bound = <Value>(control: Control<Value>): Control<Value> => ({ ...control, isBound: true });

const botLevel = bound(picker('NORMAL', 'EASY', 'HARD', 'CHEATER'));

/**
 * The mapped type demands an entry for each setting and checks its values against the setting's
 * type, so a new setting doesn't compile until it has a control here.
 */
const controls: { readonly [Name in SettingName]: Control<Settings[Name]> } = {
  name: bound(picker('Sochi', 'Leningrad', 'Rostov')),
  numPlayers: bound(numberPicker([2, 'TWO'], [3, 'THREE'], [4, 'FOUR'])),
  pool: { type: 'TEXTINPUT', isBound: true },
  pass_show_talon: bound(toggle),
  pass_soft_exit: bound(toggle),
  pass_exit_on_nonwhist: bound(toggle),
  pass_exit_on_lost: bound(toggle),
  pass_exit: bound(picker(...PASS_EXITS)),
  pass_progression: bound(picker(...PASS_PROGRESSIONS)),
  pass_amnesty: bound(toggle),
  check_10: bound(toggle),
  give_up: bound(toggle),
  gentlemen: bound(toggle),
  responsible: bound(toggle),
  stalingrad: bound(picker(...STALINGRADS)),
  first_move_open: bound(toggle),
  halfwhist: bound(toggle),

  username: text,
  useremail: text,
  ratedGame: bound(toggle),
  cardDeck: picker(...CARD_DECKS),
  randomGenerator: bound(picker('NATIVE', 'MERSENNE')),
  isPrivate: bound(toggle),
  longMissingMargin: bound(
    numberPicker(
      [0, 'MARGIN_OFF'],
      [20_000, 'MARGIN_ON_20SEC'],
      [180_000, 'MARGIN_ON_3MIN'],
      [600_000, 'MARGIN_ON_10MIN'],
    ),
  ),

  showScores: toggle,
  decimalPlaces: numberPicker([0, 'DECIMAL_ZERO'], [1, 'DECIMAL_ONE'], [2, 'DECIMAL_TWO']),
  showHint: toggle,
  contractConfirm: toggle,
  quickAnimations: toggle,
  autoMove: toggle,
  suitOrder: picker('ORDER_0123', 'ORDER_0213', 'ORDER_3210', 'ORDER_3120'),
  cardSorting: picker('ASCENDING', 'DESCENDING', 'NONE'),
  contractPanelStyle: picker('BUBBLE', 'PANEL'),
  onDealComplete: picker('SHOW_DEAL', 'SHOW_POOL', 'OPEN_LOG'),
  confirmDelay: picker('TAP', 'IMMEDIATE', 'DELAY', 'LONG_DELAY'),
  hapticsResponse: toggle,
  showChat: toggle,
  biggerFont: toggle,
  cardScale: picker('SMALL', 'DEFAULT', 'MEDIUM', 'LARGE'),
  language: picker('ENGLISH', 'RUSSIAN'),

  leftName: text,
  crossName: text,
  rightName: text,
  leftStyle: botLevel,
  crossStyle: botLevel,
  rightStyle: botLevel,
  misereCather: bound(picker('TOGETHER', 'ONLY_PLAYER', 'ONLY_BOT')),
  botOffers: toggle,

  dealType: bound(
    numberPicker(
      [0, 'DEAL_DEFAULT'],
      [1, 'DEAL_OBLIQUE'],
      [2, 'DEAL_SKEWED'],
      [3, 'DEAL_EQUALIZED'],
      [4, 'DEAL_AVERAGE_QUALITY'],
      [5, 'DEAL_LOW_QUALITY'],
    ),
  ),
  talonType: bound(
    numberPicker([0, 'TALON_DEFAULT'], [1, 'TALON_TWO_ACE'], [2, 'TALON_TWO_SEVEN'], [3, 'TALON_MARIAGE']),
  ),
};

interface ChangeableSettings extends Settings {
  readonly update: (changes: Partial<Settings>) => void;
}

export function createItem(name: SettingName, settings: ChangeableSettings): SettingsItem {
  const { type, options = [], isBound = false } = controls[name] as Control;
  // The row has to be the target of `Object.assign`. Getters of a source are read once and copied
  // as plain values, which would freeze `label` in the language of that moment.
  return Object.assign(createRow(name.toUpperCase()), {
    accessory_type: type,
    options: options.map(([value, key]) => ({
      value,
      get label() {
        return textOf(`PICKER_OPTION_${key}`);
      },
    })),
    binding: isBound,
    getVal: () => settings[name],
    setVal: (value: SettingValue) => settings.update({ [name]: value }),
  });
}

/** Creates a row that opens a section or a screen. `name` is part of the keys of the row's texts. */
export const createNavigationItem = (name: string, open: () => void): NavigationItem =>
  Object.assign(createRow(`NAV${name}`), { accessory_type: 'DRILLDOWN' as const, open });

/**
 * `id` links a row to its texts: `numPlayers` arrives as "NUMPLAYERS" and reads
 * `SETTINGS_NUMPLAYERS_LABEL`.
 */
const createRow = (id: string) => ({
  id,
  get label() {
    return textOf(`SETTINGS_${id}_LABEL`);
  },
  info: {
    get header() {
      return textOf(`SETTINGS_${id}_INFO_HEADER`);
    },
    get text() {
      return textOf(`SETTINGS_${id}_INFO_TEXT`);
    },
  },
});

/**
 * Keys are put together at run time, hence the cast. The compiler can't report a missing text, so
 * a new setting or option needs texts under matching keys.
 */
const textOf = (key: string): string => LanguageTranslations[key as TextKey];
