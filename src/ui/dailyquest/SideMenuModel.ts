import { computed } from 'mobx';
import type { Turn } from '../../core/model/Turn';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import type { MenuSection } from '../sidemenu/MenuSection';
import { createEntry } from '../sidemenu/sharedEntries';
import type { ReplayMode } from './ReplayMode';
import { tricksLabel } from './tricksLabel';

interface SideMenuDependencies {
  readonly replayMode: ReplayMode;
  /** Number of tricks that the misère player has taken. */
  readonly playerTricks: number;
  /** The last complete trick, or `undefined` if there is none. */
  readonly lastTurn: Turn | undefined;
  readonly closeMenu: () => void;
  readonly leaveQuest: () => void;
  readonly questInfo: () => void;
  readonly restartQuest: () => void;
  readonly requestPostAttempt: () => void;
  readonly showTurnInfo: (turn: Turn) => void;
}

/** The menu at the table of a quest. */
export class SideMenuModel {
  readonly #dependencies: SideMenuDependencies;

  constructor(dependencies: SideMenuDependencies) {
    this.#dependencies = dependencies;
  }

  @computed get menu(): readonly MenuSection[] {
    const table = this.#dependencies;
    const { lastTurn, playerTricks } = table;
    const texts = LanguageTranslations;
    const isAttempt = table.replayMode === 'ATTEMPT';
    const entry = createEntry(table);
    const items = [
      entry(texts.DRAWER_DAILY_QUEST_LEAVE, 'IONICONS', 'md-log-out-sharp', table.leaveQuest),
      entry(texts.DRAWER_DAILY_QUEST_INFO, 'MATERIALICONS', 'info-outline', table.questInfo),
      isAttempt &&
        entry(texts.DRAWER_DAILY_QUEST_RESTART, 'IONICONS', 'md-refresh-circle-outline', table.restartQuest),
      lastTurn &&
        entry(texts.DRAWER_ITEM_LAST_TURN, 'MATERIALCOMMUNITYICONS', 'cards-playing-outline', () =>
          table.showTurnInfo(lastTurn),
        ),
    ];
    const check = entry(
      TextUtils.interpolate(texts.DRAWER_DAILY_QUEST_SOLUTION, { tricks: tricksLabel(playerTricks) }),
      'MATERIALICONS',
      'lightbulb',
      table.requestPostAttempt,
    );
    return [
      { title: texts.DRAWER_HEADER_DAILY_QUEST, items: items.filter((item) => !!item) },
      ...(isAttempt && playerTricks > 0
        ? [{ title: texts.DRAWER_HEADER_DAILY_QUEST_SOLUTION, items: [check] }]
        : []),
    ];
  }
}
