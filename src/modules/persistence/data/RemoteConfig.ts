import type { ValueOf } from '../../../common/json/JsonType';
import { oneOf, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';

/** The data server's answer when the app asks which servers it should use. */
export const RemoteConfig = record({
  /** Whether to use the servers for development (DEV) or those for everybody (PROD). */
  env: optional(oneOf(text, ['DEV', 'PROD'])),
});
export type RemoteConfig = ValueOf<typeof RemoteConfig>;
