import type { Round } from '../model/Round';
import type { Turn } from '../model/Turn';

export { listAvailableMoves } from './moveRules';

/** The last trick that was taken and no longer lies on the table. */
export function lastDisplayTurn(round: Round | undefined): Turn | undefined {
  if (!round) return undefined;
  return round.turn_history.findLast((turn) => turn.take !== undefined);
}
