import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import type { GameLeague } from '../../../common/data/GameLeague';
import { Rating } from '../../../common/types/Rating';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { Glyph } from '../../components/Glyph';
import { PressTarget } from '../../components/PressTarget';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { AttendanceBadge } from '../AttendanceBadge';
import { UserAvatarView } from '../UserAvatarView';
import { UserRatingView } from '../UserRatingView';
import type { UserType } from '../UserType';
import type { UserTypeAppearance } from '../UserTypeAppearance';

const texts = LanguageTranslations;

interface TableLobbyUserViewProps {
  readonly user: UserType;
  readonly appearance: UserTypeAppearance;
  /** Whether the user has a seat at this table. */
  readonly isUserRoom: boolean;
  readonly league: GameLeague;
  /** Called when the seat is pressed. `undefined` if pressing it should do nothing. */
  readonly onPress: (() => void) | undefined;
}

/** A seat of a table in the lobby. */
export const TableLobbyUserView = observer(function TableLobbyUserView(props: TableLobbyUserViewProps) {
  const { user, appearance, isUserRoom, league, onPress } = props;
  const { isSelf } = user;
  const isVacant = appearance.type === 'EMPTY' || appearance.type === 'BOT';
  return (
    <PressTarget disabled={!onPress} onPress={onPress} style={[styles.container, isSelf && styles.self]}>
      <View>
        <UserAvatarView
          avatar={user.avatar}
          username={user.username}
          appearance={appearance}
          size={AVATAR}
          useBorder={appearance.type !== 'EMPTY'}
        />
        <StatusDot appearance={appearance} />
      </View>
      {isVacant ? (
        <VacantSeat isBot={appearance.type === 'BOT'} league={league} />
      ) : (
        <TakenSeat user={user} league={league} />
      )}
      {isVacant && !isUserRoom && onPress && (
        <WayIn text={appearance.type === 'BOT' ? texts.LOBBY_TABLE_REPLACE : texts.LOBBY_TABLE_ENTER} />
      )}
      {isSelf && <WayIn text={texts.LOBBY_TABLE_RETURN} />}
      {!isVacant && !isSelf && league === '0' && (
        <View style={styles.attendance}>
          <AttendanceBadge attendance={user.attendance} />
          <Text style={[Styles.fonts.font_11, styles.note]}>{texts.LOBBY_TABLE_ATTENDANCE}</Text>
        </View>
      )}
      {!isVacant && !isSelf && league !== '0' && (
        <UserRatingView rating={Rating.toDisplay(user.rating.rating)} place={user.place} />
      )}
    </PressTarget>
  );
});

const botLevels = {
  '0': 'LOBBY_TABLE_BOT_LABEL_EASY',
  '1': 'LOBBY_TABLE_BOT_LABEL_NORMAL',
  '2': 'LOBBY_TABLE_BOT_LABEL_HARD',
} as const;

const VacantSeat = observer(function VacantSeat({ isBot, league }: { isBot: boolean; league: GameLeague }) {
  const { fonts } = Styles;
  return (
    <View style={styles.middle}>
      <Text style={[fonts.font_16, styles.vacant]}>
        {isBot ? texts.LOBBY_TABLE_BOT : texts.LOBBY_TABLE_VACANCY}
      </Text>
      {isBot && <Text style={[fonts.font_12, styles.note]}>{texts[botLevels[league]]}</Text>}
    </View>
  );
});

const TakenSeat = observer(function TakenSeat({ user, league }: { user: UserType; league: GameLeague }) {
  const { fonts } = Styles;
  const { isProLeague, place, points } = user;
  return (
    <View style={styles.middle}>
      {league !== '0' && (
        <Text style={[fonts.font_12, styles.note, isProLeague && styles.pro]}>
          {isProLeague ? TextUtils.interpolate(texts.LOBBY_TABLE_PRO, { place }) : texts.LOBBY_TABLE_AMATEUR}
        </Text>
      )}
      <Text numberOfLines={1} style={[fonts.font_16, styles.name]}>
        {user.username}
      </Text>
      <View style={styles.facts}>
        {league !== '0' && (
          <>
            <AttendanceBadge attendance={user.attendance} />
            <Text style={[fonts.font_12, styles.note]}> {texts.LOBBY_TABLE_ATTENDANCE}, </Text>
          </>
        )}
        <Text style={[fonts.font_12, styles.note]}>
          {TextUtils.interpolate(texts.LOBBY_TABLE_GAMES, { games: points })}
        </Text>
      </View>
    </View>
  );
});

const WayIn = observer(function WayIn({ text }: { text: string }) {
  return (
    <View style={styles.wayIn}>
      <Text style={[Styles.fonts.font_14, styles.wayInText]}>{text}</Text>
      <Glyph name="md-chevron-forward" size={20} color={Colors.accent} />
    </View>
  );
});

function StatusDot({ appearance }: { appearance: UserTypeAppearance }) {
  const { type } = appearance;
  if (type === 'EMPTY' || type === 'BOT') return null;
  if ('isBotReplaced' in appearance && appearance.isBotReplaced) {
    return (
      <View style={[styles.dot, { backgroundColor: '#ff9800' }]}>
        <Glyph family="MATERIALCOMMUNITYICONS" name="robot" size={12} color="white" />
      </View>
    );
  }
  const colors = { USER_INROOM: '#558B2F', USER_ONLINE: '#BDBDBD', USER_OFFLINE: '#C62828' };
  return (
    <View style={[styles.dot, { backgroundColor: colors[type] }]}>
      {type === 'USER_ONLINE' && <View style={styles.dotCenter} />}
    </View>
  );
}

const AVATAR = 64;

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.hairline,
    outlineOffset: -3,
  },
  self: { backgroundColor: Styles.withOpacity('#42A5F5', 0.2) },
  middle: { flex: 1, minHeight: AVATAR, justifyContent: 'center', gap: 4 },
  vacant: { color: Colors.muted },
  name: { color: Colors.text, fontWeight: 'bold' },
  note: { color: Colors.secondary },
  pro: { color: Colors.placeText, fontWeight: 'bold' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  attendance: { alignItems: 'center', gap: 2 },
  wayIn: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  wayInText: { color: Colors.accent, fontWeight: '500' },
  dot: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    borderColor: 'white',
    alignItems: 'center',
    justifyContent: 'center',
  },
  dotCenter: { width: 6, height: 6, borderRadius: 3, backgroundColor: 'white' },
});
