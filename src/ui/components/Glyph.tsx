import { type StyleProp, Text, type TextStyle } from 'react-native';
import glyphs from './glyphs.json';
import type { GlyphName, IconFamily } from './IconConfig';

const fonts = {
  IONICONS: 'Ionicons',
  MATERIALICONS: 'MaterialIcons',
  MATERIALCOMMUNITYICONS: 'MaterialCommunityIcons',
  ENTYPO: 'Entypo',
  FONTAWESOME: 'FontAwesome',
};

interface GlyphProps {
  readonly name: GlyphName;
  readonly family?: IconFamily | 'FONTAWESOME';
  /** The font size, in points. */
  readonly size: number;
  readonly color: string;
  readonly style?: StyleProp<TextStyle>;
}

/** A symbol from an icon font. Screen readers skip it. */
export function Glyph({ name, family = 'IONICONS', size, color, style }: GlyphProps) {
  const codes: Partial<Record<GlyphName, number>> = glyphs[family];
  const code = codes[name];
  return (
    <Text
      aria-hidden
      selectable={false}
      style={[{ fontFamily: fonts[family], fontSize: size, lineHeight: size, color }, style]}
    >
      {code === undefined ? '' : String.fromCodePoint(code)}
    </Text>
  );
}
