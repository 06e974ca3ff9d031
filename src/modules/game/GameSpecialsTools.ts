import * as DealSpecialsTools from './DealSpecialsTools';

export interface GameSpecials {
  readonly ratedGame: boolean;
  readonly dealSpecials: DealSpecialsTools.DealSpecials;
}

export const defaultValue: GameSpecials = { ratedGame: true, dealSpecials: DealSpecialsTools.defaultValue };

/** Packs the values into the digits of one number, from the left: `talon`, `deal`, and 1 for a rated game. */
export const serialize = ({ ratedGame, dealSpecials: { deal, talon } }: GameSpecials): number =>
  Number(ratedGame) + 10 * deal + 100 * talon;

export const parse = (code: number): GameSpecials => ({
  ratedGame: code % 10 === 1,
  dealSpecials: { deal: Math.floor(code / 10) % 10, talon: Math.floor(code / 100) % 10 },
});
