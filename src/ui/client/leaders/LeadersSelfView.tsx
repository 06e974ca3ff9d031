import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Rating } from '../../../common/types/Rating';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { PressTarget } from '../../components/PressTarget';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { DiffingView } from '../DiffingView';
import { UserRatingView } from '../UserRatingView';
import type { UserType } from '../UserType';
import { isNewPro } from './isNewPro';

interface LeadersSelfViewProps {
  readonly user: UserType;
  /** The user's position on the leaderboard, from 0, or -1 if they aren't on it. */
  readonly index: number;
  readonly totalUsers: number;
  readonly isMaxRating: boolean;
  readonly onPress: () => void;
}

/** The user's own place and rating or, for an amateur, how many points they need for the prestige league. */
export const LeadersSelfView = observer(function LeadersSelfView(props: LeadersSelfViewProps) {
  const { user, index, totalUsers, isMaxRating, onPress } = props;
  const { rating } = user;
  const texts = LanguageTranslations;
  const { fonts } = Styles;
  const note = (text: string) => <Text style={[styles.note, fonts.font_12]}>{text}</Text>;

  if (!user.isProLeague) {
    return (
      <PressTarget style={styles.container} onPress={onPress}>
        <UserRatingView rating={Rating.toDisplay(rating.rating)} place={0} />
        {note(
          TextUtils.interpolate(texts.LABEL_SELF_LEADER_AMATEUR, { rating: Rating.untilPro(rating.rating) }),
        )}
      </PressTarget>
    );
  }

  const place = isMaxRating ? index + 1 : user.place;
  const column = (label: string, value: ReactNode, change: ReactNode) => (
    <View style={styles.column}>
      <Text style={[styles.label, fonts.font_12]}>{label}</Text>
      <View style={styles.value}>
        {value}
        {change}
      </View>
    </View>
  );
  return (
    <PressTarget style={styles.container} onPress={onPress}>
      <View style={styles.columns}>
        {column(
          texts.LABEL_SELF_PLACE,
          // The server only sends the place by current rating. If the leaderboard is sorted by highest rating
          // and doesn't include the user, that place is shown as an estimate, rounded down to hundreds.
          <Text style={[styles.place, fonts.font_28]}>
            {place || `~${Math.floor(user.place / 100) * 100}`}
          </Text>,
          !isMaxRating && !isNewPro(user, place, totalUsers) && (
            <DiffingView value={user.diffing?.place} size={14} showEmpty />
          ),
        )}
        {column(
          texts.LABEL_SELF_RATING,
          <UserRatingView
            rating={Rating.toDisplay(isMaxRating ? (rating.maxRating ?? rating.rating) : rating.rating)}
            place={place || user.place}
            height={48}
          />,
          !isMaxRating && <DiffingView value={user.diffing?.rating} size={14} showEmpty />,
        )}
      </View>
      {note(isMaxRating ? texts.LABEL_SELF_LEADER_PRO_MAX : texts.LABEL_SELF_LEADER_PRO)}
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: { alignItems: 'center', gap: 8, paddingBottom: 16 },
  columns: { alignSelf: 'stretch', flexDirection: 'row' },
  column: { flex: 1, height: 80, alignItems: 'center' },
  label: { color: Colors.muted },
  value: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  place: { color: Colors.placeText, fontWeight: 'bold' },
  note: { color: Colors.muted, textAlign: 'center' },
});
