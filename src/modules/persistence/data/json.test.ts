/*
 * Pins down how the JSON types read and write text: tables of faulty and odd inputs go through
 * `tryParse`, and a table of values goes through `write`. Failures are compared by code and whole
 * message, so rewording a message or moving the position that it reports breaks a row here. Later
 * tests check that confidential types keep their input out of errors and that random or very
 * deeply nested text ends in a result or an error object, not in an exception. The tests share no
 * changing state and can run in any order.
 */
import { expect, test } from 'vitest';
import { ChatMessage } from '../../../common/data/ChatMessage';
import { ConventionData } from '../../../common/data/ConventionData';
import { dataRoutes } from '../../../common/data/dataRoutes';
import { QuestActiveData, QuestDetails } from '../../../common/data/QuestData';
import { RoundRecord } from '../../../common/data/RoundRecord';
import { confidential, type JsonType } from '../../../common/json/JsonType';
import { bool, date, float, int, list, text } from '../../../common/json/kinds';
import { MT } from '../../../core/utils/MersenneTwister';
import { EnergyData } from './EnergyData';
import { GameStateData } from './GameStateData';
import { GameStats, RoundStatsType } from './GameStats';
import { RewardID, RewardValue } from './RewardData';
import { SettingsData } from './SettingsData';

/** Returns the end of an error message. Arrows mark the faulty part in the text around it. */
const at = (place: string, before: string, middle: string, after: string) =>
  ` at ${place} in ${before}  ---->  ${middle}  <----  ${after}`;

// Positions count from 0, and a range excludes its end: in ` {}`, "characters 1 - 3" are the two
// braces. At most 20 characters before the fault are quoted, after "... ", as the row with the
// long text shows. A value is converted before it is compared with the accepted ones: 7.5 is read
// as the whole number 7, and the message complains about 7. If a record names no known kind, the
// message lists only the kinds that have fields, so for `RewardID` that list is empty.
test.each<[string, JsonType<unknown>, string, string]>([
  ['nothing at all', EnergyData, '', `expected {${at('character 0', '', '', '')}`],
  [
    'a missing field',
    EnergyData,
    ' {}',
    `missing field "countdownStarted"${at('characters 1 - 3', ' ', '{}', '')}`,
  ],
  [
    'a comma before the brace',
    SettingsData,
    '{"pool":1,}',
    `expected "${at('character 10', '{"pool":1,', '}', '')}`,
  ],
  ['no colon', SettingsData, '{"pool" 1}', `expected :${at('character 8', '{"pool" ', '1', '}')}`],
  ['an open record', SettingsData, '{"pool":1', `Expected }${at('character 9', '{"pool":1', '', '')}`],
  ['a text for a number', int, '"3"', `number expected${at('character 0', '', '"', '3"')}`],
  ['a superfluous zero', int, '01', `Invalid number 01${at('characters 0 - 2', '', '01', '')}`],
  ['a number cut off', list(float), '[1.', `Invalid number 1.${at('characters 1 - 3', '[', '1.', '')}`],
  ['an exponent cut off', float, '1e', `Invalid number 1e${at('characters 0 - 2', '', '1e', '')}`],
  ['a second point', float, '1.2.3', `Invalid number 1.2.${at('characters 0 - 4', '', '1.2.', '3')}`],
  ['an exponent after zeros', float, '0e5', `Invalid number 0e${at('characters 0 - 2', '', '0e', '5')}`],
  ['a number for a flag', bool, '1', `expected boolean value${at('character 0', '', '1', '')}`],
  ['null for a text', text, 'null', `Expected string${at('character 0', '', 'n', 'ull')}`],
  ['an open text', text, '"ab', `unterminated string${at('character 1', '"', 'a', 'b')}`],
  [
    'an open text after a quotation',
    text,
    '"a\\"b',
    `unterminated string${at('characters 1 - 4', '"', 'a\\"', 'b')}`,
  ],
  ['no list', list(int), '{}', `Expected [${at('character 0', '', '{', '}')}`],
  ['an open list', list(int), '[1 2]', `Expected ]${at('character 3', '[1 ', '2', ']')}`],
  ['a comma before the bracket', list(int), '[1,]', `number expected${at('character 3', '[1,', ']', '')}`],
  ['a pair without its value', QuestDetails, '[[1]]', `Expected ,${at('character 3', '[[1', ']', ']')}`],
  ['more after the value', int, '12x', `Invalid data after JSON document${at('character 2', '12', 'x', '')}`],
  [
    'an invalid value in an unknown field',
    SettingsData,
    '{"x":?}',
    `invalid char 3F${at('character 5', '{"x":', '?', '}')}`,
  ],
  [
    'a misspelled word in an unknown field',
    SettingsData,
    '{"x":tru}',
    `Expected rue${at('character 6', '{"x":t', 'r', 'u}')}`,
  ],
  [
    'an invalid name in a record in an unknown field',
    SettingsData,
    '{"x":{1:2}}',
    `expected string${at('character 6', '{"x":{', '1', ':2}}')}`,
  ],
  [
    'a long text, of which it quotes a part',
    SettingsData,
    `{"username":"${'a'.repeat(30)}" ${' '.repeat(30)}`,
    `Expected }${at('character 75', `... ${' '.repeat(20)}`, '', '')}`,
  ],
  [
    'rules that do not exist',
    ConventionData,
    '{"name":"Moscow"}',
    'Unrecognized enum value: Moscow. Accepted values are: ["Sochi","Leningrad","Rostov"]',
  ],
  [
    'a number that is not accepted',
    ConventionData,
    '{"numPlayers":7.5}',
    'Unrecognized enum value: 7. Accepted values are: [2,3,4]',
  ],
  [
    'a difficulty that does not exist',
    QuestActiveData,
    '{"difficulty":0.5}',
    'Unrecognized enum value: 0.5. Accepted values are: [0,3,2.25,1.5]',
  ],
  ['a kind without the field that it needs', RoundStatsType, '"WHIST"', 'Invalid constructor WHIST'],
  [
    'a record for a kind without fields',
    RoundStatsType,
    '{"PASS":{}}',
    'Cannot process {\n\tWHIST : null\n}',
  ],
  [
    'a record that names none of the kinds',
    RewardValue,
    '{}',
    'Cannot process {\n\tENERGY : null, \n\tENERGY_UNLIMITED : null\n}',
  ],
  ['a record for a name', RewardID, '{"ENERGY_1":{}}', 'Cannot process {\n\n}'],
  [
    'a text where every kind has fields',
    RewardValue,
    '"ENERGY"',
    `expected {${at('character 0', '', '"', 'ENERGY"')}`,
  ],
  ['a number for a name', ChatMessage, '{"data":{"STATUS":{"v": 3}}}', 'Cannot process 3'],
])('fails over %s', (_, type, json, message) => {
  // `toMatchObject` ignores other properties of the error, so only its code and message are fixed
  // here. Code 422 means that the text was understood well enough to say what is wrong with it.
  expect(type.tryParse(json).error).toMatchObject({ code: 422, message });
});

