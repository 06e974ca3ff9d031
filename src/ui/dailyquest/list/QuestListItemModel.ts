import type { QuestListItemData } from '../../../common/data/QuestData';
import * as TimeFormatUtils from '../../../core/utils/TimeFormatUtils';
import { once } from '../../../modules/utils/once';
import * as StarsTools from '../StarsTools';

/** A finished quest in the list, with the stars earned by the user and by the latest players of its deal. */
export class QuestListItemModel {
  readonly data: QuestListItemData;
  /** When the quest ended, in ms since 1970 by the device's clock. */
  readonly finishedAt: number;

  constructor(data: QuestListItemData, finishedAt: number) {
    this.data = data;
    this.finishedAt = finishedAt;
  }

  @once get selfStars(): StarsTools.Stars {
    return StarsTools.stars(this.data.attempts, this.data.goal);
  }

  /** How many of the latest players earned 0, 1, 2 and 3 stars. */
  @once get commonStars(): readonly number[] {
    const { stats, goal } = this.data;
    return StarsTools.countStars(stats.map((attempts) => StarsTools.stars(attempts, goal)));
  }

  /** The time from start to finish, as in "1:05:09". */
  get timeSpent(): string {
    const { created, finished } = this.data;
    return TimeFormatUtils.HMS(Math.trunc(((finished ?? created) - created) / 1000));
  }
}
