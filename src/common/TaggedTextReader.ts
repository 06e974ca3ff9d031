// Reads the messages between an app and a room. `TaggedTextWriter` explains their format. The reader also
// accepts maps, dates, bytes and some other kinds of values, which the writer never uses.

import { CARD_LIST, constructorNames, makeValue } from './TypeRegistry';

/**
 * Maximum number of nulls that a message may write in the short form, such as u3 for three. Otherwise a few
 * characters could fill the memory.
 */
const MAX_NULLS = 1000;

/**
 * Maximum depth of nested values. A list of cards goes deepest, because each card contains the next one (see
 * `CARD_LIST`). That takes two levels for each card.
 */
const MAX_DEPTH = 100;

/**
 * Maximum number of cards in a list. Reading it makes a copy of the remaining list at each card, so a long
 * list could fill the memory.
 */
const MAX_CARDS = 32;

const BASE64 = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789%:';

const LOCAL_DATE = /(\d{4})-(\d\d)-(\d\d) (\d\d):(\d\d):(\d\d)/y;

/** Reads the value at the start of a message. Callers have to check whether it is what they expect. */
export const read = (text: string): unknown => new Reader(text).read();

class Reader {
  #position = 0;
  #nulls = 0;
  #depth = 0;
  /** The texts and objects read so far. Later parts of the message may refer to them by their position. */
  readonly #texts: string[] = [];
  readonly #values: unknown[] = [];

  constructor(private readonly text: string) {}

  read(): unknown {
    if (++this.#depth > MAX_DEPTH) throw new Error('Values are nested too deeply');
    const value = this.#readValue();
    this.#depth--;
    return value;
  }

  #readValue(): unknown {
    const tag = this.text.charAt(this.#position++);
    switch (tag) {
      case 'n':
        return null;
      case 'z':
        return 0;
      case 'i':
        return this.#readInt();
      case 'd':
        return this.#readFloat();
      case 'k':
        return Number.NaN;
      case 'p':
        return Number.POSITIVE_INFINITY;
      case 'm':
        return Number.NEGATIVE_INFINITY;
      case 't':
        return true;
      case 'f':
        return false;
      case 'y':
        return this.#keepText(decodeURIComponent(this.#readEncoded('string').replaceAll('+', ' ')));
      case 'R':
        return this.#refer(this.#texts, 'Invalid string reference');
      case 'r':
        return this.#refer(this.#values, 'Invalid reference');
      case 'a':
        return this.#readArray();
      case 'o':
        return this.#readFields(this.#keep({}));
      case 'c':
        return this.#readInstance();
      case 'w':
        return this.#readEnum((enumName) => [enumName, this.#readName()]);
      case 'j':
        return this.#readEnum((enumName) => [enumName, this.#readConstructorByIndex(enumName)]);
      case 'b':
      case 'M':
        return this.#readMap(() => (tag === 'b' ? this.#readName() : this.read()));
      case 'q':
        return this.#readIntMap();
      case 'l':
        return this.#readList();
      case 's':
        return this.#keep(decodeBytes(this.#readEncoded('bytes')));
      case 'v':
        return this.#keep(this.#readDate());
      case 'A':
        return requireClass(this.#readName());
      case 'B':
        return this.#readEnumName();
      case 'x':
        throw new Error(this.#readName('An error without a message'));
    }
    throw new Error(`Invalid char ${tag} at position ${this.#position - 1}`);
  }

  #keep<T>(value: T): T {
    this.#values.push(value);
    return value;
  }

  #keepText(text: string): string {
    this.#texts.push(text);
    return text;
  }

  #refer<T>(table: readonly T[], message: string): T {
    const index = this.#readInt();
    if (!(index in table)) throw new Error(message);
    return table[index]!;
  }

  /** Moves past `token` if it comes next. Returns whether it did. */
  #take(token: string): boolean {
    if (!this.text.startsWith(token, this.#position)) return false;
    this.#position += token.length;
    return true;
  }

  #match(pattern: RegExp): string {
    pattern.lastIndex = this.#position;
    const found = pattern.exec(this.text)?.[0] ?? '';
    this.#position += found.length;
    return found;
  }

  #readInt(): number {
    return Number.parseInt(this.#match(/-?\d*/y), 10) || 0;
  }

  #readFloat(): number {
    return Number.parseFloat(this.#match(/[-+.\deE]*/y));
  }

  /** Reads a length, a colon and that number of characters. */
  #readEncoded(kind: 'string' | 'bytes'): string {
    const length = this.#readInt();
    const isColon = this.#take(':');
    const start = this.#position;
    if (!isColon || length < 0 || start + length > this.text.length) {
      throw new Error(`Invalid ${kind} length`);
    }
    this.#position = start + length;
    return this.text.slice(start, this.#position);
  }

