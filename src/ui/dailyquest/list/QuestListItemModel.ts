import type { QuestListItemData } from '../../../common/data/QuestData';
import * as TimeFormatUtils from '../../../core/utils/TimeFormatUtils';
import { once } from '../../../modules/utils/once';
import * as StarsTools from '../StarsTools';

/** A finished quest of the list: the user's result, and that of all who had it. */
export class QuestListItemModel {
  readonly data: QuestListItemData;
  /** By the device's clock, in ms since 1970. */
  readonly finishedAt: number;

  constructor(data: QuestListItemData, finishedAt: number) {
    this.data = data;
    this.finishedAt = finishedAt;
  }

  @once get selfStars(): StarsTools.Stars {
    return StarsTools.stars(this.data.attempts, this.data.goal);
  }

  /** How many players earned each number of stars. */
  @once get commonStars(): readonly number[] {
    const { stats, goal } = this.data;
    return StarsTools.countStars(stats.map((attempts) => StarsTools.stars(attempts, goal)));
  }

  /** As in "1:05:09". */
  get timeSpent(): string {
    const { created, finished } = this.data;
    return TimeFormatUtils.HMS(Math.trunc(((finished ?? created) - created) / 1000));
  }
}
