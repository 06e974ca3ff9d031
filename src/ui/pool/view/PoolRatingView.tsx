import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { GameLeague } from '../../../common/data/GameLeague';
import { Rating } from '../../../common/types/Rating';
import { DiffingView } from '../../client/DiffingView';
import { UserRatingView } from '../../client/UserRatingView';
import { Colors } from '../../theme/Colors';

/** A player's rating, and how it has changed since somebody last took or left a seat. */
export interface RatingTrack {
  readonly rating: number;
  /** The place on the leaderboard, or 0 if the player has none. */
  readonly place: number;
  readonly diffingRating: number;
  /**
   * By how many places the player has moved up. Negative if they have moved down. If they had no place
   * before, this is the new one.
   */
  readonly diffingPlace: number;
}

interface PoolRatingViewProps {
  /** The player's rating and how to show it. These values may change while the view is open. */
  readonly rating: {
    readonly track: RatingTrack;
    readonly league: GameLeague;
    /** Whether to show a dash for a rating or place that hasn't changed. */
    readonly showDiffs: boolean;
  };
}

/** A player's rating, shown above the score. */
export const PoolRatingView = observer(function PoolRatingView({
  rating: { track, league, showDiffs },
}: PoolRatingViewProps) {
  const { rating, place, diffingRating, diffingPlace } = track;
  const isPlaced = Rating.isPro(rating) && place !== 0 && league === '2';
  return (
    <View style={styles.container}>
      {isPlaced && (
        <View style={[styles.column, styles.place]}>
          <Text style={styles.placeText}>{place}</Text>
          <DiffingView value={diffingPlace} size={10} showEmpty={showDiffs} />
        </View>
      )}
      <View style={styles.column}>
        <UserRatingView
          rating={Rating.toDisplay(rating)}
          place={place}
          amColor={Colors.text}
          proForcedColor={Colors.text}
          height={36}
          border={2}
        />
        <DiffingView value={diffingRating} size={10} showEmpty={showDiffs} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', margin: 6 },
  column: { alignItems: 'center', justifyContent: 'center' },
  place: { marginRight: 8 },
  placeText: { fontSize: 10, fontWeight: 'bold', color: Colors.placeText },
});
