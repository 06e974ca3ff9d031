import type { ArraySchema, MapSchema, Schema } from '@colyseus/schema';
import type { MatchSchema } from '../../../common/schema/MatchSchema';

/**
 * The state of a room as plain data, the way `toJSON` returns it. The room changes its own objects in place,
 * but never such a copy.
 */
type Plain<T> =
  NonNullable<T> extends ArraySchema<infer Item>
    ? readonly Plain<Item>[]
    : NonNullable<T> extends MapSchema<infer Item>
      ? Readonly<Record<string, Plain<Item>>>
      : NonNullable<T> extends Schema
        ? {
            readonly [Name in keyof T as NonNullable<T[Name]> extends (...args: never[]) => unknown
              ? never
              : Name]?: Plain<T[Name]>;
          }
        : NonNullable<T>;

export type MatchState = Plain<MatchSchema>;
