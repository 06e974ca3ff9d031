import { observableRef, runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ReactElement } from 'react';
import type { QuestActiveData } from '../../../common/data/QuestData';
import type { AppError } from '../../../core/utils/AppError';
import { bind } from '../../../core/utils/bind';
import { noop } from '../../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { join, vary } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { OverlayPickerView } from '../../components/OverlayPickerView';
import { QuestDetailsView } from '../../dailyquest/components/QuestDetailsView';
import { QuestFinishedView } from '../../dailyquest/components/QuestFinishedView';
import { QuestInfoView } from '../../dailyquest/components/QuestInfoView';
import { RatingRules } from '../../dailyquest/components/RatingRules';
import { ReplayModeSelectorView } from '../../dailyquest/components/ReplayModeSelectorView';
import type { DailyQuestStatus } from '../../dailyquest/DailyQuestStatus';
import { DailyQuestTab } from '../../dailyquest/DailyQuestTab';
import { getTaskTitle } from '../../dailyquest/getTaskTitle';
import { LeadersHeaderView } from '../../dailyquest/leaders/LeadersHeaderView';
import { LeadersView } from '../../dailyquest/leaders/LeadersView';
import { QuestLeadersModel } from '../../dailyquest/leaders/QuestLeadersModel';
import { QuestListHeaderView } from '../../dailyquest/list/QuestListHeaderView';
import { QuestListModel } from '../../dailyquest/list/QuestListModel';
import { QuestListView } from '../../dailyquest/list/QuestListView';
import { NotificationModel } from '../../dailyquest/NotificationModel';
import * as QuestErrorTools from '../../dailyquest/QuestErrorTools';
import * as StarsTools from '../../dailyquest/StarsTools';
import type { HomeQuest } from '../../home/HomeFeatures';
import { wrapThrobber } from '../../utils/ThrobberUtils';
import type { DailyQuestDependencies } from './DailyQuestDependencies';
import { QuestPlayContext } from './QuestPlayContext';

const texts = LanguageTranslations;
const REASON_EXPIRED = 0;

const SORT_MODES = [
  ['DATE', 'DQ_LIST_SORT_LABEL_DEFAULT'],
  ['DIFFICULTY', 'DQ_LIST_SORT_LABEL_DIFFICULTY'],
  ['STARS', 'DQ_LIST_SORT_LABEL_STARS'],
  ['TASK', 'DQ_LIST_SORT_LABEL_TASK'],
] as const;

/**
 * Builds the tab of the quests: the current quest and its result, the finished quests, and the best players.
 */
export class DailyQuestContext implements HomeQuest {
  readonly dependencies: DailyQuestDependencies;
  /** Id of the last quest whose result has been shown since the app was started. */
  #shownQuest?: number;
  /** Whether the user has closed the result of a quest since the app was started. */
  @observableRef accessor questFinishConfirmed = false;

  constructor(dependencies: DailyQuestDependencies) {
    this.dependencies = dependencies;
    void this.playContext;
    new NotificationModel(dependencies);
    bind(
      () => dependencies.canLoadRequests && this.dailyQuestStatus.type === 'TimeUp',
      // If this fails, no error is shown. The tab of the quests has a button that asks the server again.
      (isUnsure) => isUnsure && void this.playContext.askForEnd().catch(noop),
    );
    bind(
      () => this.#unseenEnd,
      (reason) => reason !== undefined && this.#onQuestFinished(reason),
    );
  }

