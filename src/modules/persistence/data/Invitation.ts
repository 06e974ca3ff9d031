import type { ValueOf } from '../../../common/json/JsonType';
import { text } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';

/** To a table of the game server. It is kept until the user sits down somewhere. */
export const Invitation = record({
  room: text,
  /** Of a private table; empty where it is not known or there is none. */
  pinCode: text,
});
export type Invitation = ValueOf<typeof Invitation>;
