/** A seat in a deal, 0 to 2. 3 stands for the talon, or for the fourth player, who sits out the deal. */
export type Player = number;

/** A value for each of the seats 0, 1 and 2. */
export type Seats<T> = readonly [T, T, T];

export const Player = {
  ALL: [0, 1, 2] as readonly Player[],
  TALON: 3,

  toStr: (player: Player | null | undefined): string => String(player ?? null),

  /** The seat that comes `steps` places later in playing order. */
  after: (player: Player, steps = 1): Player => (player + steps) % 3,
};
