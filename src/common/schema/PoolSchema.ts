import { ArraySchema, defineTypes, MapSchema, Schema } from '@colyseus/schema';

/** The score sheet of a table. A side is "South", "West", "North" or "East". */
export class PoolSchema extends Schema {
  /** Points of the last deal by side. */
  declare lastScoresBySide: MapSchema<number>;
  /** Points of the whole game by side. */
  declare sumScoresBySide: MapSchema<number>;
  /** For each finished deal and each side, the JSON of a `PoolSideResult`; oldest deal first. */
  declare resultListBySide: ArraySchema<string>;
  /** Whether the game is over, as an `OptionalBool`. */
  declare isGameComplete?: number | null;

  constructor() {
    super();
    this.lastScoresBySide = new MapSchema();
    this.sumScoresBySide = new MapSchema();
    this.resultListBySide = new ArraySchema();
  }
}
// Never reorder these fields: on the wire, a field is only its position in this list.
defineTypes(PoolSchema, {
  lastScoresBySide: { map: 'number' },
  sumScoresBySide: { map: 'number' },
  resultListBySide: ['string'],
  isGameComplete: 'number',
});