  /**
   * Why the current quest is over (see `DailyQuestStatus`), if its result should be shown now. Otherwise
   * `undefined`.
   */
  get #unseenEnd(): number | undefined {
    const { dailyQuestStatus: status } = this;
    return this.dependencies.currentTab === 'DAILYQUEST' && status.type === 'RequiresConfirm'
      ? status.reason
      : undefined;
  }

  @once get playContext(): QuestPlayContext {
    return new QuestPlayContext(join(this.dependencies, { showQuestDetails: this.showQuestDetails }));
  }

  @once get listModel(): QuestListModel {
    return new QuestListModel(this.dependencies);
  }

  @once get leadersModel(): QuestLeadersModel {
    return new QuestLeadersModel(this.dependencies);
  }

  get dailyQuestStatus(): DailyQuestStatus {
    return this.dependencies.model.dailyQuestStatus;
  }

  @once get dailyQuestTab(): ReactElement {
    const { dependencies, playContext } = this;
    const { model, displayModel, setTab } = dependencies;
    return (
      <DailyQuestTab
        model={model}
        questInfoView={<QuestInfoView showDailyQuest={playContext.showDailyQuest} />}
        questListView={
          <QuestListView
            list={this.listModel}
            display={displayModel}
            header={<QuestListHeaderView today={vary(dependencies, playContext)} />}
            chooseSortMode={this.chooseSortMode}
            onQuestDetails={this.onQuestDetails}
          />
        }
        showLeaders={this.showLeaders}
        showFeatureInfo={this.showFeatureInfo}
        onBack={() => setTab('SINGLE')}
      />
    );
  }

  readonly onQuestDetails = async (id: number): Promise<void> => {
    try {
      this.showQuestDetails(await wrapThrobber(this.listModel.getDetails(id)));
    } catch (error) {
      this.playContext.alertError(QuestErrorTools.toAlertConfig(error as AppError));
    }
  };

  readonly showQuestDetails = (quest: QuestActiveData): void => {
    const { showOverlay, settings } = this.dependencies;
    const { replayQuest } = this.playContext;
    const stars = StarsTools.stars(quest.attempts, quest.task.goal);
    showOverlay({
      id: 'OVERLAY_DQ_DETAILS',
      title: getTaskTitle(quest.task.id ?? 0, quest.difficulty),
      content: (
        <QuestDetailsView
          quest={quest}
          settings={settings}
          replayQuest={() => this.#chooseReplayMode(quest)}
          showSolution={() => void replayQuest(quest, 'SOLUTION')}
          onInfo={() => this.onRatingInfo(stars)}
        />
      ),
    });
  };

  #chooseReplayMode(quest: QuestActiveData): void {
    this.dependencies.alert({
      title: texts.ALERT_DAILY_QUEST_REPLAY_MODE_HEADER,
      text: texts.ALERT_DAILY_QUEST_REPLAY_MODE_TEXT,
      component: (
        <ReplayModeSelectorView replayQuest={(mode) => void this.playContext.replayQuest(quest, mode)} />
      ),
      cancelButton: { label: texts.BUTTON_CLOSE },
    });
  }

  readonly chooseSortMode = (): void => {
    const { showOverlay, dismissOverlay } = this.dependencies;
    const { listModel } = this;
    const Picker = observer(() => (
      <OverlayPickerView
        options={SORT_MODES.map(([value, key]) => ({ value, label: texts[key] }))}
        selectedItem={listModel.listSortMode}
        selectItem={listModel.setListSortMode}
        close={dismissOverlay}
      />
    ));
    showOverlay({
      id: 'OVERLAY_PICKER',
      isSmall: true,
      title: texts.DQ_LIST_SORT_LABEL,
      content: <Picker />,
    });
  };

  readonly showLeaders = (): void => {
    const { leadersModel } = this;
    this.dependencies.showOverlay({
      id: 'OVERLAY_DQ_LEADERS',
      title: texts.HEADER_LEADERS,
      headerContent: <LeadersHeaderView model={leadersModel} />,
      content: <LeadersView model={leadersModel} />,
      onScroll: { signal: leadersModel.scrollSignal, useReturn: false },
    });
    leadersModel.refresh();
  };

  readonly showFeatureInfo = (): void =>
    this.dependencies.showOverlay({
      id: 'OVERLAY_DQ_INFO',
      title: texts.HEADER_DAILY_QUEST,
      content: <QuestInfoView />,
    });

  /** Explains what the stars are given for. */
  readonly onRatingInfo = (stars: number): void =>
    this.dependencies.alert({
      title: texts.HEADER_DAILY_QUEST_RATING,
      component: <RatingRules selected={stars} />,
      okButton: { label: texts.BUTTON_OK },
    });

  /** Shows the result of a quest, and pays the energy that it has earned. */
  #onQuestFinished(reason: number): void {
    const { model, alert, rewardEnergy } = this.dependencies;
    const quest = model.currentQuest;
    if (!quest || quest.quest.id === this.#shownQuest) return;
    this.#shownQuest = quest.quest.id;
    const stars = StarsTools.stars(quest.attempts, quest.task.goal);
    alert({
      title: reason === REASON_EXPIRED ? texts.DQ_RESULT_TIMEOUT_HEADER : texts.DQ_FINISHED_HEADER,
      component: <QuestFinishedView quest={quest} onInfo={() => this.onRatingInfo(stars)} />,
      okButton: {
        label: texts.BUTTON_OK,
        callback: () => {
          runInAction(() => {
            this.questFinishConfirmed = true;
          });
          void this.listModel.refresh();
          void this.playContext.leaveQuest();
        },
      },
    });
    model
      .confirmQuest()
      .then(() => stars > 0 && rewardEnergy(stars))
      .catch((error) =>
        console.warn('WARN: the result of a quest is shown again later, and paid then', error),
      );
  }
}
