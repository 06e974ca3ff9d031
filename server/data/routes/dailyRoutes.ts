import type { Data } from '../Data';
import { startOfPeriod } from './communityRoutes';
import { keepAnswers } from './keepAnswers';
import { type Routes, requirePlayer } from './Route';

export function dailyRoutes({ quests }: Data): Routes<'daily'> {
  const leaders = keepAnswers((period) => quests.listLeaders(startOfPeriod(period)));
  return {
    createNewQuest: (call) => quests.create(requirePlayer(call).id),
    recoverCurrentQuestData: (call) => quests.recover(requirePlayer(call).id),
    checkQuestSolution: (call) => quests.check(requirePlayer(call).id, call.body.quest_id, call.body.turns),
    stopQuest: (call) => quests.stop(requirePlayer(call).id, call.body.quest_id),
    getQuestsDetails: (call) => quests.detailsOf(requirePlayer(call).id, call.body.quests_id),
    listQuests: (call) => quests.listOf(requirePlayer(call).id),
    /** Who asks stands above all others. */
    getLeaders({ body: { period }, player }) {
      if (!player) return leaders(period);
      const own = quests.listLeaders(startOfPeriod(period), player.id);
      const others = leaders(period).filter(({ username }) => username !== player.username);
      return [...own.map((entry) => ({ ...entry, self: true })), ...others];
    },
  };
}
