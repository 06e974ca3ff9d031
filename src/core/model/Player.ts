/** A seat of the deal, 0 to 2; 3 is the talon's, or that of the fourth player, who sits the deal out. */
export type Player = number;

/** A value for each of the seats 0, 1 and 2. */
export type Seats<T> = readonly [T, T, T];

export const Player = {
  ALL: [0, 1, 2] as readonly Player[],
  TALON: 3,

  toStr: (player: Player | null | undefined): string => String(player ?? null),

  /** The seat that bids and plays `steps` after this one. */
  after: (player: Player, steps = 1): Player => (player + steps) % 3,
};
