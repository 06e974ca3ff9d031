import { type JsonType, jsonType } from './JsonType';
import { text } from './kinds';
import type { RecordReader } from './RecordReader';
import { type FieldTable, optional, type RecordOf, record } from './record';

type Constructors = Readonly<Record<string, FieldTable>>;

type UnionOf<Table extends Constructors> = {
  readonly [Name in keyof Table & string]: { readonly type: Name } & RecordOf<Table[Name]>;
}[keyof Table & string];

/**
 * A value of one of several kinds, which have different fields. `type` says which kind it is. For example,
 * with the table `{ WHIST: {}, GAME: { tricks: int } }`, the JSON `"WHIST"` stands for `{ type: 'WHIST' }`,
 * and `{"GAME":{"tricks":7}}` for `{ type: 'GAME', tricks: 7 }`.
 */
export function union<const Table extends Constructors>(table: Table): JsonType<UnionOf<Table>> {
  const entries = Object.entries(table);
  const withoutFields = new Map(
    entries.filter(([, fields]) => isEmpty(fields)).map(([type]) => [type, Object.freeze({ type })]),
  );
  const withFields = new Map<string, JsonType<object>>(
    entries.filter(([, fields]) => !isEmpty(fields)).map(([type, fields]) => [type, record(fields)]),
  );
  const slots = record(
    Object.fromEntries([...withFields].map(([type, content]) => [type, optional(content)])),
  ) as JsonType<Readonly<Record<string, object | undefined>>>;

  const read = (reader: RecordReader): { readonly type: string } => {
    reader.skipSpace();
    if (withoutFields.size > 0 && reader.text[reader.position] === '"') {
      const name = reader.readText();
      return withoutFields.get(name) ?? reader.rejectValue(`Invalid constructor ${reader.quote(name)}`);
    }
    const found = slots.read(reader);
    for (const type of withFields.keys()) {
      if (found[type]) return { type, ...found[type] };
    }
    const rendering = [...withFields.keys()].map((type) => `\t${type} : null`).join(', \n');
    return reader.rejectValue(`Cannot process {\n${rendering}\n}`);
  };
  const write = (value: { readonly type: string }): string => {
    const content = withFields.get(value.type);
    return content ? `{"${value.type}":${content.write(value)}}` : text.write(value.type);
  };
  return jsonType(read, write) as JsonType<UnionOf<Table>>;
}

const isEmpty = (fields: FieldTable) => Object.keys(fields).length === 0;

/**
 * One of a fixed set of names. Works like `oneOf`, but its error messages are the same as those of `union`.
 */
export function names<const Name extends string>(accepted: readonly Name[]): JsonType<Name> {
  const kinds = union(Object.fromEntries(accepted.map((name) => [name, {}])));
  return jsonType(
    (reader) => kinds.read(reader).type as Name,
    (name) => kinds.write({ type: name }),
  );
}
