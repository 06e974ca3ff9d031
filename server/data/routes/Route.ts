import { AppError } from '../../../src/core/utils/AppError';
import type { JsonType } from '../../../src/modules/persistence/json/JsonType';
import type { PlayerRecord } from '../PlayersApi';

/** One request to a route of the data server. */
export interface Call {
  readonly player?: PlayerRecord;
  readonly deviceId?: string;
  readonly language: 'en' | 'ru';
  /** Reads the body, or fails with the reason. */
  read<T>(type: JsonType<T>): T;
}

/** The answer is what becomes JSON, or nothing. */
export type Route = (call: Call) => unknown;

/** The routes of one interface by their names. */
export type Routes = Readonly<Record<string, Route>>;

export function requirePlayer({ player }: Call): PlayerRecord {
  if (!player) throw new AppError(401, 'Unauthorized');
  return player;
}
