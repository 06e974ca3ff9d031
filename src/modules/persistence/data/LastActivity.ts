import type { ValueOf } from '../../../common/json/JsonType';
import { oneOf, text } from '../../../common/json/kinds';

/** What the app should open at its next start: a tab of the home screen, or the last online table. */
export const LastActivity = oneOf(text, ['SINGLE', 'MULTIPLAYER', 'MULTIPLAYER_ROOM', 'NONE']);
export type LastActivity = ValueOf<typeof LastActivity>;
