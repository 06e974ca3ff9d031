import { ArraySchema, defineTypes, MapSchema, Schema } from '@colyseus/schema';

/** The score sheet of a match. A side is "South", "West", "North" or "East". */
export class PoolSchema extends Schema {
  /** By side, of the last deal. */
  declare lastScoresBySide: MapSchema<number>;
  /** By side, of the whole game. */
  declare sumScoresBySide: MapSchema<number>;
  /** The text of a `PoolSideResult` for each side. */
  declare resultListBySide: ArraySchema<string>;
  /** An `OptionalBool`. */
  declare isGameComplete?: number | null;

  constructor() {
    super();
    this.lastScoresBySide = new MapSchema();
    this.sumScoresBySide = new MapSchema();
    this.resultListBySide = new ArraySchema();
  }
}
// The order is part of the protocol: on the wire a field is its number.
defineTypes(PoolSchema, {
  lastScoresBySide: { map: 'number' },
  sumScoresBySide: { map: 'number' },
  resultListBySide: ['string'],
  isGameComplete: 'number',
});
