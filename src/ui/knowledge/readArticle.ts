import { AppError } from '../../core/utils/AppError';
import { KnowledgeFragment } from '../../modules/persistence/data/KnowledgeFragment';
import { parseXml, type XmlElement } from '../../platform/xml';

/** One block of an article. */
export type ArticleItem =
  | { readonly type: 'header'; readonly id?: string; readonly text: string }
  | { readonly type: 'subheader'; readonly id?: string; readonly icon?: string; readonly text: string }
  | { readonly type: 'regular' | 'tip'; readonly fragments: readonly KnowledgeFragment[] }
  | { readonly type: 'details'; readonly label?: string; readonly fragments: readonly KnowledgeFragment[] }
  | { readonly type: 'img'; readonly picture: string };

/** Parses an article. Throws if it has an element that isn't allowed in articles. */
export function getItems(article: string): readonly ArticleItem[] {
  // Remove line breaks and tabs, which have no meaning in an article, and the spaces that some articles have
  // after "<".
  const data = parseXml(article.replaceAll(/[\t\n]/g, '').replaceAll(/< +/g, '<'));
  if (data.name !== 'data') throw new AppError(422, `An article must not begin with ${data.name}`);
  return data.children.filter((child) => typeof child !== 'string').map(toItem);
}

function toItem(element: XmlElement): ArticleItem {
  const { name, attributes } = element;
  switch (name) {
    case 'header':
      return { type: name, id: attributes.id, text: plainText(element).trim() };
    case 'subheader':
      return { type: name, id: attributes.id, icon: attributes.icon, text: plainText(element).trim() };
    case 'regular':
    case 'tip':
      return { type: name, fragments: extractFragments(element) };
    case 'details':
      return { type: name, label: attributes.label, fragments: extractFragments(element) };
    case 'img':
      return { type: name, picture: plainText(element) };
    default:
      throw new AppError(422, `not supported node type ${name}`);
  }
}

/** Splits a paragraph into plain text, bold text, links, pictures and line breaks. */
function extractFragments({ children }: XmlElement): readonly KnowledgeFragment[] {
  return children.map((child) => {
    if (typeof child === 'string') return { type: 'text', value: child };
    const { name, attributes } = child;
    const value = name === 'br' ? '' : plainText(child);
    // `parse` throws if an element isn't allowed in a paragraph.
    return KnowledgeFragment.parse(
      JSON.stringify({ type: name, value, attr: attributes.href ?? attributes.size }),
    );
  });
}

function plainText({ name, children }: XmlElement): string {
  const [text] = children;
  if (children.length === 1 && typeof text === 'string') return text;
  throw new AppError(422, `${name} must contain only text`);
}
