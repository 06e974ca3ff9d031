/*
 * Checks the text format of messages in both directions. Typed messages go through `write` and
 * back through `read`, and some are also compared with their exact text. Texts written by hand
 * cover values that the writer never uses, such as maps, dates and bytes, and the errors for
 * malformed input. The last test goes through `readClientMessage`, which must also refuse readable
 * text whose content is wrong.
 */
import { expect, test } from 'vitest';
import { readClientMessage } from './readClientMessage';
import type { ServerMessage } from './ServerMessage';
import { read } from './TaggedTextReader';
import { write } from './TaggedTextWriter';
import type { WireEnumName, WireEnums } from './TypeRegistry';

const SERVER = 'ru.dravik.common.ServerMessage';
const CLIENT = 'ru.dravik.common.ClientMessage';
/**
 * The class name already in its written form, so that a test only has to put a tag before it: `A`
 * for the class itself, `c` for a list of cards.
 */
const CARDS = 'y29:ru.dravik.core.model.CardList';

const animation = (v: Extract<ServerMessage['data'], { type: 'ANIMATION' }>['v']): ServerMessage => ({
  type: 'PUSH',
  data: { type: 'ANIMATION', v },
});

// The optional fourth item is the exact text expected. In the votes, texts are numbered from 0 as
// they first appear: the two type names and two constructors take 0 to 3, so `player` is 4 and
// `agree` is 5, and the second vote refers to them as R4 and R5.
test.each<[string, WireEnumName, WireEnums[WireEnumName], string?]>([
  [
    'the answer to a ping',
    CLIENT,
    { type: 'REPLY', data: { type: 'PONG' }, id: 7 },
    'wy30:ru.dravik.common.ClientMessagey5:REPLY:2wy28:ru.dravik.common.ClientReplyy4:PONG:0i7',
  ],
  [
    'votes, with repeated names written only once',
    CLIENT,
    {
      type: 'REPLY',
      id: 9,
      data: {
        type: 'OFFER_RESPONSE',
        r: [
          { player: 1, agree: true },
          { player: 2, agree: false },
        ],
      },
    },
    'wy30:ru.dravik.common.ClientMessagey5:REPLY:2wy28:ru.dravik.common.ClientReplyy14:OFFER_RESPONSE:1aoy6:playeri1y5:agreetgoR4i2R5fghi9',
  ],
  [
    'no argument',
    SERVER,
    { type: 'PUSH', data: { type: 'RECONNECTED' } },
    'wy30:ru.dravik.common.ServerMessagey4:PUSH:1wy27:ru.dravik.common.ServerPushy11:RECONNECTED:0',
  ],
  ['a deal that ends without a trick', SERVER, animation({ type: 'COMPLETE' })],
  ['the talon', SERVER, animation({ type: 'TALON', cards: [7, 31], fromPlayer: 3 })],
  ['an empty talon', SERVER, animation({ type: 'TALON', cards: [], fromPlayer: 3 })],
  ['an announcement', 'ru.dravik.common.AdminMessage', { type: 'RESTART_IMMINENT' }],
  ['special characters', CLIENT, { type: 'CHAT', text: 'a b+c é ж 🂡 %' }],
])('%s is the same after writing and reading', (_, enumName, message, text) => {
  const written = write(enumName, message);
  if (text) expect(written).toBe(text);
  expect(read(written)).toEqual(message);
});

test('a chat line with half an emoji can still be sent', () => {
  // The emoji takes two UTF-16 units, so the slice leaves a lone surrogate, for which
  // `encodeURIComponent` would throw.
  expect(read(write(CLIENT, { type: 'CHAT', text: '🂡'.slice(0, 1) }))).toEqual({
    type: 'CHAT',
    text: '\ufffd',
  });
});

test('numbers and runs of null are written in their shortest forms', () => {
  const numbers = [
    0,
    -0,
    2147483647,
    2147483648,
    -2147483648,
    0.5,
    1e21,
    Number.NaN,
    -1 / 0,
    null,
    1,
    null,
    null,
  ];
  const written = write(SERVER, {
    type: 'ASK',
    id: 0,
    data: { type: 'CLIENT_MOVE', availableCards: numbers as number[] },
  });
  // -0 loses its sign and becomes `z`. -2147483648 is written with `d`, because the writer
  // compares the absolute value with 2147483647. A single null stays `n`; two become `u2`.
  expect(written).toContain('azzi2147483647d2147483648d-2147483648d0.5d1e+21kmni1u2h');
});

