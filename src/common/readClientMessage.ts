import type { ClientMessage } from './ClientMessage';
import { read } from './TaggedTextReader';

type Check = (value: unknown) => boolean;

const isText: Check = (value) => typeof value === 'string';
const isFlag: Check = (value) => typeof value === 'boolean';
const isInt: Check = (value) => Number.isSafeInteger(value);
const isListOf =
  (check: Check): Check =>
  (value) =>
    Array.isArray(value) && value.every(check);
const isRecordOf =
  (checks: Readonly<Record<string, Check>>): Check =>
  (value) =>
    typeof value === 'object' &&
    value !== null &&
    Object.entries(checks).every(([name, check]) => check((value as Record<string, unknown>)[name]));
/**
 * Accepts a value if its `type` is a key of `kinds` and it has exactly the fields listed for that key.
 * Additional fields are refused, because the server would save them together with the player's answer.
 */
const isOneOf =
  (kinds: Readonly<Record<string, Readonly<Record<string, Check>>>>): Check =>
  (value) => {
    const { type } = (value ?? {}) as { readonly type?: unknown };
    if (typeof type !== 'string' || !Object.hasOwn(kinds, type)) return false;
    const members = kinds[type]!;
    return (
      isRecordOf(members)(value) && Object.keys(value as object).length === 1 + Object.keys(members).length
    );
  };

const isOffer = isRecordOf({
  contract: isInt,
  displayContract: isInt,
  target: isInt,
  owner: isInt,
  turn: isInt,
  requiredAccept: isListOf(isInt),
  acceptedBy: isListOf(isInt),
  rejectedBy: isListOf(isInt),
  isGiveUp: isFlag,
});

const isReply = isOneOf({
  BID: { bid: isText },
  BID_REPLY: { bid: isText },
  BID_FINAL: { bid: isText },
  PHASE_OPEN: { isOpen: isFlag },
  DROP: { cards: isListOf(isInt) },
  MOVE: { card: isInt },
  OFFER_RESPONSE: { r: isListOf(isRecordOf({ player: isInt, agree: isFlag })) },
  CONFIRM: {},
  PONG: {},
});

const isClientMessage = isOneOf({
  CONFIRM: {},
  REPLY: { data: isReply, id: isInt },
  OFFER: { offer: isOffer },
  REPORT: { description: isText },
  CHAT: { text: isText },
});

/**
 * Reads what a client has sent. Throws if it isn't a message or a member has the wrong type. Whether the
 * rules of the game allow it has to be checked later.
 */
export function readClientMessage(text: unknown): ClientMessage {
  const message = typeof text === 'string' ? read(text) : undefined;
  if (!isClientMessage(message)) throw new TypeError('Not a valid client message');
  return message as ClientMessage;
}
