import { AppError } from '../../core/utils/AppError';
import { RecordReader } from './RecordReader';

type Outcome<T> =
  | { readonly value: T; readonly error?: undefined }
  | { readonly value?: undefined; readonly error: AppError };

// Stored records and the server's answers are JSON. A `JsonType` checks such a text while it reads it, so
// that the rest of the program can rely on the types. `kinds.ts` has the types for simple values and lists,
// `record.ts` those for objects and `union.ts` those for values of several kinds.

/** Reads values of one type from JSON text and writes them. */
export interface JsonType<T> {
  /** Reads the next value. Throws if it isn't of this type. */
  read(reader: RecordReader): T;
  /** Returns JSON without white space. */
  write(value: T): string;
  /** The JSON that is written for a required field without a value. */
  readonly nothing: string;

  /**
   * Reads the value at the start of the text and ignores whatever follows. Throws if the text doesn't begin
   * with a value of this type.
   */
  parse(text: string): T;
  /** Reads a text that must consist of exactly one value. Returns the error instead of throwing it. */
  tryParse(text: string | null): Outcome<T>;
}

export type ValueOf<Type> = Type extends JsonType<infer T> ? T : never;

interface JsonOptions {
  readonly nothing?: string;
  readonly isConfidential?: boolean;
}

export function jsonType<T>(
  read: (reader: RecordReader) => T,
  write: (value: T) => string,
  { nothing = 'null', isConfidential = false }: JsonOptions = {},
): JsonType<T> {
  return {
    read,
    write,
    nothing,
    parse: (text) => read(new RecordReader(text, isConfidential)),
    tryParse(text) {
      try {
        if (text === null) throw new TypeError('There is no text');
        const reader = new RecordReader(text, isConfidential);
        const value = read(reader);
        reader.skipSpace();
        if (reader.position < text.length) reader.failReading('Invalid data after JSON document');
        return { value };
      } catch (error) {
        if (error instanceof AppError) return { error };
        return { error: new AppError(500, 'Unexpected Error', isConfidential ? undefined : error) };
      }
    },
  };
}

/**
 * Makes a type suitable for secrets: its error messages don't quote the text, because they may end up in a
 * log.
 */
export const confidential = <T>({ read, write, nothing }: JsonType<T>): JsonType<T> =>
  jsonType(read, write, { nothing, isConfidential: true });
