import { base64, bool, int, list, nullable, text } from '../json/kinds';
import { body, optional } from '../json/record';

/** What the operations of the data server take, by their interfaces. */
export const requestBodies = {
  auth: {
    login: body({ username: text, pass: text }),
    signup: body({ username: text, pass: text, email: text }),
  },
  password: {
    askReset: body({ username: text, email: text }),
  },
  user: {
    /** Without an id the signed-in user is meant. */
    getUser: body({ id: optional(int) }),
    registerNotificationToken: body({ token: text, type: text }),
    uploadImage: body({ data: body({ content: base64, fileName: text, mimeType: text }) }),
    requestDelete: body({ reason: text }),
  },
  stats: {
    rating: body({ uid: int }),
    games: body({ uid: int }),
  },
  leaders: {
    getAmateur: body({ period: nullable(text) }),
  },
  changelog: {
    list: body({ numEntries: optional(int) }),
  },
  daily: {
    /** Whether the lost attempt counts. */
    recoverCurrentQuestData: body({ withPenalty: bool }),
    /** With the cards played, in order. */
    checkQuestSolution: body({ quest_id: int, turns: list(int) }),
    stopQuest: body({ quest_id: int }),
    getQuestsDetails: body({ quests_id: list(int) }),
    getLeaders: body({ period: text }),
  },
} as const;
