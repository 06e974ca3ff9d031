import type { ValueOf } from '../../../common/json/JsonType';
import { oneOf, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';

/** A piece of a paragraph in the rules library. */
export const KnowledgeFragment = record({
  /** Plain text, a link, a picture, a line break or bold text. */
  type: oneOf(text, ['text', 'a', 'img', 'br', 'b']),
  /** The text, or the name of the picture. */
  value: text,
  /** A link's target, or a picture's size in points. */
  attr: optional(text),
});
export type KnowledgeFragment = ValueOf<typeof KnowledgeFragment>;
