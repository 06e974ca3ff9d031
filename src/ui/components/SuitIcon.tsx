import { Glyph } from './Glyph';

const BLACK = '#BDBDBD';
const RED = '#EF9A9A';

const suits = [
  { name: 'cards-spade', color: BLACK },
  { name: 'cards-club', color: BLACK },
  { name: 'cards-diamond', color: RED },
  { name: 'cards-heart', color: RED },
] as const;

/** The symbol of a suit, in colours for a dark background. */
export function SuitIcon({ suit, size }: { suit: number; size: number }) {
  const sign = suits[suit];
  return sign ? <Glyph family="MATERIALCOMMUNITYICONS" size={size} {...sign} /> : null;
}
