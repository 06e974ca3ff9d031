import type { JsonType } from '../json/JsonType';
import { base64, bool, int, list, nullable, text, textUpTo } from '../json/kinds';
import { body, optional, record } from '../json/record';
import { BanList, LoginData, PasswordResetData, UserProfileData, UserProfiles } from './AccountData';
import { OnlineGameStatsList, RatingChanges } from './OnlineStatsData';
import { QuestActiveData, QuestDetails, QuestLeaders, QuestList } from './QuestData';

/** The changelog, or what identifies its newest entry. */
const ChangelogData = record({ value: text });

/** What a request may hold in one text; whether it is a name, an address or a password, is looked at later. */
const shortText = textUpTo(1000);

export interface DataRoute {
  // biome-ignore lint/suspicious/noExplicitAny: a table holds bodies of all types
  readonly body?: JsonType<any>;
  // biome-ignore lint/suspicious/noExplicitAny: and answers
  readonly answer?: JsonType<any>;
  /** How long the request may take, in ms, where that is more than usual. */
  readonly time?: number;
}

/** So long may a picture be on its way up, in ms. */
export const PICTURE_TIME = 60_000;

/**
 * All that the data server does, by its interfaces: what an operation takes, and what it answers. The address of
 * `user.getUser` is "/user/getUser/"; client and server read this one table.
 */
export const dataRoutes = {
  user: {
    /** Where notifications for this device go: a token of the service that `type` names. */
    registerNotificationToken: { body: body({ token: textUpTo(4096), type: shortText }) },
    deleteNotificationToken: {},
    /** Without an id the signed-in user is meant. */
    getUser: { body: body({ id: optional(int) }), answer: UserProfileData },
    /** Notes that the user has come. */
    logEntry: {},
    uploadImage: {
      body: body({ data: body({ content: base64, fileName: shortText, mimeType: shortText }) }),
      time: PICTURE_TIME,
    },
    requestDelete: { body: body({ reason: textUpTo(10_000) }) },
    getBan: { answer: BanList },
  },
  stats: {
    games: { body: body({ uid: int }), answer: OnlineGameStatsList },
    rating: { body: body({ uid: int }), answer: RatingChanges },
  },
  password: {
    askReset: { body: body({ username: shortText, email: shortText }), answer: PasswordResetData },
  },
  daily: {
    /** With whether the lost attempt counts. */
    recoverCurrentQuestData: { body: body({ withPenalty: bool }), answer: QuestActiveData },
    createNewQuest: { answer: QuestActiveData },
    /** With the cards played, in order. */
    checkQuestSolution: { body: body({ quest_id: int, turns: list(int) }), answer: QuestActiveData },
    stopQuest: { body: body({ quest_id: int }), answer: QuestActiveData },
    getQuestsDetails: { body: body({ quests_id: list(int) }), answer: QuestDetails },
    listQuests: { answer: QuestList },
    /** "1 YEAR", "1 MONTH" or "2 WEEK". */
    getLeaders: { body: body({ period: shortText }), answer: QuestLeaders },
  },
  leaders: {
    /** "1 YEAR", "1 MONTH", "2 WEEK" or "1 DAY". */
    getAmateur: { body: body({ period: nullable(shortText) }), answer: UserProfiles },
    getPro: { answer: UserProfiles },
  },
  auth: {
    login: { body: body({ username: shortText, pass: shortText }), answer: LoginData },
    /** Ends the session of a token. */
    logout: { body: body({ token: shortText }) },
    signup: { body: body({ username: shortText, pass: shortText, email: shortText }) },
  },
  config: {
    /** What advertisements are asked for. */
    getAdsKeywords: { answer: list(text) },
  },
  changelog: {
    latest: { answer: ChangelogData },
    list: { body: body({ numEntries: optional(int) }), answer: ChangelogData },
  },
} as const satisfies Readonly<Record<string, Readonly<Record<string, DataRoute>>>>;

export type DataRoutes = typeof dataRoutes;

/** What a route takes; nothing when it has no body. */
export type BodyOf<Route> = Route extends { readonly body: JsonType<infer Body> } ? Body : undefined;

export type AnswerOf<Route> = Route extends { readonly answer: JsonType<infer Answer> } ? Answer : undefined;
