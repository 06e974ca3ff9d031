/*
 * Checks that a message can be taken apart into ordered arguments and rebuilt from them, and that
 * unknown names and wrong arguments are refused.
 */
import { expect, test } from 'vitest';
import { argumentsOf, constructorNames, makeValue } from './TypeRegistry';

const ASK = 'ru.dravik.common.ServerAsk';

test('a message is split into its arguments and put together again', () => {
  const value = { type: 'CARD_IN', card: 7, fromPlayer: 1 } as const;
  const args = argumentsOf('ru.dravik.modules.round.animation.AnimationID', value);
  expect(args.map((arg) => arg.value)).toEqual([7, 1, null]);
  const made = makeValue('ru.dravik.modules.round.animation.AnimationID', 'CARD_IN', [7, 1, null]);
  // The absent third argument travels as null to keep its place. `toStrictEqual` would also notice
  // a field left behind as undefined.
  expect(made).toStrictEqual(value);
  expect(constructorNames('ru.dravik.common.ServerMessage')).toEqual(['PUSH', 'ASK']);
});

// `constructor` and `toString` exist on ordinary JavaScript objects, so a plain property lookup
// would find them.
test.each([
  ['ru.dravik.common.Nothing', 'PING', [], 'Enum not found ru.dravik.common.Nothing'],
  ['constructor', 'PING', [], 'Enum not found constructor'],
  [ASK, 'toString', [], 'No such constructor toString'],
  [ASK, 'CLIENT_MOVE', [], 'Constructor CLIENT_MOVE need parameters'],
  [ASK, 'PING', [1], 'Constructor PING does not need parameters'],
])('%s %s %j is refused', (enumName, constructorName, args, message) => {
  expect(() => makeValue(enumName, constructorName, args)).toThrow(message);
});
