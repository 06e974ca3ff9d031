/** An element of an XML text. Its children are elements and pieces of text, in their order. */
export interface XmlElement {
  readonly name: string;
  readonly attributes: Readonly<Partial<Record<string, string>>>;
  readonly children: readonly (XmlElement | string)[];
}

/** Returns the root element of an XML text. Throws if the text is not well-formed. */
export function parseXml(text: string): XmlElement {
  const { documentElement } = new DOMParser().parseFromString(text, 'application/xml');
  const error = documentElement?.querySelector('parsererror') ?? documentElement;
  if (!error || error.nodeName === 'parsererror') throw new Error(`Not XML: ${error?.textContent}`);
  return read(documentElement);
}

const read = (element: Element): XmlElement => ({
  name: element.nodeName,
  attributes: Object.fromEntries([...element.attributes].map(({ name, value }) => [name, value])),
  children: [...element.childNodes].flatMap((node) => {
    if (node.nodeType === Node.ELEMENT_NODE) return read(node as Element);
    return node.nodeType === Node.TEXT_NODE ? (node.nodeValue ?? '') : [];
  }),
});
