import type { ValueOf } from '../json/JsonType';
import { oneOf, text } from '../json/kinds';

/** Casual, amateur and professional players. */
export const GameLeague = oneOf(text, ['0', '1', '2']);
export type GameLeague = ValueOf<typeof GameLeague>;
