import { computed } from 'mobx';
import type { Turn } from '../../core/model/Turn';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import type { IconConfig } from '../components/IconConfig';
import { doAndClose } from '../sidemenu/doAndClose';
import type { MenuItem, MenuSection } from '../sidemenu/MenuSection';
import type { ReplayMode } from './ReplayMode';
import { tricksLabel } from './tricksLabel';

interface SideMenuDependencies {
  readonly replayMode: ReplayMode;
  /** What the misère player has taken. */
  readonly playerTricks: number;
  /** The last trick, while it may be looked at. */
  readonly lastTurn: Turn | undefined;
  readonly closeMenu: () => void;
  readonly leaveQuest: () => void;
  readonly questInfo: () => void;
  readonly restartQuest: () => void;
  readonly requestPostAttempt: () => void;
  readonly showTurnInfo: (turn: Turn) => void;
}

/** The menu at a quest's table. */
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
    const entry = (title: string, icon: IconConfig, act: () => void): MenuItem => ({
      title,
      icon,
      callback: doAndClose(table.closeMenu, act),
    });
    const items = [
      entry(
        texts.DRAWER_DAILY_QUEST_LEAVE,
        { family: 'IONICONS', name: 'md-log-out-sharp' },
        table.leaveQuest,
      ),
      entry(
        texts.DRAWER_DAILY_QUEST_INFO,
        { family: 'MATERIALICONS', name: 'info-outline' },
        table.questInfo,
      ),
      isAttempt &&
        entry(
          texts.DRAWER_DAILY_QUEST_RESTART,
          { family: 'IONICONS', name: 'md-refresh-circle-outline' },
          table.restartQuest,
        ),
      lastTurn &&
        entry(
          texts.DRAWER_ITEM_LAST_TURN,
          { family: 'MATERIALCOMMUNITYICONS', name: 'cards-playing-outline' },
          () => table.showTurnInfo(lastTurn),
        ),
    ];
    const check = entry(
      TextUtils.interpolate(texts.DRAWER_DAILY_QUEST_SOLUTION, { tricks: tricksLabel(playerTricks) }),
      { family: 'MATERIALICONS', name: 'lightbulb' },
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
