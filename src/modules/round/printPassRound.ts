/** The place of a deal in a series of all-pass deals, with what it multiplies the scores by: "3, x2". */
export const printPassRound = (passRound: number, passMultiplier: number): string =>
  passMultiplier > 1 ? `${passRound}, x${passMultiplier}` : `${passRound}`;
