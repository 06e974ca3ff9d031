import type { ValueOf } from '../../../common/json/JsonType';
import { oneOf, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';

/** What the app learns from the data server's site before it turns to the servers. */
export const RemoteConfig = record({
  /** Which pair of servers to use. */
  env: optional(oneOf(text, ['DEV', 'PROD'])),
});
export type RemoteConfig = ValueOf<typeof RemoteConfig>;
