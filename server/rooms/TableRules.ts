import type { GameLeague } from '../../src/common/data/GameLeague';
import type { Convention } from '../../src/core/model/Convention';

/** What the creator of a table has chosen. */
export interface TableRules {
  readonly convention: Convention;
  /** The code of `GameSpecialsTools`. */
  readonly gameSpecials: number;
  readonly league: GameLeague;
  /** Empty for a public table. */
  readonly pinCode: string;
  /** After so many ms of absence a bot takes the seat; 0 for never. */
  readonly longMissingMargin: number;
  readonly createdBy: number;
}
