// The kinds of messages between an app and a room, as the text format of `TaggedTextWriter` needs them:
// each kind is an "enumeration" with a name on the wire, each possible `type` is one of its "constructors",
// and the other members are the arguments of that constructor.

import type { AnimationID } from '../core/model/AnimationID';
import type { AdminMessage } from './AdminMessage';
import type { ClientMessage } from './ClientMessage';
import type { ClientReply } from './ClientReply';
import type { ServerAsk } from './ServerAsk';
import type { ServerMessage } from './ServerMessage';
import type { ServerPush } from './ServerPush';

/** The types of messages, and of values inside them, by their names on the wire. */
export interface WireEnums {
  'ru.dravik.common.ServerMessage': ServerMessage;
  'ru.dravik.common.ServerPush': ServerPush;
  'ru.dravik.common.ServerAsk': ServerAsk;
  'ru.dravik.common.ClientMessage': ClientMessage;
  'ru.dravik.common.ClientReply': ClientReply;
  'ru.dravik.common.AdminMessage': AdminMessage;
  'ru.dravik.modules.round.animation.AnimationID': AnimationID;
}

export type WireEnumName = keyof WireEnums;

/**
 * The name of the record in which the talon is sent. It holds the first card (`value`), the number of cards
 * (`length`) and a list with a record of the same kind for the remaining cards (`tails`), which is empty
 * after the last card. Other cards are sent as plain lists.
 */
export const CARD_LIST = 'ru.dravik.core.model.CardList';

type Value = { readonly type: string };

type ParameterOf<Enum, Name> = Enum extends { readonly type: infer Type }
  ? Name extends Type
    ? Exclude<keyof Enum, 'type'>
    : never
  : never;

type Constructors<Enum extends Value> = {
  readonly [Name in Enum['type']]: readonly ParameterOf<Enum, Name>[];
};

/**
 * The constructors of each enumeration with the names of their parameters. Never reorder them: on the wire,
 * arguments have no names, and a constructor may be given by its position.
 */
const enums: { readonly [Name in WireEnumName]: Constructors<WireEnums[Name]> } = {
  'ru.dravik.common.ServerMessage': { PUSH: ['data'], ASK: ['data', 'id'] },
  'ru.dravik.common.ServerPush': { RECONNECTED: [], ERROR: ['e'], ANIMATION: ['v'] },
  'ru.dravik.common.ServerAsk': {
    BOT_BID: ['round', 'passMultiplier'],
    BOT_BID_REPLY: ['round'],
    BOT_BID_FINAL: ['round'],
    BOT_PHASE_OPEN: ['round'],
    BOT_DROP: ['round'],
    BOT_MOVE: ['round'],
    BOT_OFFER_RESPONSE: ['round', 'offer'],
    CLIENT_BID: [],
    CLIENT_BID_REPLY: [],
    CLIENT_BID_FINAL: [],
    CLIENT_PHASE_OPEN: [],
    CLIENT_DROP: [],
    CLIENT_MOVE: ['availableCards'],
    CLIENT_CONFIRM: [],
    CLIENT_OFFER_RESPONSE: ['offer'],
    PING: [],
  },
  'ru.dravik.common.ClientMessage': {
    CONFIRM: [],
    REPLY: ['data', 'id'],
    OFFER: ['offer'],
    REPORT: ['description'],
    CHAT: ['text'],
  },
  'ru.dravik.common.ClientReply': {
    BID: ['bid'],
    BID_REPLY: ['bid'],
    BID_FINAL: ['bid'],
    PHASE_OPEN: ['isOpen'],
    DROP: ['cards'],
    MOVE: ['card'],
    OFFER_RESPONSE: ['r'],
    CONFIRM: [],
    PONG: [],
  },
  'ru.dravik.common.AdminMessage': { RESTART_IMMINENT: [] },
  'ru.dravik.modules.round.animation.AnimationID': {
    START: [],
    COMPLETE: ['lastTurnTake'],
    TALON: ['cards', 'fromPlayer'],
    CARD_IN: ['card', 'fromPlayer', 'talonIndex'],
    CARDS_OUT: ['toPlayer'],
    DROP: ['fromPlayer'],
    BID_SHOW: [],
    BID_HIDE: [],
  },
};

/**
 * The types of those fields that contain another message or a `CARD_LIST`. Each key consists of the `type` of
 * the outer message and the name of the field.
 */
const argumentTypes: Readonly<Record<string, WireEnumName | typeof CARD_LIST | undefined>> = {
  'PUSH.data': 'ru.dravik.common.ServerPush',
  'ASK.data': 'ru.dravik.common.ServerAsk',
  'ANIMATION.v': 'ru.dravik.modules.round.animation.AnimationID',
  'REPLY.data': 'ru.dravik.common.ClientReply',
  'TALON.cards': CARD_LIST,
};

/** Lists the constructors of an enumeration in order. Throws if there is no such enumeration. */
export function constructorNames(enumName: string): readonly string[] {
  return Object.keys(constructorsOf(enumName));
}

interface Argument {
  readonly value: unknown;
  /** The type's name on the wire if the argument is a message or a `CARD_LIST`, otherwise `undefined`. */
  readonly type?: WireEnumName | typeof CARD_LIST | undefined;
}

/**
 * Lists the fields of a message, except `type`, in the order in which they are sent. Missing ones have the
 * value null.
 */
export function argumentsOf<Name extends WireEnumName>(enumName: Name, value: WireEnums[Name]): Argument[] {
  const members = value as unknown as Record<string, unknown>;
  return parametersOf(enumName, value.type).map((parameter) => ({
    value: members[parameter] ?? null,
    type: argumentTypes[`${value.type}.${parameter}`],
  }));
}

/**
 * Makes a message from its `type` and the arguments read from the wire. Members that are null are left out.
 */
export function makeValue(enumName: string, constructorName: string, args: readonly unknown[]): Value {
  const parameters = parametersOf(enumName, constructorName);
  if (parameters.length > 0 && args.length === 0) {
    throw new Error(`Constructor ${constructorName} need parameters`);
  }
  if (parameters.length === 0 && args.length > 0) {
    throw new Error(`Constructor ${constructorName} does not need parameters`);
  }
  const members = parameters
    .map((parameter, index) => [parameter, args[index] ?? null])
    .filter(([, value]) => value !== null);
  return { type: constructorName, ...Object.fromEntries(members) };
}

function constructorsOf(enumName: string): Readonly<Record<string, readonly string[]>> {
  if (!Object.hasOwn(enums, enumName)) throw new Error(`Enum not found ${enumName}`);
  return enums[enumName as WireEnumName];
}

function parametersOf(enumName: string, constructorName: string): readonly string[] {
  const constructors = constructorsOf(enumName);
  if (!Object.hasOwn(constructors, constructorName)) {
    throw new Error(`No such constructor ${constructorName}`);
  }
  return constructors[constructorName]!;
}
