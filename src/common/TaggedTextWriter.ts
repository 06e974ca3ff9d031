// Turns the messages between an app and a room into text. Each value begins with a letter for its kind:
//   n         null                      y5:hello   a text: its length, a colon, and the text as in a URL
//   t, f      true, false               R0         the first text in the message once more
//   z, i12    0, other 32-bit integers  a … h      a list; in it, u3 stands for three nulls
//   d0.5      other numbers             o … g      a record: name, value, name, value, …
//   k, p, m   NaN, infinity, -infinity  c … g      the talon, as nested records (see `CARD_LIST`)
//
// Values with a `type`, such as the messages themselves, begin with "w". The kind of message follows (see
// `TypeRegistry`), then its `type`, then a colon with the number of other fields. The values of these fields
// come last, in a fixed order and without names. Here is the ClientMessage
// { type: 'REPLY', data: { type: 'PONG' }, id: 7 }, with additional spaces and line breaks:
//   w y30:ru.dravik.common.ClientMessage y5:REPLY :2
//     w y28:ru.dravik.common.ClientReply y4:PONG :0
//     i7

import { argumentsOf, CARD_LIST, type WireEnumName, type WireEnums } from './TypeRegistry';

const MAX_INT = 2 ** 31 - 1;

/** Returns the text in which a message is sent. */
export function write<Name extends WireEnumName>(enumName: Name, message: WireEnums[Name]): string {
  const writer = new Writer();
  writer.writeEnum(enumName, message);
  return writer.text;
}

class Writer {
  text = '';
  /** The number of each text written so far. When a text is repeated, only its number is written. */
  readonly #texts = new Map<string, number>();

  writeEnum<Name extends WireEnumName>(enumName: Name, value: WireEnums[Name]): void {
    const args = argumentsOf(enumName, value);
    this.text += 'w';
    this.#writeText(enumName);
    this.#writeText(value.type);
    this.text += `:${args.length}`;
    for (const { value: arg, type } of args) {
      if (type === undefined || arg === null) this.#write(arg);
      else if (type === CARD_LIST) this.#writeCards(arg as readonly number[]);
      else this.writeEnum(type, arg as WireEnums[typeof type]);
    }
  }

  #write(value: unknown): void {
    if (value === null || value === undefined) this.text += 'n';
    else if (typeof value === 'number') this.text += numberText(value);
    else if (typeof value === 'boolean') this.text += value ? 't' : 'f';
    else if (typeof value === 'string') this.#writeText(value);
    else if (Array.isArray(value)) this.#writeArray(value);
    else if (typeof value === 'object') this.#writeRecord(value);
    else throw new TypeError(`Cannot serialize ${typeof value === 'function' ? 'function' : String(value)}`);
  }

  #writeText(text: string): void {
    const index = this.#texts.get(text);
    if (index !== undefined) {
      this.text += `R${index}`;
      return;
    }
    this.#texts.set(text, this.#texts.size);
    // A text that has been cut off may end in half an emoji, which can't be encoded. Replace it by the
    // character for unreadable text.
    const encoded = encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\ufffd'));
    this.text += `y${encoded.length}:${encoded}`;
  }

  #writeArray(elements: readonly unknown[]): void {
    let nulls = 0;
    const writeNulls = () => {
      if (nulls > 0) this.text += nulls === 1 ? 'n' : `u${nulls}`;
      nulls = 0;
    };
    this.text += 'a';
    for (const element of elements) {
      if (element === null || element === undefined) {
        nulls++;
        continue;
      }
      writeNulls();
      this.#write(element);
    }
    writeNulls();
    this.text += 'h';
  }

  #writeRecord(record: object): void {
    this.text += 'o';
    for (const [name, value] of Object.entries(record)) {
      this.#writeText(name);
      this.#write(value);
    }
    this.text += 'g';
  }

  #writeCards([card, ...rest]: readonly number[]): void {
    if (card === undefined) {
      this.#writeArray([]);
      return;
    }
    this.text += 'c';
    this.#writeText(CARD_LIST);
    this.#writeText('value');
    this.#write(card);
    this.#writeText('length');
    this.#write(rest.length + 1);
    this.#writeText('tails');
    this.text += 'a';
    if (rest.length > 0) this.#writeCards(rest);
    this.text += 'hg';
  }
}

function numberText(value: number): string {
  if (value === 0) return 'z';
  if (Number.isInteger(value) && Math.abs(value) <= MAX_INT) return `i${value}`;
  if (Number.isNaN(value)) return 'k';
  if (!Number.isFinite(value)) return value > 0 ? 'p' : 'm';
  return `d${value}`;
}
