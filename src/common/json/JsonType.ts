import { AppError } from '../../core/utils/AppError';
import { RecordReader } from './RecordReader';

type Outcome<T> =
  | { readonly value: T; readonly error?: undefined }
  | { readonly value?: undefined; readonly error: AppError };

/** How values of one type are written as JSON text and read back. */
export interface JsonType<T> {
  /** Takes a value from where the reader stands. */
  read(reader: RecordReader): T;
  /** Compact JSON. */
  write(value: T): string;
  /** What stands for no value in a place that must not be left out. */
  readonly nothing: string;

  /** Reads the value that the text begins with; throws when it cannot. */
  parse(text: string): T;
  /** Reads a text that holds the value and nothing else. Never throws. */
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

/** The same form for what no log may show: failures quote nothing of the text. */
export const confidential = <T>({ read, write, nothing }: JsonType<T>): JsonType<T> =>
  jsonType(read, write, { nothing, isConfidential: true });
