/*
 * Arranges ready-made setting rows and navigation rows into the sections of the settings screens.
 * The display mode decides which settings a group contains, the number of players decides whether
 * the opposite seat is listed, and the layout decides whether the root shows groups directly or
 * only links to them. The groups are built first and then shared by the root and the other
 * sections. Headers are read as plain strings during the call, so the sections have to be created
 * again after a change of language.
 */
import { LanguageTranslations } from '../locale/LanguageTranslations';
import type { SettingName } from './Settings';
import type { SettingsDisplayMode } from './SettingsDisplayMode';
import type { NavigationItem, SettingsItem } from './SettingsItem';
import type { SettingsLayout } from './SettingsLayout';
import type { SectionID, SettingsGroup, SettingsSection } from './SettingsSection';

/**
 * 'ROOT' is left out because no row leads to it. 'ABOUT' and 'CHANGELOG' have rows but no section
 * here.
 */
type NavigationTarget = Exclude<SectionID, 'ROOT'> | 'ABOUT' | 'CHANGELOG';

interface SectionSource {
  readonly displayMode: SettingsDisplayMode;
  readonly numPlayers: number;
  readonly layout: SettingsLayout;
  readonly items: Readonly<Record<SettingName, SettingsItem>>;
  readonly navigationItems: Readonly<Record<NavigationTarget, NavigationItem>>;
}

/** Returns the sections of the settings screens, with headers in the current language. */
export function createSections(source: SectionSource): Readonly<Record<SectionID, SettingsSection>> {
  const { displayMode, layout, items, navigationItems } = source;
  const isOnlyUI = displayMode === 'DISPLAY_UI_ONLY';
  // If neither this nor `isOnlyUI` holds, the groups for offline play are used.
  const isOnline =
    displayMode === 'DISPLAY_MULTIPLAYER_DEFAULT' || displayMode === 'DISPLAY_MULTIPLAYER_GAME';
  const isSplit = layout === 'SPLIT_SCREEN';
  const texts = LanguageTranslations;

  // The order of the names is the order of the rows.
  const group = (header: string, ...names: readonly SettingName[]): SettingsGroup => ({
    header,
    children: names.map((name) => items[name]),
  });
  const navigation = (header: string, ...targets: readonly NavigationTarget[]): SettingsGroup => ({
    header,
    children: targets.map((target) => navigationItems[target]),
  });

  const general = isOnline
    ? group(
        texts.SETTINGS_GROUP_GENERAL,
        'numPlayers',
        'pool',
        'name',
        'ratedGame',
        'isPrivate',
        'longMissingMargin',
      )
    : group(
        texts.SETTINGS_GROUP_GENERAL,
        'username',
        'numPlayers',
        'pool',
        'name',
        'randomGenerator',
        'cardDeck',
      );
  const whist = group(
    texts.SETTINGS_GROUP_CONVENTION_WHIST,
    'responsible',
    'gentlemen',
    'check_10',
    'stalingrad',
    'first_move_open',
    'give_up',
    'halfwhist',
  );
  const allPass = group(
    texts.SETTINGS_GROUP_CONVENTION_PASS,
    'pass_progression',
    'pass_exit',
    'pass_show_talon',
    'pass_exit_on_lost',
    'pass_exit_on_nonwhist',
    'pass_soft_exit',
    'pass_amnesty',
  );
  // In a game for three, nobody sits opposite the user.
  const hasOpposite = source.numPlayers !== 3;
  // Six rows in a game for three, eight otherwise, when `crossName` and `crossStyle` join their
  // neighbours.
  const bots = group(
    texts.SETTINGS_GROUP_AI,
    'leftName',
    ...(hasOpposite ? (['crossName'] as const) : []),
    'rightName',
    'leftStyle',
    ...(hasOpposite ? (['crossStyle'] as const) : []),
    'rightStyle',
    'botOffers',
    'misereCather',
  );
  const deals = group(texts.SETTINGS_GROUP_SPECIALS, 'dealType', 'talonType');
  // The short list leaves out settings such as `showScores` and `autoMove`, but takes in
  // `cardDeck`, which otherwise belongs to the general group for offline play.
  const ui = isOnlyUI
    ? group(
        texts.SETTINGS_GROUP_UI,
        'contractConfirm',
        'quickAnimations',
        'hapticsResponse',
        'suitOrder',
        'cardSorting',
        'contractPanelStyle',
        'confirmDelay',
        'biggerFont',
        'cardScale',
        'cardDeck',
        'language',
      )
    : group(
        texts.SETTINGS_GROUP_UI,
        'showScores',
        'showHint',
        'contractConfirm',
        'quickAnimations',
        'hapticsResponse',
        'autoMove',
        'suitOrder',
        'cardSorting',
        'contractPanelStyle',
        'onDealComplete',
        'confirmDelay',
        'biggerFont',
        'cardScale',
        'language',
      );

  // One object for two places: it is the UI section and, in the UI-only mode, also stands in for
  // GENERAL.
  const sectionUI = { header: texts.SETTINGS_SECTION_UI, children: [ui] };

  /** Returns the content of the first settings screen or, in the split layout, of the list on the left. */
  const rootGroups = (): readonly SettingsGroup[] => {
    const { SETTINGS_GROUP_ROOT, SETTINGS_GROUP_UI } = texts;
    // On a single screen the UI settings appear directly, so only the split layout needs a link to
    // them.
    if (isOnlyUI) {
      return isSplit
        ? [navigation(SETTINGS_GROUP_UI, 'UI', 'CHANGELOG', 'ABOUT')]
        : [ui, navigation(SETTINGS_GROUP_ROOT, 'CHANGELOG', 'ABOUT')];
    }
    // Online there is no link to UI or AI_DEALS. Without a split, all groups are on the root
    // itself and no navigation rows are needed.
    if (isOnline) {
      return isSplit
        ? [navigation(SETTINGS_GROUP_ROOT, 'GENERAL', 'CONVENTION', 'DEALS')]
        : [general, whist, allPass, deals];
    }
    return isSplit
      ? [navigation(SETTINGS_GROUP_ROOT, 'GENERAL', 'CONVENTION', 'UI', 'AI_DEALS', 'ABOUT')]
      : [general, navigation(SETTINGS_GROUP_ROOT, 'CONVENTION', 'UI', 'AI_DEALS', 'ABOUT')];
  };

  // Each section is filled in whatever the mode, even if the root has no link to it. DEALS repeats
  // the second group of AI_DEALS, so that the online list can offer it without the bots.
  return {
    ROOT: {
      header: isOnlyUI ? texts.TAB_MULTIPLAYER_CONTROLS : texts.SETTINGS_SECTION_ROOT,
      children: rootGroups(),
    },
    GENERAL: isOnlyUI ? sectionUI : { header: texts.SETTINGS_SECTION_GENERAL, children: [general] },
    CONVENTION: { header: texts.SETTINGS_SECTION_CONVENTION, children: [whist, allPass] },
    UI: sectionUI,
    AI_DEALS: { header: texts.SETTINGS_SECTION_AI_DEALS, children: [bots, deals] },
    DEALS: { header: texts.SETTINGS_SECTION_DEALS, children: [deals] },
  };
}
