/**
 * Makes the fonts in `resources/fonts`: the icon fonts, reduced to the icons that the app uses, and a font
 * with the four suit signs, because some devices would show them as coloured emoji. To use a new icon, add
 * its name below and run `npx tsx tools/fonts.ts`. Code that uses any other name doesn't compile.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import subsetFont from 'subset-font';

const icons: Record<string, { font: string; names: string[] }> = {
  IONICONS: {
    font: 'Ionicons',
    names: [
      'alert-sharp',
      'arrow-back-circle-outline',
      'arrow-forward-circle-outline',
      'arrow-redo',
      'arrow-undo',
      'arrow-up-circle',
      'arrow-up-circle-outline',
      'bug-sharp',
      'bulb',
      'caret-down-outline',
      'checkmark-sharp',
      'close-circle-outline',
      'cloud-offline-outline',
      'heart',
      'heart-dislike',
      'hourglass-outline',
      'ios-information-circle',
      'ios-refresh',
      'md-arrow-forward',
      'md-book',
      'md-checkmark',
      'md-checkmark-circle-outline',
      'md-checkmark-sharp',
      'md-chevron-back',
      'md-chevron-down',
      'md-chevron-forward',
      'md-chevron-up',
      'md-close-outline',
      'md-close-sharp',
      'md-create-sharp',
      'md-document',
      'md-document-sharp',
      'md-filter-sharp',
      'md-infinite-sharp',
      'md-log-in-sharp',
      'md-log-out-sharp',
      'md-mail',
      'md-people',
      'md-person',
      'md-refresh',
      'md-refresh-circle-outline',
      'md-settings-sharp',
      'md-stats-chart-sharp',
      'md-trash',
      'menu',
      'play-back',
      'radio-button-off',
      'radio-button-on',
      'refresh',
      'send',
      'star',
      'star-outline',
      'sync',
    ],
  },
  MATERIALICONS: {
    font: 'MaterialIcons',
    names: [
      'arrow-drop-down',
      'arrow-drop-up',
      'arrow-left',
      'arrow-right',
      'info-outline',
      'lightbulb',
      'lock',
      'sort',
    ],
  },
  MATERIALCOMMUNITYICONS: {
    font: 'MaterialCommunityIcons',
    names: [
      'account-details',
      'account-edit',
      'cards',
      'cards-club',
      'cards-diamond',
      'cards-heart',
      'cards-outline',
      'cards-playing-outline',
      'cards-spade',
      'clipboard-outline',
      'hand-pointing-up',
      'message-processing',
      'puzzle',
      'robot',
      'stop-circle-outline',
      'thumb-down',
      'thumb-up',
      'timer-outline',
      'wifi-alert',
    ],
  },
  ENTYPO: { font: 'Entypo', names: ['chat'] },
  FONTAWESOME: { font: 'FontAwesome', names: ['exclamation-triangle'] },
};

const SUITS = '♠♣♦♥';

const output = new URL('../resources/fonts/', import.meta.url);
const require = createRequire(import.meta.url);

const read = (source: string): Buffer => readFileSync(require.resolve(source));

async function write(name: string, source: Buffer, text: string): Promise<void> {
  const font = await subsetFont(source, text, {
    targetFormat: 'woff2',
    noHinting: true,
  });
  writeFileSync(new URL(`${name}.woff2`, output), font);
  console.log(`${name}: ${[...text].length} glyphs, ${font.length} bytes`);
}

/** How far a line of Roboto extends above and below the baseline, relative to the font size. */
const ROBOTO = { ascent: 0.928, descent: 0.244 };

/**
 * Gives a font the line height of Roboto, so that a line with a suit sign isn't higher than others. CSS can
 * do this as well, but not in Safari.
 */
function takeHeightOfRoboto(font: Buffer): Buffer {
  const tables = new Map<string, number>();
  for (let i = 0; i < font.readUInt16BE(4); i++) {
    const entry = 12 + 16 * i;
    tables.set(font.toString('latin1', entry, entry + 4), font.readUInt32BE(entry + 8));
  }
  const unit = font.readUInt16BE(tables.get('head')! + 18);
  const ascent = Math.round(ROBOTO.ascent * unit);
  const descent = Math.round(ROBOTO.descent * unit);
  const lines = tables.get('hhea')!;
  const metrics = tables.get('OS/2')!;
  for (const place of [lines + 4, metrics + 68]) {
    font.writeInt16BE(ascent, place);
    font.writeInt16BE(-descent, place + 2);
    font.writeInt16BE(0, place + 4);
  }
  font.writeUInt16BE(ascent, metrics + 74);
  font.writeUInt16BE(descent, metrics + 76);
  return font;
}

mkdirSync(output, { recursive: true });
const glyphs: Record<string, Record<string, number>> = {};
for (const [family, { font, names }] of Object.entries(icons)) {
  const codes: Record<string, number> = require(`react-native-vector-icons/glyphmaps/${font}.json`);
  const unknown = names.filter((name) => !(name in codes));
  if (unknown.length) throw new Error(`${font} has no glyph ${unknown.join(', ')}`);
  glyphs[family] = Object.fromEntries(names.map((name) => [name, codes[name]!]));
  const text = String.fromCodePoint(...Object.values(glyphs[family]));
  await write(font, read(`react-native-vector-icons/Fonts/${font}.ttf`), text);
}
const symbols = read('@fontsource/noto-sans-symbols-2/files/noto-sans-symbols-2-symbols-400-normal.woff2');
const suits = await subsetFont(symbols, SUITS, { targetFormat: 'sfnt' });
await write('Suits', takeHeightOfRoboto(Buffer.from(suits)), SUITS);
writeFileSync(
  new URL('../src/ui/components/glyphs.json', import.meta.url),
  `${JSON.stringify(glyphs, null, 2)}\n`,
);
