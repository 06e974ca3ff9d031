import type {
  QuestActiveData,
  QuestDifficulty,
  QuestLeaderData,
  QuestListItemData,
} from '../../src/common/data/QuestData';
import { AppError } from '../../src/core/utils/AppError';
import type { DataApi } from '../../src/ui/api/ApiProxy';
import { misereOf, questOf } from './quests';

const HOUR = 3_600_000;
const GOAL = 3;

/**
 * Imitates the data server's part for quests: hands out deals and judges the user's attempts. It keeps
 * everything in memory.
 */
export class QuestDesk {
  quests: QuestActiveData[] = [];
  /** Errors with which the next requests fail, in this order. */
  readonly failures: AppError[] = [];

  /** Starts with `count` quests that the user has already finished. */
  constructor(count = 0) {
    for (let id = 1; id <= count; id++) {
      const attempts = [id % 4, (id * 7) % 4, id % 3].slice(0, 1 + (id % 3));
      const created = Date.now() - (count - id + 1) * 24 * HOUR;
      const difficulty = ([3, 2.25, 1.5, 0] as const)[id % 4];
      this.quests.push({
        ...questOf(attempts, { id, created, finished: created + id * 61_000, task_id: 100 + id }),
        difficulty,
      });
    }
  }

  get current(): QuestActiveData | undefined {
    const last = this.quests.at(-1);
    return last && !last.quest.finished && last.quest.expires > Date.now() ? last : undefined;
  }

  readonly daily: DataApi['daily'] = {
    createNewQuest: async () => {
      this.#fail();
      if (this.current) throw new AppError(406, 'in progress');
      const quest = questOf([], { id: this.quests.length + 1, created: Date.now() });
      this.quests.push(quest);
      return quest;
    },
    recoverCurrentQuestData: async () => {
      this.#fail();
      const last = this.quests.at(-1);
      if (!last) throw new AppError(404, 'no quest');
      return last;
    },
    checkQuestSolution: async ({ turns }) => {
      this.#fail();
      const { tricks, player } = turns.reduce((round, card) => round.appendCard(card), misereOf());
      const attempts = [...this.#open.attempts, tricks[player!]];
      return this.#change({ attempts }, attempts.length === 3);
    },
    stopQuest: async () => {
      this.#fail();
      return this.#change({}, true);
    },
    listQuests: async () => {
      this.#fail();
      return this.quests.map((quest): QuestListItemData => {
        const { attempts, task, difficulty = 0 } = quest;
        const stats = Array.from({ length: 20 }, (_, i) => [(i * quest.quest.id) % 4, i % 5]);
        return {
          ...quest.quest,
          attempts,
          difficulty: difficulty as QuestDifficulty,
          goal: task.goal,
          stats,
        };
      });
    },
    getQuestsDetails: async ({ quests_id }) => {
      this.#fail();
      return new Map(quests_id.map((id) => [id, this.quests[id - 1]]));
    },
    getLeaders: async ({ period }) => {
      this.#fail();
      return Array.from({ length: period === '2 WEEK' ? 0 : 30 }, (_, i): QuestLeaderData => {
        const attempts = Array.from({ length: 30 - i }, (_, day) => ({
          attempts: [(day + i) % 4],
          goal: GOAL,
        }));
        return { username: `Player ${i + 1}`, avatar: null, self: i === 11, attempts };
      });
    },
  };

  get #open(): QuestActiveData {
    if (!this.current) throw new AppError(404, 'no quest');
    return this.current;
  }

  #fail(): void {
    const failure = this.failures.shift();
    if (failure) throw failure;
  }

  #change(changes: Partial<QuestActiveData>, isFinished: boolean): QuestActiveData {
    const open = this.#open;
    const quest = { ...open.quest, finished: isFinished ? Date.now() : null };
    const changed = { ...open, ...changes, quest };
    this.quests = [...this.quests.slice(0, -1), changed];
    return changed;
  }
}
