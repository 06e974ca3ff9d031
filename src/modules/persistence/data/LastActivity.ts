import type { ValueOf } from '../../../common/json/JsonType';
import { oneOf, text } from '../../../common/json/kinds';

/** What the user last chose on the home screen. The next start of the app leads there again. */
export const LastActivity = oneOf(text, ['SINGLE', 'MULTIPLAYER', 'MULTIPLAYER_ROOM', 'NONE']);
export type LastActivity = ValueOf<typeof LastActivity>;
