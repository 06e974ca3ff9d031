import type { Data } from '../Data';
import { keepAnswers } from '../keepAnswers';
import { startOfPeriod } from './communityRoutes';
import { type Routes, requirePlayer } from './Route';

export function dailyRoutes({ quests }: Data): Routes<'daily'> {
  const leaders = keepAnswers(async (period) => quests.listLeaders(startOfPeriod(period)));
  return {
    createNewQuest: (call) => quests.create(requirePlayer(call).id),
    recoverCurrentQuestData: (call) => quests.recover(requirePlayer(call).id),
    checkQuestSolution: (call) => quests.check(requirePlayer(call).id, call.body.quest_id, call.body.turns),
    stopQuest: (call) => quests.stop(requirePlayer(call).id, call.body.quest_id),
    getQuestsDetails: (call) => quests.detailsOf(requirePlayer(call).id, call.body.quests_id),
    listQuests: (call) => quests.listOf(requirePlayer(call).id),
    /**
     * Lists the players who have done best in quests. If the user who sends the request has any results, they
     * come first.
     */
    async getLeaders({ body: { period }, player }) {
      const all = await leaders(period);
      if (!player) return all;
      const own = quests.findLeader(startOfPeriod(period), player.id);
      const others = all.filter(({ username }) => username !== player.username);
      return own ? [{ ...own, self: true }, ...others] : others;
    },
  };
}
