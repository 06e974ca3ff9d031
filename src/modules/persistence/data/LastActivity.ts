import type { ValueOf } from '../../../common/json/JsonType';
import { oneOf, text } from '../../../common/json/kinds';

/** What the user last did from the home screen. */
export const LastActivity = oneOf(text, ['SINGLE', 'MULTIPLAYER', 'MULTIPLAYER_ROOM', 'NONE']);
export type LastActivity = ValueOf<typeof LastActivity>;
