/** Writes a deal's position in a series of all-pass deals and the factor for its scores, as in "3, x2". */
export const printPassRound = (passRound: number, passMultiplier: number): string =>
  passMultiplier > 1 ? `${passRound}, x${passMultiplier}` : `${passRound}`;
