import type { Data } from '../Data';
import { startOfPeriod } from './communityRoutes';
import { type Routes, requirePlayer } from './Route';

export const dailyRoutes = ({ quests }: Data): Routes<'daily'> => ({
  createNewQuest: (call) => quests.create(requirePlayer(call).id),
  recoverCurrentQuestData: (call) => quests.recover(requirePlayer(call).id),
  checkQuestSolution: (call) => quests.check(requirePlayer(call).id, call.body.quest_id, call.body.turns),
  stopQuest: (call) => quests.stop(requirePlayer(call).id, call.body.quest_id),
  getQuestsDetails: (call) => quests.detailsOf(requirePlayer(call).id, call.body.quests_id),
  listQuests: (call) => quests.listOf(requirePlayer(call).id),
  getLeaders: ({ body, player }) => quests.listLeaders(startOfPeriod(body.period), player),
});