  /** Reads the name of a field, a class, an enumeration or a constructor. Throws if there is no text. */
  #readName(message = 'Invalid object key'): string {
    const name = this.read();
    if (typeof name !== 'string') throw new Error(message);
    return name;
  }

  #readArray(): unknown[] {
    const elements: unknown[] = this.#keep([]);
    while (!this.#take('h')) {
      if (!this.#take('u')) {
        elements.push(this.read());
        continue;
      }
      const count = this.#readInt();
      this.#nulls += Math.max(count, 0);
      if (this.#nulls > MAX_NULLS) throw new Error(`Too many nulls: ${this.#nulls}`);
      for (let index = 0; index < count; index++) elements.push(null);
    }
    return elements;
  }

  #readFields<T extends object>(record: T): T {
    while (!this.#take('g')) {
      if (this.#position >= this.text.length) throw new Error('Invalid object');
      const name = this.#readName();
      // An assignment to "__proto__" would replace the prototype instead of adding a field.
      Object.defineProperty(record, name, {
        value: this.read(),
        configurable: true,
        enumerable: true,
        writable: true,
      });
    }
    return record;
  }

  /** Reads a list of cards, which arrives as records inside each other (see `CARD_LIST`). */
  #readInstance(): number[] {
    requireClass(this.#readName());
    const cards: number[] = this.#keep([]);
    const { value, tails } = this.#readFields<{ value?: unknown; tails?: unknown }>({});
    const rest: unknown = Array.isArray(tails) ? (tails[0] ?? []) : [];
    if (typeof value !== 'number' || !Array.isArray(rest) || rest.length >= MAX_CARDS) {
      throw new Error('Invalid object');
    }
    cards.push(value, ...rest);
    return cards;
  }

  #readEnum(readConstructor: (enumName: string) => readonly [string, string]): unknown {
    const [enumName, constructorName] = readConstructor(this.#readEnumName());
    if (!this.#take(':')) throw new Error('Invalid enum format');
    const count = this.#readInt();
    const args: unknown[] = [];
    while (args.length < count) args.push(this.read());
    return this.#keep(makeValue(enumName, constructorName, args));
  }

  #readEnumName(): string {
    const name = this.#readName('Invalid enum format');
    constructorNames(name);
    return name;
  }

  #readConstructorByIndex(enumName: string): string {
    this.#position++;
    const index = this.#readInt();
    const name = constructorNames(enumName)[index];
    if (name === undefined) throw new Error(`Unknown enum index ${enumName}@${index}`);
    return name;
  }

  #readMap(readKey: () => unknown): Map<unknown, unknown> {
    const entries = this.#keep(new Map<unknown, unknown>());
    while (!this.#take('h')) entries.set(readKey(), this.read());
    return entries;
  }

  #readIntMap(): Map<number, unknown> {
    const entries = this.#keep(new Map<number, unknown>());
    while (this.#take(':')) entries.set(this.#readInt(), this.read());
    if (!this.#take('h')) throw new Error('Invalid IntMap format');
    return entries;
  }

  #readList(): unknown[] {
    const items: unknown[] = this.#keep([]);
    while (!this.#take('h')) items.push(this.read());
    return items;
  }

  #readDate(): Date {
    const start = this.#position;
    if (!/^\d{4}-/.test(this.text.slice(start, start + 5))) return new Date(this.#readFloat());
    LOCAL_DATE.lastIndex = start;
    const parts = LOCAL_DATE.exec(this.text);
    if (!parts) throw new Error(`Invalid date format : ${this.text.slice(start, start + 19)}`);
    this.#position += parts[0].length;
    const [year, month, day, hours, minutes, seconds] = parts.slice(1).map(Number) as number[];
    return new Date(year!, month! - 1, day, hours, minutes, seconds);
  }
}

function requireClass(name: string): string {
  if (name !== CARD_LIST) throw new Error(`Class not found ${name}`);
  return name;
}

/** Decodes Base64 that has "%" and ":" instead of "+" and "/", and no padding at the end. */
function decodeBytes(encoded: string): Uint8Array {
  const bytes = new Uint8Array(Math.floor((encoded.length * 6) / 8));
  let bits = 0;
  let length = 0;
  let index = 0;
  for (const char of encoded) {
    bits = ((bits << 6) | BASE64.indexOf(char)) & 0xffff;
    length += 6;
    if (length < 8) continue;
    length -= 8;
    bytes[index++] = bits >> length;
  }
  return bytes;
}
