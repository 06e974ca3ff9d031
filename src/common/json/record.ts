import { type JsonType, jsonType, type ValueOf } from './JsonType';
import type { RecordReader } from './RecordReader';

/** A field that is left out if it has no value. */
interface OptionalField<T> {
  readonly optional: JsonType<T>;
  /** Whether null may be written instead of leaving the field out. */
  readonly takesNull: boolean;
}

export const optional = <T>(type: JsonType<T>, { takesNull = true } = {}): OptionalField<T> => ({
  optional: type,
  takesNull,
});

/** The fields of a record by name. Reading fails if a field is missing that isn't `optional`. */
// biome-ignore lint/suspicious/noExplicitAny: a table holds fields of all types
export type FieldTable = Readonly<Record<string, JsonType<any> | OptionalField<any>>>;

export type RecordOf<Fields extends FieldTable> = {
  readonly [Name in keyof Fields as Fields[Name] extends OptionalField<unknown> ? never : Name]: ValueOf<
    Fields[Name]
  >;
} & {
  readonly [Name in keyof Fields as Fields[Name] extends OptionalField<unknown>
    ? Name
    : never]?: Fields[Name] extends OptionalField<infer T> ? T : never;
};

interface Field {
  readonly name: string;
  readonly type: JsonType<unknown>;
  readonly isOptional: boolean;
  readonly takesNull: boolean;
}

interface RecordOptions {
  /** If the value of a field can't be read, the field becomes `undefined` and the others are kept. */
  readonly isForgiving?: boolean;
}

/**
 * The type of an object with the given fields. The required ones are written first; both groups are sorted by
 * name.
 */
export function record<const Fields extends FieldTable>(
  fields: Fields,
  options: RecordOptions = {},
): JsonType<RecordOf<Fields>> {
  const sorted = toFields(fields).sort(
    (a, b) => Number(a.isOptional) - Number(b.isOptional) || (a.name < b.name ? -1 : 1),
  );
  return recordOf(sorted, options);
}

/**
 * The type of a request's body: an object whose fields are written in the order in which `fields` lists them.
 */
export const body = <const Fields extends FieldTable>(fields: Fields): JsonType<RecordOf<Fields>> =>
  recordOf(toFields(fields));

const toFields = (table: FieldTable): Field[] =>
  Object.entries(table).map(([name, field]) =>
    'optional' in field
      ? { name, type: field.optional, isOptional: true, takesNull: field.takesNull }
      : { name, type: field, isOptional: false, takesNull: false },
  );

function recordOf<T>(fields: readonly Field[], { isForgiving = false }: RecordOptions = {}): JsonType<T> {
  const byName = new Map(fields.map((field) => [field.name, field]));
  const required = fields.filter(({ isOptional }) => !isOptional);

  const readValue = ({ type }: Field, reader: RecordReader): unknown => {
    const { position } = reader;
    try {
      return type.read(reader);
    } catch (error) {
      if (!isForgiving) throw error;
      reader.position = position;
      reader.skipAnyValue();
      return undefined;
    }
  };

  return jsonType<T>(
    (reader) => {
      const values: Record<string, unknown> = {};
      reader.require('{', 'expected {');
      const start = reader.position - 1;
      reader.skipSpace();
      if (!reader.take('}')) {
        do {
          const field = byName.get(reader.readRawText('expected "'));
          reader.require(':', 'expected :');
          reader.skipSpace();
          if (!field) reader.skipAnyValue();
          else if (field.takesNull && reader.take('null')) delete values[field.name];
          else values[field.name] = readValue(field, reader);
          reader.skipSpace();
        } while (reader.take(','));
        reader.require('}');
      }
      reader.skipSpace();
      const missing = required.find(({ name }) => !Object.hasOwn(values, name));
      if (missing) reader.failReading(`missing field "${missing.name}"`, start);
      return values as T;
    },
    (value) => {
      const values = value as Readonly<Record<string, unknown>>;
      const members: string[] = [];
      for (const { name, type, isOptional } of fields) {
        const content = values[name] ?? null;
        if (content !== null) members.push(`"${name}":${type.write(content)}`);
        else if (!isOptional) members.push(`"${name}":${type.nothing}`);
      }
      return `{${members.join()}}`;
    },
  );
}
