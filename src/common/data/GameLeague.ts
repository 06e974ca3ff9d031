import type { ValueOf } from '../json/JsonType';
import { oneOf, text } from '../json/kinds';

/** The league of a table: casual (0), amateur (1) or prestige (2). */
export const GameLeague = oneOf(text, ['0', '1', '2']);
export type GameLeague = ValueOf<typeof GameLeague>;
