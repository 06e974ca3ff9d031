import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { type Deck, PIXELS_WIDE } from './card';
import { icons } from './icons';
import { paint } from './paint';
import type { Picture } from './picture';
import { SUITS } from './suits';

/*
 * Draws the cards and pictures in `resources`. `npm run art` draws all of them. With names, it draws only
 * some:
 *
 *   npm run art -- palekh images   the deck "palekh", and all pictures that aren't cards
 *   npm run art -- icons           the icons of the installed app
 *   npm run art -- articles        screenshots for the rules library
 *   npm run art -- readme          screenshots for the README
 *
 * The last two are only made on request, because they need Chromium and take a minute.
 */
const OUT = process.env.ART_OUT ?? 'resources';
const CARDS = SUITS.flatMap((suit) => Array.from({ length: 8 }, (_, face) => ({ suit, face })));

async function drawDeck(name: string): Promise<void> {
  const { deck } = (await import(`./decks/${name}.ts`)) as { deck: Deck };
  const pictures = [
    ...CARDS.map((card) => ({ key: `${name}_${card.suit}${card.face}`, svg: deck.face(card) })),
    { key: `${name}_card_back`, svg: deck.back() },
  ];
  write(
    `cards/${name}`,
    pictures.map((picture) => ({ ...picture, width: PIXELS_WIDE, colors: deck.colors })),
  );
}

async function drawImages(): Promise<void> {
  const modules = list('images').map(
    (name) => import(`./images/${name}.ts`) as Promise<{ pictures: Picture[] }>,
  );
  write(
    'images',
    (await Promise.all(modules)).flatMap(({ pictures }) => pictures),
  );
}

function write(folder: string, pictures: readonly Picture[]): void {
  mkdirSync(`${OUT}/${folder}`, { recursive: true });
  let weight = 0;
  for (const { key, svg, width, colors } of pictures) {
    const png = paint(svg, width, colors);
    weight += png.length;
    writeFileSync(`${OUT}/${folder}/${key}.png`, png);
  }
  console.log(`${folder}: ${pictures.length} pictures, ${Math.round(weight / 1000)} kB`);
}

function list(folder: string): string[] {
  return readdirSync(new URL(folder, import.meta.url)).map((file) => basename(file, '.ts'));
}

const wanted = process.argv.length > 2 ? process.argv.slice(2) : [...list('decks'), 'images', 'icons'];
for (const name of wanted) {
  if (name === 'icons') write('public/icons', icons);
  else if (name === 'articles') await (await import('./articles')).takePictures(`${OUT}/articles`);
  else if (name === 'readme') await (await import('./readme')).takePictures('docs/pictures');
  else await (name === 'images' ? drawImages() : drawDeck(name));
}
