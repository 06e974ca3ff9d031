import type { ValueOf } from '../../../common/json/JsonType';
import { oneOf, text } from '../../../common/json/kinds';
import { optional, record } from '../../../common/json/record';

/** A part of a paragraph in an article of the rules library. */
export const KnowledgeFragment = record({
  /** The HTML tag, or "text" for plain text. */
  type: oneOf(text, ['text', 'a', 'img', 'br', 'b']),
  /** The text, or the name of the picture. */
  value: text,
  /** The target of a link, or the size of a picture in points. */
  attr: optional(text),
});
export type KnowledgeFragment = ValueOf<typeof KnowledgeFragment>;