test('a missing text and an invalid escape have an error code of their own', () => {
  // `null` stands for a text that isn't there at all, unlike the empty text above, which gets code
  // 422 and a position.
  expect(text.tryParse(null).error).toMatchObject({ code: 500, message: 'Unexpected Error' });
  expect(text.tryParse('"\\q"').error).toMatchObject({ code: 500, message: 'Unexpected Error' });
});

test.each<[string, JsonType<unknown>, string, unknown]>([
  [
    'white space and control characters',
    SettingsData,
    ' {\n"pool"\t:\u0001 1 , "x" : [ {} , null ] } ',
    { pool: 1 },
  ],
  [
    'null as a missing value, and the last of two values with the same name',
    SettingsData,
    '{"pool":1,"pool":null,"name":null}',
    {},
  ],
  ['names with other capitals or with escapes as unknown', SettingsData, '{"Pool":1,"p\\u006fol":2}', {}],
  ['whole numbers up to their point or exponent', list(int), '[1.5,-2.7,1e3,.5,-0]', [1, -2, 1, 0, 0]],
  ['fractions, exponents and a leading point', list(float), '[1.5,1e3,.5,2E-1]', [1.5, 1000, 0.5, 0.2]],
  ['dates without fractions of a millisecond', date, '1700000000000.9', 1700000000000],
  ['control characters in a text', text, '"a\n\u0007"', 'a\n\u0007'],
  ['escapes', text, '"\\u0041\\ud83c\\udca1\\"\\\\\\/"', 'A🂡"\\/'],
  [
    'a record that names two kinds as the first declared one',
    RewardValue,
    '{"ENERGY_UNLIMITED":{"hours":1},"ENERGY":{"val":2}}',
    { type: 'ENERGY', val: 2 },
  ],
])('reads %s', (_, type, json, value) => {
  // `toEqual` treats a property that is `undefined` like an absent one, so an optional field may
  // come back either way.
  expect(type.tryParse(json)).toEqual({ value });
});

// `tryParse` refuses the same text with "Invalid data after JSON document". `parse` stops after
// the first value and leaves the check of the rest to its caller.
test('ignores what follows the value if asked only for the first one', () =>
  expect(int.parse('12x')).toBe(12));

