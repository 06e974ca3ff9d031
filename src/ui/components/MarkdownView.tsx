import { observer } from 'mobx-react-lite';
import { createContext, useContext } from 'react';
import Markdown, { type Components } from 'react-markdown';
import { StyleSheet, Text, View } from 'react-native';
import { openLink } from '../../platform/links';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';

interface MarkdownViewProps {
  readonly text: string;
  /** The symbol before each item of a list. */
  readonly mark?: string;
}

/** Shows a text in Markdown, with headings, lists and links. HTML and pictures are left out. */
export default function MarkdownView({ text, mark = '•' }: MarkdownViewProps) {
  return (
    <ItemMark value={mark}>
      <Markdown
        skipHtml
        disallowedElements={['img']}
        rehypePlugins={[() => dropBlanks]}
        components={components}
      >
        {text}
      </Markdown>
    </ItemMark>
  );
}

const ItemMark = createContext('');

interface Node {
  readonly type: string;
  readonly value?: string;
  children?: Node[];
}

/** Removes the line breaks between paragraphs, which would otherwise be rendered as text. */
function dropBlanks(node: Node): void {
  node.children = node.children?.filter(({ type, value }) => type !== 'text' || value !== '\n');
  node.children?.forEach(dropBlanks);
}

const Body: Components['p'] = observer(({ children }) => (
  <Text style={[styles.text, Styles.fonts.font_16]}>{children}</Text>
));

const Heading: Components['h2'] = observer(({ children }) => (
  <Text role="heading" style={[styles.heading, Styles.fonts.font_20]}>
    {children}
  </Text>
));

const Item: Components['li'] = observer(({ children }) => (
  <View role="listitem" style={styles.item}>
    <Text aria-hidden style={[styles.mark, Styles.fonts.font_16]}>
      {useContext(ItemMark)}
    </Text>
    <Text style={[styles.text, styles.itemText, Styles.fonts.font_16]}>{children}</Text>
  </View>
));

const components: Components = {
  h1: Heading,
  h2: Heading,
  h3: Heading,
  p: Body,
  li: Item,
  ul: ({ children }) => (
    <View role="list" style={styles.list}>
      {children}
    </View>
  ),
  a: ({ children, href }) => (
    <Text role="link" style={styles.link} onPress={() => href && openLink(href)}>
      {children}
    </Text>
  ),
};

const styles = StyleSheet.create({
  heading: { marginTop: 24, marginBottom: 8, color: Colors.text },
  text: { color: Colors.secondary, lineHeight: 24 },
  list: { gap: 8, margin: 0, padding: 0 },
  item: { flexDirection: 'row', gap: 10 },
  itemText: { flex: 1 },
  mark: { color: Colors.accent },
  link: { color: Colors.accent, textDecorationLine: 'underline' },
});
