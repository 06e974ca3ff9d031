import { StyleSheet, View } from 'react-native';
import { Glyph } from '../../components/Glyph';
import { Colors } from '../../theme/Colors';

interface StarRowProps {
  readonly stars: number;
  /** The size of one star, in points. */
  readonly size: number;
}

/** A row of three stars. The first `stars` are filled, the others are outlines. */
export function StarRow({ stars, size }: StarRowProps) {
  return (
    <View style={styles.row} role="img" aria-label={`★ ${stars}/3`}>
      {[1, 2, 3].map((place) =>
        place <= stars ? (
          <Glyph key={place} name="star" size={size} color="#ff9800" />
        ) : (
          <Glyph key={place} name="star-outline" size={size} color={Colors.hairline} />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
