import type { AnswerOf, BodyOf, DataRoutes } from '../../../src/common/data/dataRoutes';
import { AppError } from '../../../src/core/utils/AppError';
import type { PlayerRecord } from '../PlayersApi';

/** A request to the data server, and who sent it. */
export interface Call<Body = unknown> {
  readonly body: Body;
  /** The user who sent the request, or `undefined` if they aren't signed in. */
  readonly player?: PlayerRecord;
  readonly deviceId?: string;
  readonly network: string;
  readonly language: 'en' | 'ru';
}

/** The functions that answer the requests of one interface in `dataRoutes`. */
export type Routes<Name extends keyof DataRoutes> = {
  readonly [Operation in keyof DataRoutes[Name]]: (
    call: Call<BodyOf<DataRoutes[Name][Operation]>>,
  ) => Answer<AnswerOf<DataRoutes[Name][Operation]>>;
};

type Answer<T> = T extends undefined ? void | Promise<void> : T | Promise<T>;

export function requirePlayer({ player }: Call): PlayerRecord {
  if (!player) throw new AppError(401, 'Unauthorized');
  return player;
}

export function requireDevice({ deviceId }: Call): string {
  if (!deviceId) throw new AppError(400, 'The device has no id');
  return deviceId;
}
