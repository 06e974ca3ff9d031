import type { ArraySchema, MapSchema, Schema } from '@colyseus/schema';
import type { MatchSchema } from '../../../common/schema/MatchSchema';

/**
 * A copy of a room's state as plain data, as `toJSON` returns it. Later changes of the state don't affect the
 * copy.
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
