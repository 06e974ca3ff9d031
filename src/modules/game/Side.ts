import { LanguageTranslations } from '../locale/LanguageTranslations';

/** A place at the table. On the user's own screen, the user always sits South. */
export type Side = 'South' | 'West' | 'North' | 'East';

const TABLES: Readonly<Record<number, readonly Side[]>> = {
  2: ['South', 'North'],
  3: ['South', 'West', 'East'],
  4: ['South', 'West', 'North', 'East'],
};

const OPPOSITES = { South: 'North', West: 'East', North: 'South', East: 'West' } as const;

export const Side = {
  ALL: TABLES[4],

  /** The sides that take part in a game, in playing order. */
  ofTable(numPlayers: number): readonly Side[] {
    const sides = TABLES[numPlayers];
    if (!sides) throw new Error('numPlayers is out of bounds');
    return sides;
  },

  opposite: (side: Side): Side => OPPOSITES[side],

  /** Returns the side that plays after this one, or `undefined` if this one doesn't take part. */
  getNext(side: Side, numPlayers: number): Side | undefined {
    const sides = TABLES[numPlayers] ?? [];
    const place = sides.indexOf(side);
    return place === -1 ? undefined : sides[(place + 1) % sides.length];
  },

  toLocaleString(side: Side): string {
    switch (side) {
      case 'South':
        return LanguageTranslations.SIDE_SOUTH;
      case 'West':
        return LanguageTranslations.SIDE_WEST;
      case 'North':
        return LanguageTranslations.SIDE_NORTH;
      case 'East':
        return LanguageTranslations.SIDE_EAST;
      default:
        return '';
    }
  },
};
