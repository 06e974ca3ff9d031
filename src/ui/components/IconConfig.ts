import type glyphs from './glyphs.json';

/** The fonts that icons come from. */
export type IconFamily = 'IONICONS' | 'MATERIALICONS' | 'MATERIALCOMMUNITYICONS' | 'ENTYPO';

type Glyphs = typeof glyphs;

/** The icons that the app has. To add one, see `tools/fonts.ts`. */
export type GlyphName = { [Family in keyof Glyphs]: keyof Glyphs[Family] }[keyof Glyphs];

export interface IconConfig {
  readonly name: GlyphName;
  readonly family: IconFamily;
  /** The size of the icon, in points. By default, it is as large as the icons in a header. */
  readonly size?: number;
}
