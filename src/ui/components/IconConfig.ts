import type glyphs from './glyphs.json';

/** The fonts that icons come from. */
export type IconFamily = 'IONICONS' | 'MATERIALICONS' | 'MATERIALCOMMUNITYICONS' | 'ENTYPO';

type Glyphs = typeof glyphs;

/** The icons that the app ships. `tools/fonts.ts` adds one. */
export type GlyphName = { [Family in keyof Glyphs]: keyof Glyphs[Family] }[keyof Glyphs];

export interface IconConfig {
  readonly name: GlyphName;
  readonly family: IconFamily;
  /** In points; without it an icon has the size of a header's. */
  readonly size?: number;
}
