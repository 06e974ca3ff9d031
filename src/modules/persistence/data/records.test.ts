/*
 * Checks the stored records by writing sample values and reading them back, which must give equal
 * values. The samples at the top are shared by several tests, which change them only through
 * spread copies, so the order of the tests doesn't matter. Further tests fix what a round trip
 * can't show: which faulty texts are refused or forgiven, the exact text that is written, and the
 * order of fields and entries in it.
 */
import { expect, test } from 'vitest';
import { ConventionData } from '../../../common/data/ConventionData';
import { GameLeague } from '../../../common/data/GameLeague';
import { type QuestActiveData, QuestDetails, QuestList } from '../../../common/data/QuestData';
import { RoundRecord } from '../../../common/data/RoundRecord';
import type { JsonType } from '../../../common/json/JsonType';
import { Convention } from '../../../core/model/Convention';
import * as StateUtils from '../../../core/utils/StateUtils';
import { AnalyticsData } from '../../analytics/AnalyticsData';
import { AdsAnalyticsData } from './AdsAnalyticsData';
import { ConfirmedProTips } from './ConfirmedProTips';
import { EnergyData } from './EnergyData';
import { GameStateData, noGame } from './GameStateData';
import { GameStats, ManyGameStats, type RoundStats } from './GameStats';
import { LastActivity } from './LastActivity';
import { RewardData } from './RewardData';
import { SettingsData } from './SettingsData';

const round = StateUtils.serialize(StateUtils.dummyState);
/**
 * The fields are in alphabetical order, and must stay so: a test below compares the text from
 * `RoundRecord.write` with that of `JSON.stringify`, which keeps the order used here.
 */
const offer = {
  acceptedBy: [0],
  contract: 4,
  displayContract: 6,
  isGiveUp: false,
  owner: 0,
  rejectedBy: [],
  requiredAccept: [1, 2],
  target: 0,
  turn: 2,
};

/**
 * Covers values that are easily lost: a negative fraction, `false`, 0, and an empty `current_bid`,
 * which must not turn into a missing one. 100 and 1000 are the lowest and highest phases that
 * `hint_used` accepts.
 */
const deal: RoundStats = {
  hint_used: [100, 1000],
  num: 0,
  type: { type: 'WHIST', o: 'LOST_HEAP' },
  user_score: -2.5,
  user_skip: false,
  user_take: 4,
  current_bid: '',
};

/**
 * `task.round` holds the deal as JSON text, not as an object, so its quotation marks have to
 * survive inside another JSON text.
 */
const quest: QuestActiveData = {
  attempts: [4, 5],
  quest: { created: 1, expires: 1_700_000_000_000, finished: null, id: 7, task_id: 3 },
  task: { disabled: false, goal: 6, round: RoundRecord.write(round) },
};

/**
 * Returns the check instead of running it, so a failure belongs to its own row. `T` ties each
 * value to its type, which lets rows of different types share one table.
 */
function survives<T>(type: JsonType<T>, value: T): () => void {
  return () => expect(type.tryParse(type.write(value))).toEqual({ value });
}

// The row for `ManyGameStats` has no `gameSpecials`, because with them `readFast` gives up and
// `GameStats` reads the text. Its two deals cover both stored forms of a type:
// `{"WHIST":{"o":"LOST_HEAP"}}` is looked up by its outcome, `"PASS"` by the text itself.
test.each([
  [
    'settings',
    survives(SettingsData, { username: 'Жан "Б"\n', pool: 0, ratedGame: false, longMissingMargin: 20000 }),
  ],
  ['no settings', survives(SettingsData, {})],
  [
    'a saved game',
    survives(GameStateData, { history: [round], id: '17', round: { ...round, offers: [offer] } }),
  ],
  ['a game before its first deal', survives(GameStateData, { history: [], id: '17', round: null })],
  [
    'statistics',
    survives(GameStats, {
      convention: { name: 'Rostov', numPlayers: 4 },
      id: '17',
      isComplete: true,
      ratingBySide: new Map([
        ['West', -13.200000000000001],
        ['North', 0],
      ]),
      rounds: [deal, { ...deal, num: 1, type: { type: 'PASS' } }],
      gameSpecials: { ratedGame: true, dealSpecials: { deal: 2, talon: 1 } },
    }),
  ],
  [
    'statistics that are read among many',
    survives(ManyGameStats, {
      convention: { name: 'Sochi' },
      id: '17',
      isComplete: false,
      ratingBySide: new Map([['North', 0]]),
      rounds: [deal, { ...deal, num: 1, type: { type: 'PASS' } }],
    }),
  ],
  [
    'energy',
    survives(EnergyData, { countdownStarted: 0, freeEnergy: 3, rewardedEnergy: 2, unlimitedEnergyExpire: 0 }),
  ],
  [
    'rewards',
    survives(RewardData, {
      list: [{ id: 'ENERGY_UNLIMITED_1', value: { type: 'ENERGY_UNLIMITED', hours: 86400 } }],
      valid: 5,
    }),
  ],
  [
    'counts of advertisements',
    survives(AdsAnalyticsData, {
      energySessionMax: 1,
      energyTotal: 2,
      energyWastedTotal: 3,
      numAdsUsed: 4,
      wheelSessionMax: 5,
      wheelTotal: 6,
      wheelWastedTotal: 7,
    }),
  ],
  [
    'counts of use',
    survives(AnalyticsData, {
      feedbackAccepted: false,
      feedbackDeclinedDate: null,
      feedbackTimesDeclined: 0,
      lastStarted: 1_700_000_000_000,
      numGamesFinishedMultiplayer: 1,
      numGamesFinishedSingle: 2,
      numGamesStartedMultiplayer: 3,
      numGamesStartedSingle: 4,
      numsAppRecentlyStarted: 5,
      numsAppStarted: 6,
    }),
  ],
  ['a league', survives(GameLeague, '2')],
  ['an activity', survives(LastActivity, 'MULTIPLAYER_ROOM')],
  ['tips', survives(ConfirmedProTips, ['DailyQuestIntro'])],
  [
    'quests',
    survives(
      QuestDetails,
      new Map([
        [7, quest],
        [8, { ...quest, difficulty: 2.25, task: { ...quest.task, id: 3 } }],
      ]),
    ),
  ],
  [
    'a list of quests',
    survives(QuestList, [
      {
        attempts: [],
        created: 1,
        difficulty: 0,
        expires: 2,
        finished: 3,
        goal: 6,
        id: 7,
        stats: [[1], []],
        task_id: 3,
      },
    ]),
  ],
])('%s survive writing and reading', (_, check) => check());