// Reading stops after the first value, so `rest` is ignored. In `lai1hr1h` the outer list is
// object 0 and the inner one object 1, which `r1` repeats. The six Base64 characters hold 36 bits:
// four bytes, and the last four bits are dropped.
test.each<[string, unknown]>([
  ['i-12rest', -12],
  ['d1e-3', 0.001],
  ['akpmh', [Number.NaN, Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY]],
  ['ai1u3ntfh', [1, null, null, null, null, true, false]],
  ['ay3:a+bR0h', ['a b', 'a b']],
  ['lai1hr1h', [[1], [1]]],
  ['by1:ai1R0i2h', new Map([['a', 2]])],
  [
    'q:5i1:-3zh',
    new Map([
      [5, 1],
      [-3, 0],
    ]),
  ],
  ['Mti1h', new Map([[true, 1]])],
  ['s6:AP8B%:', Uint8Array.of(0, 255, 1, 251)],
  ['v1700000000000', new Date(1700000000000)],
  ['v2024-02-29 10:20:30', new Date(2024, 1, 29, 10, 20, 30)],
  ['By28:ru.dravik.common.ClientReply', 'ru.dravik.common.ClientReply'],
  [`A${CARDS}`, 'ru.dravik.core.model.CardList'],
  ['jy28:ru.dravik.common.ClientReply:5:1i7', { type: 'MOVE', card: 7 }],
  ['wy28:ru.dravik.common.ClientReplyy4:MOVE:3i7i8i9', { type: 'MOVE', card: 7 }],
])('%s is read', (text, value) => expect(read(text)).toEqual(value));

test('a field named __proto__ is read as an ordinary field', () => {
  const record = read('oy9:__proto__oy1:ai1gg') as object;
  expect(Object.keys(record)).toEqual(['__proto__']);
  // Had the field been assigned, its value would have become the prototype, and `a` would be found
  // through it.
  expect('a' in record).toBe(false);
});

// Several rows lie just past a limit: 1001 nulls, 101 nested lists, and 32 cards after the first.
// `v2024-02-31` fails because the pattern needs a time after the day.
test.each([
  ['', 'Invalid char  at position 0'],
  ['aCh', 'Invalid char C at position 1'],
  ['au1001h', 'Too many nulls: 1001'],
  ['l'.repeat(101), 'Values are nested too deeply'],
  ['xn', 'An error without a message'],
  ['y5:abc', 'Invalid string length'],
  ['y-1:abc', 'Invalid string length'],
  ['s9:AAAA', 'Invalid bytes length'],
  ['R0', 'Invalid string reference'],
  ['r0', 'Invalid reference'],
  ['oy1:ai1', 'Invalid object'],
  ['oi1i1g', 'Invalid object key'],
  ['q5i1h', 'Invalid IntMap format'],
  ['v2024-02-31', 'Invalid date format : 2024-02-31'],
  ['wy4:Mathy3:PI:0', 'Enum not found Math'],
  ['cy6:Objectg', 'Class not found Object'],
  [`c${CARDS}g`, 'Invalid object'],
  [`c${CARDS}y5:valuei1y5:tailsaa${'z'.repeat(32)}hhg`, 'Invalid object'],
  ['wy28:ru.dravik.common.ClientReplyy4:PONGn', 'Invalid enum format'],
  ['jy28:ru.dravik.common.ClientReply:20:0', 'Unknown enum index ru.dravik.common.ClientReply@20'],
])('%j is refused', (text, message) => expect(() => read(text)).toThrow(message));

test('an error that arrives in a message is thrown', () => expect(() => read('xy4:oops')).toThrow('oops'));

test('whatever is not a valid client message is refused', () => {
  const reply = (data: string) =>
    `wy${CLIENT.length}:${CLIENT}y5:REPLY:2wy28:ru.dravik.common.ClientReply${data}i7`;
  expect(readClientMessage(reply('y4:MOVE:1i12'))).toEqual({
    type: 'REPLY',
    id: 7,
    data: { type: 'MOVE', card: 12 },
  });
  // The first three hold a card as text, a null among the cards and a null bid. In the record with
  // `more`, `r1` refers to the inner record itself.
  for (const text of [
    reply('y4:MOVE:1y2:12'),
    reply('y4:DROP:1ani1h'),
    reply('y3:BID:1n'),
    'oy4:typey8:toStringg',
    // This answer has an additional field, which the server would save as well.
    'oy4:typey5:REPLYy2:idi7y4:dataoy4:typey4:MOVEy4:cardi12y4:morer1gg',
    'n',
    7,
  ]) {
    expect(() => readClientMessage(text)).toThrow();
  }
});
