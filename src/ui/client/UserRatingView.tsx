import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Config } from '../../common/Config';
import type { DisplayRating } from '../../common/types/DisplayRating';
import { RatingPlace } from '../../common/types/RatingPlace';
import { clamp } from '../../core/utils/NumberUtils';
import { ProgressRing } from '../components/ProgressRing';
import { Colors } from '../theme/Colors';
import { LaurelView } from './LaurelView';

interface UserRatingViewProps {
  readonly rating: DisplayRating;
  /** The place on the leaderboard, or 0 if the user has none. */
  readonly place: number;
  /** The colour of an amateur's ring and number. By default, the ring turns greener as the rating grows. */
  readonly amColor?: string;
  /** The colour of a professional's laurel and number. By default, the laurel's depends on their place. */
  readonly proForcedColor?: string;
  readonly height?: number;
  /** The line width of the ring around an amateur's rating, in points. */
  readonly border?: number;
}

/**
 * Shows a rating. Amateurs have a ring around it that fills up until they reach the prestige league,
 * professionals a laurel wreath.
 */
export const UserRatingView = observer(function UserRatingView(props: UserRatingViewProps) {
  const { rating, place, amColor, proForcedColor, height = 64, border = 4 } = props;
  const { val } = rating;
  if (rating.type === 'Pro') {
    const size = height + 2 * border;
    const digits = Math.max(String(Math.trunc(val)).length, 2);
    const fontSize = Math.floor(height / (3 + 0.45 * (digits - 2)));
    return (
      <View style={[styles.container, { width: size, height: size }]}>
        <View style={styles.laurel}>
          <LaurelView tier={RatingPlace.tier(place)} size={size} color={proForcedColor} />
        </View>
        <Text style={[styles.pro, { fontSize, color: proForcedColor ?? '#558B2F' }]}>{val}</Text>
      </View>
    );
  }
  const share = clamp(val / Config.PRESTIGE_RATING, 0, 1);
  return (
    <View style={[styles.container, { width: height, height }]}>
      <ProgressRing color={amColor ?? interpolateColor(share)} share={share} width={border} />
      <Text style={[styles.amateur, { fontSize: Math.floor(height / 3.5), color: amColor ?? Colors.muted }]}>
        {val}
      </Text>
    </View>
  );
});

/** Returns a colour between grey (0) and green (1). */
function interpolateColor(share: number): string {
  const [red, green, blue] = [117 - 61 * share, 117 + 25 * share, 117 - 57 * share].map(Math.round);
  return `rgb(${red},${green},${blue})`;
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  laurel: { position: 'absolute' },
  pro: { fontWeight: 'bold' },
  amateur: { fontWeight: '200' },
});
