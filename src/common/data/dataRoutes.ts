import type { JsonType } from '../json/JsonType';
import { base64, bool, int, list, nullable, text, textUpTo } from '../json/kinds';
import { body, optional, record } from '../json/record';
import { BanList, LoginData, PasswordResetData, UserProfileData, UserProfiles } from './AccountData';
import { OnlineGameStatsList, RatingChanges } from './OnlineStatsData';
import { QuestActiveData, QuestDetails, QuestLeaders, QuestList } from './QuestData';

/** The changelog that users can read in the app. `latest` returns only the heading of its newest entry. */
const ChangelogData = record({ value: text });

/** Limits the size of a text. Whether it is a valid name, address or password is checked later. */
const shortText = textUpTo(1000);

export interface DataRoute {
  // biome-ignore lint/suspicious/noExplicitAny: a table holds bodies of all types
  readonly body?: JsonType<any>;
  // biome-ignore lint/suspicious/noExplicitAny: a table holds answers of all types
  readonly answer?: JsonType<any>;
  /** How long the request may take, in ms, if that is longer than usual. */
  readonly time?: number;
}

/** How long the upload of a picture may take, in ms. */
export const PICTURE_TIME = 60_000;

/**
 * Requests to the data server, with the types of their bodies and answers. Both the app's `ApiProxy` and the
 * server's handlers are made from this table. The path of `user.getUser` is "/user/getUser/".
 */
export const dataRoutes = {
  user: {
    /** Saves the token by which push notifications reach this device. `type` names the push service. */
    registerNotificationToken: { body: body({ token: textUpTo(4096), type: shortText }) },
    deleteNotificationToken: {},
    /** Returns the profile of a user, by default of the signed-in one. */
    getUser: { body: body({ id: optional(int) }), answer: UserProfileData },
    /** Tells the server that the user is now using the app on this device. */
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
    /**
     * Returns the user's latest quest, or today's if they have had none. `withPenalty` says that the app has
     * lost what the user has played so far. The server ignores this, so it doesn't cost an attempt.
     */
    recoverCurrentQuestData: { body: body({ withPenalty: bool }), answer: QuestActiveData },
    createNewQuest: { answer: QuestActiveData },
    /** Submits an attempt. `turns` are the cards played, in order. */
    checkQuestSolution: { body: body({ quest_id: int, turns: list(int) }), answer: QuestActiveData },
    stopQuest: { body: body({ quest_id: int }), answer: QuestActiveData },
    getQuestsDetails: { body: body({ quests_id: list(int) }), answer: QuestDetails },
    listQuests: { answer: QuestList },
    /**
     * Lists the users who did best at the misères of the day within `period`: "1 YEAR", "1 MONTH" or "2
     * WEEK".
     */
    getLeaders: { body: body({ period: shortText }), answer: QuestLeaders },
  },
  leaders: {
    /**
     * Lists the amateurs whose rating has risen most within `period`: "1 YEAR", "1 MONTH", "2 WEEK" or "1
     * DAY".
     */
    getAmateur: { body: body({ period: nullable(shortText) }), answer: UserProfiles },
    getPro: { answer: UserProfiles },
  },
  auth: {
    login: { body: body({ username: shortText, pass: shortText }), answer: LoginData },
    /** Ends the session that `token` belongs to. */
    logout: { body: body({ token: shortText }) },
    signup: { body: body({ username: shortText, pass: shortText, email: shortText }) },
  },
  config: {
    /** Keywords for choosing suitable advertisements. */
    getAdsKeywords: { answer: list(text) },
  },
  changelog: {
    latest: { answer: ChangelogData },
    list: { body: body({ numEntries: optional(int) }), answer: ChangelogData },
  },
} as const satisfies Readonly<Record<string, Readonly<Record<string, DataRoute>>>>;

export type DataRoutes = typeof dataRoutes;

/** The type of the body that requests to a route must have, or `undefined` if they have none. */
export type BodyOf<Route> = Route extends { readonly body: JsonType<infer Body> } ? Body : undefined;

export type AnswerOf<Route> = Route extends { readonly answer: JsonType<infer Answer> } ? Answer : undefined;
