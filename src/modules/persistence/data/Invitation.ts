import type { ValueOf } from '../../../common/json/JsonType';
import { text } from '../../../common/json/kinds';
import { record } from '../../../common/json/record';

/**
 * An invitation to an online table. It is stored until the user joins a table or declines the invitation, or
 * until the table no longer exists.
 */
export const Invitation = record({
  room: text,
  /** The code for joining a private table. Empty if there is none or if it is unknown. */
  pinCode: text,
});
export type Invitation = ValueOf<typeof Invitation>;
