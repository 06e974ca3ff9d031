/** One deck in its real size: on the table of a phone and of a tablet, and each card on its own. */
import { createRoot } from 'react-dom/client';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { MainBackground } from '../src/ui/display/MainBackground';
import { URI } from '../src/ui/display/URI';

const decks = [...URI.map.keys()]
  .filter((key) => key.endsWith('_card_back'))
  .map((key) => key.slice(0, -'_card_back'.length));
const deck = new URLSearchParams(location.search).get('deck') ?? 'default';

const HAND = ['00', '02', '06', '07', '11', '13', '15', '24', '27', '32', '35', '36'];
const OPEN_HAND = ['01', '05', '10', '14', '16', '21', '23', '26', '33', '37'];
const ALL = [0, 1, 2, 3].flatMap((suit) => [0, 1, 2, 3, 4, 5, 6, 7].map((face) => `${suit}${face}`));

interface CardProps {
  readonly card: string;
  readonly width: number;
  readonly left?: number;
  readonly top?: number;
  readonly turn?: number;
}

function Card({ card, width, left, top, turn = 0 }: CardProps) {
  return (
    <Image
      source={URI.get(`${deck}_${card}`)}
      style={[
        { width, height: Math.floor((width * 19) / 13), transform: [{ rotate: `${turn}deg` }] },
        left !== undefined && { position: 'absolute', left, top },
      ]}
    />
  );
}

function Table({ width, height, card }: { width: number; height: number; card: number }) {
  const tall = Math.floor((card * 19) / 13);
  const row = Math.min(card - 10, (width - card - 46) / (HAND.length - 1));
  const start = (width - row * (HAND.length - 1) - card - 30) / 2;
  const column = Math.min(tall - 10, (height - 2 * tall - 80) / (OPEN_HAND.length - 1));
  const middle = { x: width / 2 - card / 2, y: height / 2 - tall / 2 };
  return (
    <View style={{ width, height, overflow: 'hidden' }}>
      <MainBackground />
      {OPEN_HAND.map((open, index) => (
        <Card key={open} card="card_back" width={card} left={8} top={40 + index * column} />
      ))}
      {OPEN_HAND.map((open, index) => (
        <Card key={open} card={open} width={card} left={width - card - 8} top={40 + index * column} />
      ))}
      <Card card="17" width={card} left={middle.x - card * 0.75} top={middle.y} turn={-6.5} />
      <Card card="12" width={card} left={middle.x + card * 0.75} top={middle.y} turn={6.5} />
      <Card card="34" width={card} left={middle.x} top={middle.y + tall / 6} />
      {HAND.map((own, index) => (
        <Card
          key={own}
          card={own}
          width={card}
          left={start + index * row + 10 * Number(own[0])}
          top={height - tall - 8}
        />
      ))}
    </View>
  );
}

function Decks() {
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.row}>
        {decks.map((name) => (
          <a key={name} href={`?deck=${name}`} style={{ color: 'white' }}>
            {name}
          </a>
        ))}
      </View>
      <View style={styles.row}>
        <Table width={360} height={640} card={65} />
        <Table width={1280} height={800} card={96} />
      </View>
      <View style={[styles.row, styles.all]}>
        {[...ALL, 'card_back'].map((card) => (
          <Card key={card} card={card} width={120} />
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { padding: 16, gap: 16, backgroundColor: '#1E5A49' },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  all: { maxWidth: 1080, gap: 12 },
});

createRoot(document.getElementById('root')!).render(<Decks />);