// Only `SettingsData` is forgiving: `ConventionData` refuses the name "Moscow" with an error.
test('a setting with an unknown value is left out, and the others are kept', () => {
  // Three kinds of unusable values: an unknown name, a record where a number belongs, and a number
  // outside the accepted 2, 3 and 4. The record has to be skipped as a whole for the fields after
  // it to be found.
  const text =
    '{"name":"Moscow","pool":{"size":[20]},"numPlayers":5,"username":"Жан","cardDeck":"DECK_MAYA"}';
  expect(SettingsData.parse(text)).toEqual({ username: 'Жан', cardDeck: 'DECK_MAYA' });
  // Forgiveness ends at the syntax. `x` isn't JSON, so the reader can't tell where the value ends,
  // and the whole text is refused.
  expect(SettingsData.tryParse('{"pool":x}').error).toBeDefined();
});

test('a number that is too large is refused', () => {
  // A 1 with 400 zeros exceeds the largest JavaScript number, about 1.8e308. The message is
  // checked because this text also lacks required fields, which would be an error of its own.
  expect(GameStats.tryParse(`{"numRealPlayers":1${'0'.repeat(400)}}`).error?.message).toMatch(
    /^Number out of/,
  );
  expect(EnergyData.tryParse('{"freeEnergy":1e999}').error).toBeDefined();
});

test('a deal is written as the core writes it', () => {
  // Holds only while `serialize` creates its fields in the order in which `RoundRecord` writes
  // them.
  expect(RoundRecord.write(round)).toBe(JSON.stringify(round));
  // Replacing `offers` after the spread keeps the field's place, so the order of the names stays
  // the same.
  expect(RoundRecord.write({ ...round, offers: [offer] })).toBe(
    JSON.stringify({ ...round, offers: [offer] }),
  );
});

test('"no game" is written as a record, but can\'t be read as a game', () => {
  expect(GameStateData.write(noGame)).toBe('{"history":[],"id":null,"round":null}');
  // The reader fails at `id`, which may be `null` in the interface but must be a text in the
  // stored form.
  expect(GameStateData.tryParse(GameStateData.write(noGame)).error?.message).toMatch(/^Expected string/);
});

test('a deal that lacks a field is refused, with the first one that is missing', () => {
  // Takes out two fields, so that the test also shows which of them the message names.
  const { deal: _deal, turns: _turns, ...rest } = round;
  expect(RoundRecord.tryParse(JSON.stringify(rest)).error?.message).toMatch(/^missing field "deal"/);
});

test('quests are written in the order of their numbers', () => {
  const ids = QuestDetails.write(new Map([57, 12, 30].map((id) => [id, quest])));
  // A `Map` keeps the order in which its entries were added, so the keys show the order in the
  // text: 57, 12, 30 went in, and 12, 30, 57 come out.
  expect([...QuestDetails.parse(ids).keys()]).toEqual([12, 30, 57]);
});

test('the options of a convention can be taken from the convention itself', () => {
  // Passes the `Convention` itself rather than a plain record of options. The text below must
  // contain the declared options and nothing else, and it changes along with the defaults for
  // Rostov.
  const written = ConventionData.write(Convention.createDefault('Rostov'));
  expect(written).toBe(
    '{"check_10":false,"first_move_open":false,"gentlemen":true,"give_up":false,"halfwhist":false,"name":"Rostov",' +
      '"numPlayers":3,"pass_amnesty":false,"pass_exit":"PASS_EXIT_6666","pass_exit_on_lost":false,' +
      '"pass_exit_on_nonwhist":false,"pass_progression":"PASS_PROGRESSION_1111","pass_show_talon":false,' +
      '"pass_soft_exit":false,"pool":11,"responsible":false,"stalingrad":"STALINGRAD_OFF"}',
  );
});
