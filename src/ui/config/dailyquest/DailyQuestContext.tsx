import type { ReactNode } from 'react';
import { bind } from '../../../core/utils/bind';
import { noop } from '../../../core/utils/CallbackUtils';
import { join, vary } from '../../../core/utils/join';
import { once } from '../../../core/utils/once';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { QuestActiveData } from '../../../modules/persistence/data/QuestData';
import { QuestFinishedView } from '../../dailyquest/components/QuestFinishedView';
import { RatingRules } from '../../dailyquest/components/RatingRules';
import { QuestListHeaderView } from '../../dailyquest/list/QuestListHeaderView';
import * as StarsTools from '../../dailyquest/StarsTools';
import type { DailyQuestDependencies } from './DailyQuestDependencies';
import { QuestPlayContext } from './QuestPlayContext';

const texts = LanguageTranslations;
const EXPIRED = 0;

const okButton = (callback: () => void = noop) => ({
  get label() {
    return texts.BUTTON_OK;
  },
  callback,
});

/** The tab of the quests: today's with its result, those that are over, and the best players. */
export class DailyQuestContext {
  readonly dependencies: DailyQuestDependencies;
  /** Whose result has been shown: each is shown and paid once. */
  #shownQuest?: number;

  constructor(dependencies: DailyQuestDependencies) {
    this.dependencies = dependencies;
    void this.playContext;
    bind(
      () => {
        const { dailyQuestStatus: status } = dependencies.model;
        return dependencies.currentTab === 'DAILYQUEST' && status.type === 'RequiresConfirm'
          ? status.reason
          : undefined;
      },
      (reason) => reason !== undefined && this.#onQuestFinished(reason),
    );
  }

  @once get playContext(): QuestPlayContext {
    return new QuestPlayContext(join(this.dependencies, { showQuestDetails: this.showQuestDetails }));
  }

  @once get view(): ReactNode {
    return <QuestListHeaderView today={vary(this.dependencies, this.playContext)} />;
  }

  readonly showQuestDetails = (quest: QuestActiveData): void => {
    console.log(quest);
  };

  /** What the stars are given for. */
  readonly onRatingInfo = (stars: number): void =>
    this.dependencies.alert({
      get title() {
        return texts.HEADER_DAILY_QUEST_RATING;
      },
      component: <RatingRules selected={stars} />,
      okButton: okButton(),
    });

  /** Shows the result, and pays for it. */
  #onQuestFinished(reason: number): void {
    const { model, alert, rewardEnergy } = this.dependencies;
    const quest = model.currentQuest;
    if (!quest || quest.quest.id === this.#shownQuest) return;
    this.#shownQuest = quest.quest.id;
    const stars = StarsTools.stars(quest.attempts, quest.task.goal);
    alert({
      get title() {
        return reason === EXPIRED ? texts.DQ_RESULT_TIMEOUT_HEADER : texts.DQ_FINISHED_HEADER;
      },
      component: (
        <QuestFinishedView
          quest={quest}
          energyReward={rewardEnergy && stars}
          onInfo={() => this.onRatingInfo(stars)}
        />
      ),
      okButton: okButton(() => void this.playContext.leaveQuest()),
    });
    if (stars > 0) rewardEnergy?.(stars);
    model.confirmQuest().catch((error) => console.warn('WARN: the result may show once more', error));
  }
}
