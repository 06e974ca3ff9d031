import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Rating } from '../../../common/types/Rating';
import { RatingPlace, type RatingPlaceTier } from '../../../common/types/RatingPlace';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { Glyph } from '../../components/Glyph';
import { PressTarget } from '../../components/PressTarget';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { AttendanceBadge } from '../AttendanceBadge';
import { DiffingView } from '../DiffingView';
import { UserAvatarView } from '../UserAvatarView';
import { UserRatingView } from '../UserRatingView';
import type { UserType } from '../UserType';
import { isNewPro } from './isNewPro';

interface LeadersUserViewProps {
  readonly user: UserType;
  /** The player's position on the leaderboard, from 0. */
  readonly index: number;
  readonly totalUsers: number;
  readonly isMaxRating: boolean;
  readonly isSelf: boolean;
  readonly onPress: () => void;
}

const PLACE_SIZES: Partial<Record<RatingPlaceTier, number>> = { Best: 20, Better: 16, Good: 14 };

/** A player in the leaderboard. */
export const LeadersUserView = observer(function LeadersUserView(props: LeadersUserViewProps) {
  const { user, index, totalUsers, isMaxRating, isSelf, onPress } = props;
  const { username, avatar, rating, isProLeague } = user;
  const { font_18, font_12 } = Styles.fonts;
  const place = index + 1;
  const hasChanges = isProLeague && !isMaxRating;
  const fontSize = PLACE_SIZES[RatingPlace.tier(place)] ?? 12;
  return (
    <PressTarget style={[styles.container, isSelf && styles.self]} onPress={onPress}>
      <View style={styles.place}>
        <Text numberOfLines={1} style={[styles.placeText, { fontSize }, isProLeague && styles.pro]}>
          {place}
        </Text>
        {hasChanges &&
          (isNewPro(user, place, totalUsers) ? (
            <Glyph name="arrow-up-circle" size={18} color="#ff9800" />
          ) : (
            <DiffingView value={user.diffing?.place} />
          ))}
      </View>
      <UserAvatarView {...{ username, avatar }} size={52} useBorder />
      <View style={styles.person}>
        <Text numberOfLines={1} style={[styles.name, font_18]}>
          {username}
        </Text>
        <View style={styles.facts}>
          <AttendanceBadge attendance={user.attendance} />
          <Text style={[styles.fact, font_12]}>{`${LanguageTranslations.LOBBY_TABLE_ATTENDANCE},`}</Text>
          <Text style={[styles.fact, font_12]}>
            {TextUtils.interpolate(LanguageTranslations.LOBBY_TABLE_GAMES, { games: user.points })}
          </Text>
        </View>
      </View>
      <View style={styles.rating}>
        <UserRatingView
          rating={Rating.toDisplay(isMaxRating ? (rating.maxRating ?? rating.rating) : rating.rating)}
          place={place}
          height={48}
        />
        {hasChanges && <DiffingView value={user.diffing?.rating} />}
      </View>
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.hairline,
    borderRadius: 12,
    backgroundColor: 'white',
  },
  self: { backgroundColor: '#42A5F519' },
  place: { width: 34, alignItems: 'center' },
  placeText: { fontFamily: 'Roboto, System', color: Colors.secondary },
  pro: { color: Colors.placeText, fontWeight: 'bold' },
  person: { flex: 1, gap: 4 },
  name: { color: Colors.text, fontWeight: 'bold' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
  fact: { color: Colors.muted },
  rating: { alignItems: 'center' },
});
