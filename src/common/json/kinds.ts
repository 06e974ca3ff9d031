import { type JsonType, jsonType } from './JsonType';
import type { RecordReader } from './RecordReader';

export const text = jsonType<string>((reader) => reader.readText(), JSON.stringify);

export const textUpTo = (most: number): JsonType<string> =>
  jsonType((reader) => {
    const value = reader.readText();
    if (value.length > most) reader.rejectValue(`A text has more than ${most} characters`);
    return value;
  }, JSON.stringify);

/** A whole number. A fraction or an exponent in the text is ignored: both 1.5 and 1e3 are read as 1. */
export const int = jsonType<number>(
  (reader) => readFinite(reader, (digits) => Number.parseInt(digits, 10) || 0),
  writeNumber,
);

export const float = jsonType<number>((reader) => readFinite(reader, Number), writeNumber);

/** A point in time, in ms since 1970. */
export const date = jsonType<number>(
  (reader) => Math.trunc(readFinite(reader, Number)),
  (time) => writeNumber(Math.trunc(time)),
);

export const bool = jsonType<boolean>((reader) => reader.readBoolean(), String, { nothing: 'false' });

/** The content of a file, as Base64. */
export const base64 = jsonType<Uint8Array>(
  (reader) => {
    const chars = atob(reader.readText());
    const bytes = new Uint8Array(chars.length);
    // A loop, because `Uint8Array.from` with a function would block the server for a tenth of a second if the
    // file is large.
    for (let index = 0; index < chars.length; index++) bytes[index] = chars.charCodeAt(index);
    return bytes;
  },
  (bytes) => text.write(btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))),
);

/** Reads a number. Refuses those that are too large, because they would be read as infinity. */
function readFinite(reader: RecordReader, parse: (digits: string) => number): number {
  const digits = reader.readNumber();
  const value = parse(digits);
  if (!Number.isFinite(value)) reader.rejectValue(`Number out of range: ${reader.quote(digits)}`);
  return value;
}

/**
 * Writes a number. Throws if it is NaN or infinity: JSON can't represent these, so the record could never be
 * read again.
 */
function writeNumber(value: number): string {
  if (!Number.isFinite(value)) throw new RangeError(`${value} cannot be stored`);
  return String(value);
}

export const nullable = <T>(type: JsonType<T>): JsonType<T | null> =>
  jsonType(
    (reader) => {
      reader.skipSpace();
      return reader.take('null') ? null : type.read(reader);
    },
    (value) => (value === null ? 'null' : type.write(value)),
  );

/** One of a fixed set of texts or numbers. */
export function oneOf<T extends string | number>(
  type: JsonType<T extends string ? string : number>,
  accepted: readonly T[],
): JsonType<T> {
  const base = type as JsonType<string | number>;
  return jsonType(
    (reader) => {
      const value = base.read(reader);
      const found = accepted.find((other) => other === value);
      if (found !== undefined) return found;
      const list = JSON.stringify(accepted);
      return reader.rejectValue(
        `Unrecognized enum value: ${reader.quote(String(value))}. Accepted values are: ${list}`,
      );
    },
    (value) => base.write(value),
  );
}

export const list = <T>(type: JsonType<T>): JsonType<readonly T[]> =>
  jsonType(
    (reader) => {
      const elements: T[] = [];
      reader.readList(() => elements.push(type.read(reader)));
      return elements;
    },
    (elements) => `[${elements.map((element) => type.write(element)).join()}]`,
    { nothing: '[]' },
  );

/**
 * A map, as a list of [key, value] pairs. Numeric keys are written in ascending order, text keys in the order
 * in which they were added.
 */
export const map = <K extends string | number, V>(
  keyType: JsonType<K>,
  valueType: JsonType<V>,
): JsonType<ReadonlyMap<K, V>> =>
  jsonType(
    (reader) => {
      const entries = new Map<K, V>();
      reader.readList(() => {
        reader.require('[');
        const key = keyType.read(reader);
        reader.require(',');
        entries.set(key, valueType.read(reader));
        reader.require(']');
      });
      return entries;
    },
    (entries) => {
      const sorted = [...entries].sort(([a], [b]) => (typeof a === 'number' ? a - Number(b) : 0));
      return `[${sorted.map(([key, value]) => `[${keyType.write(key)},${valueType.write(value)}]`).join()}]`;
    },
    { nothing: '[]' },
  );

/** A value that is stored in a simpler form. `fromPlain` and `toPlain` convert between the two. */
export const storedAs = <T, Plain>(
  type: JsonType<Plain>,
  fromPlain: (plain: Plain) => T,
  toPlain: (value: T) => Plain,
): JsonType<T> =>
  jsonType(
    (reader) => fromPlain(type.read(reader)),
    (value) => type.write(toPlain(value)),
  );
