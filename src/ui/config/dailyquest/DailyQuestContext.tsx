import { observer } from 'mobx-react-lite';
import { type ReactElement, useEffect, useState } from 'react';
import { join } from '../../../core/utils/join';
import { once } from '../../../core/utils/once';
import { QuestActiveData } from '../../../modules/persistence/data/QuestData';
import { RoundRecord } from '../../../modules/persistence/data/RoundRecord';
import { bool, float } from '../../../modules/persistence/json/kinds';
import { StorageKey } from '../../../modules/persistence/StorageKey';
import { DailyQuestModel } from '../../dailyquest/DailyQuestModel';
import type { DailyQuestStatus } from '../../dailyquest/DailyQuestStatus';
import type { HomeQuest } from '../../home/HomeFeatures';
import { NullTab } from '../../home/NullTab';
import type { DailyQuestDependencies } from './DailyQuestDependencies';
import type { QuestTabContext } from './QuestTabContext';

/** The quest of the day, as far as the app knows it from its start. Its screens are loaded when they are wanted. */
export class DailyQuestContext implements HomeQuest {
  readonly dependencies: DailyQuestDependencies;

  constructor(dependencies: DailyQuestDependencies) {
    this.dependencies = dependencies;
  }

  @once get model(): DailyQuestModel {
    const { api, storage } = this.dependencies;
    return new DailyQuestModel({
      createNewQuest: api.daily.createNewQuest,
      recoverCurrentQuestData: (withPenalty) => api.daily.recoverCurrentQuestData({ withPenalty }),
      storageCurrentQuestApi: storage.api(StorageKey.KEY_DAILY_QUEST_ACTIVE_DATA, QuestActiveData),
      storageCurrentQuestConfirmedApi: storage.api(StorageKey.KEY_DAILY_QUEST_CONFIRMED, bool),
      storageCurrentQuestRoundApi: storage.api(StorageKey.KEY_DAILY_QUEST_ACTIVE_ROUND, RoundRecord),
      storageNextQuestAvailableApi: storage.api(StorageKey.KEY_DAILY_QUEST_AVAILABLE, float),
      storageNextQuestFetchAvailableApi: storage.api(StorageKey.KEY_DAILY_QUEST_FETCH_AVAILABLE, float),
    });
  }

  get dailyQuestStatus(): DailyQuestStatus {
    return this.model.dailyQuestStatus;
  }

  @once get dailyQuestTab(): ReactElement {
    return <this.Tab />;
  }

  @once private get tabContext(): Promise<QuestTabContext> {
    const { model, dependencies } = this;
    return import('./QuestTabContext').then(
      ({ QuestTabContext }) => new QuestTabContext(join({ model }, dependencies)),
    );
  }

  readonly Tab = observer(() => {
    const [context, setContext] = useState<QuestTabContext>();
    const leave = () => this.dependencies.setTab('SINGLE');
    useEffect(() => {
      this.tabContext.then(setContext, leave);
    }, []);
    return context ? context.view : <NullTab onPress={leave} />;
  });
}