// The texts are written while the table is built, so an exception from `write` would appear before
// any of these tests starts. Records sort their fields by name, whereas request bodies keep the
// order of the arguments. Bytes become Base64: 255, 0, 1 give `/wAB`, and 2, 3 give `AgM=`.
test.each<[string, string, string]>([
  [
    'fields in the order of their names',
    SettingsData.write({ username: '', pool: 10, pass_exit_on_lost: false, pass_exit: 'PASS_EXIT_6777' }),
    '{"pass_exit":"PASS_EXIT_6777","pass_exit_on_lost":false,"pool":10,"username":""}',
  ],
  [
    'a request in the order of its arguments',
    dataRoutes.auth.signup.body.write({ email: 'ж"', username: 'b', pass: 'c' }),
    '{"username":"b","pass":"c","email":"ж\\""}',
  ],
  ['a request without its argument', dataRoutes.user.getUser.body.write({}), '{}'],
  [
    'null if a request contains it',
    dataRoutes.leaders.getAmateur.body.write({ period: null }),
    '{"period":null}',
  ],
  [
    'the bytes of a file',
    dataRoutes.user.uploadImage.body.write({
      data: { content: Uint8Array.of(255, 0, 1, 2, 3), fileName: 'image', mimeType: 'image/png' },
    }),
    '{"data":{"content":"/wABAgM=","fileName":"image","mimeType":"image/png"}}',
  ],
  [
    'numbers in their shortest form',
    list(float).write([2.5, 10, -0, 0.1 + 0.2, 1e-7, 1e20]),
    '[2.5,10,0,0.30000000000000004,1e-7,100000000000000000000]',
  ],
  ['control characters', text.write('\u001f\b/\u007f'), '"\\u001f\\b/\u007f"'],
])('writes %s', (_, written, json) => expect(written).toBe(json));

test('refuses to write a value that is not a number', () => {
  // `JSON.stringify` would turn `NaN` into `null`, which can't be read back as a number. Throwing
  // keeps such a value out of the stored data.
  expect(() =>
    EnergyData.write({
      countdownStarted: 0,
      freeEnergy: Number.NaN,
      rewardedEnergy: 0,
      unlimitedEnergyExpire: 0,
    }),
  ).toThrow(RangeError);
});

test('errors quote nothing of a confidential text', () => {
  // Each text breaks off or goes wrong at a different point, and each is read by four types, since
  // each type fails in its own way. The digits in `01234SECRET` are there for messages that quote
  // a faulty number.
  for (const json of ['{"SECRET":?', '"SECRET', '"SECRET"x', '"SECRET\\q"', '1SECRET', '01234SECRET']) {
    for (const type of [text, SettingsData, int, RewardID]) {
      const { error } = confidential(type as JsonType<unknown>).tryParse(json);
      // `data` is checked in two forms because `JSON.stringify` turns an `Error` into `{}` and
      // would hide its message, while the template text includes it.
      expect(`${error?.message} ${JSON.stringify(error?.data)} ${error?.data}`).not.toMatch(/SECRET|1234/);
    }
  }
});

test('reads any text or refuses it with an error', () => {
  // The fixed seed gives the same texts in every run, so a failure can be repeated. Changing the
  // pieces, the types or the order of the draws changes all texts that follow.
  const chance = new MT(1);
  // Relies on `randomFloat` staying below 1. A draw of 0.5 from the 22 pieces gives index 11, the
  // point.
  const pick = <T>(from: ArrayLike<T>) => from[Math.floor(chance.randomFloat() * from.length)];
  const pieces = [
    '{',
    '}',
    '[',
    ']',
    ',',
    ':',
    '"',
    '\\',
    'null',
    'true',
    '-',
    '.',
    '0',
    '7',
    'e',
    ' ',
    '\u0000',
    'ж',
    '"id"',
    '"rounds"',
    '"WHIST"',
    '"turns"',
  ];
  // Starting from nearly complete records lets the noise reach nested fields, which pure noise
  // would hardly ever get to.
  const valid = [
    '{"history":[],"id":"1","round":{"current_bid":null,"deal":[[1],[2]],"offers":[{"turn":1}]}}',
    '{"convention":{"name":"Sochi"},"id":"1","ratingBySide":[["West",1.5]],"rounds":[{"type":{"WHIST":{"o":"EVEN_GAME"}}}]}',
  ];
  const types: JsonType<unknown>[] = [
    GameStateData,
    GameStats,
    RoundRecord,
    SettingsData,
    ChatMessage,
    QuestDetails,
  ];
  for (let round = 0; round < 5000; round++) {
    const sound = pick(valid);
    // At most `length - 1`, so cutting here always removes at least the last character.
    const cut = Math.floor(chance.randomFloat() * sound.length);
    // Between 1 and 12 pieces.
    const noise = Array.from({ length: 1 + Math.floor(chance.randomFloat() * 12) }, () => pick(pieces)).join(
      '',
    );
    // Noise alone, a beginning that ends in noise, and a whole text with noise in the middle. That
    // makes 15,000 texts in 5000 rounds.
    for (const json of [noise, sound.slice(0, cut) + noise, sound.slice(0, cut) + noise + sound.slice(cut)]) {
      // The type is drawn anew for each text and needn't fit it. Success is fine too; only an
      // exception or another error code fails the test.
      const { error } = pick(types).tryParse(json);
      if (error) expect([422, 500]).toContain(error.code);
    }
  }
  // An unknown field is still read through to its end. With 200,000 open brackets, that has to end
  // in an error object instead of an exception that reaches the caller.
  expect(SettingsData.tryParse(`{"x":${'['.repeat(200_000)}`).error?.code).toBe(500);
});
