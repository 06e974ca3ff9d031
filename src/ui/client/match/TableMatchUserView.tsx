import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Rating } from '../../../common/types/Rating';
import * as CallbackUtils from '../../../core/utils/CallbackUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { Glyph } from '../../components/Glyph';
import { PressTarget } from '../../components/PressTarget';
import { DisplayModel } from '../../display/DisplayModel';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { UserAvatarView } from '../UserAvatarView';
import { UserRatingView } from '../UserRatingView';
import type { UserType } from '../UserType';
import type { UserTypeAppearance } from '../UserTypeAppearance';
import type { TableSideStatus } from './TableSideStatus';

interface TableMatchUserViewProps {
  readonly user?: UserType | undefined;
  readonly status?: TableSideStatus | undefined;
  /** The size of the avatar, in points. */
  readonly size: number;
  /** Whether the seat is at the right edge of the screen. Then the rating is to the left of the avatar. */
  readonly isAtRight?: boolean;
  /** Called when an empty seat is pressed. */
  readonly onClick?: () => void;
}

const EMPTY: TableSideStatus = { type: 'Empty' };

const APPEARANCES: Readonly<Record<TableSideStatus['type'], UserTypeAppearance>> = {
  Offline: { type: 'USER_OFFLINE', isBotReplaced: false },
  NotInRoom: { type: 'USER_ONLINE', isBotReplaced: false },
  Online: { type: 'USER_INROOM' },
  Empty: { type: 'EMPTY' },
  Bot: { type: 'BOT' },
};

/** A seat at a table, with the player's picture, name, status and rating. */
export const TableMatchUserView = observer(function TableMatchUserView(props: TableMatchUserViewProps) {
  const { user, size, isAtRight = false, onClick } = props;
  const status = props.status ?? EMPTY;
  const isRow = DisplayModel.isHeaderHidden;
  const avatar = (
    <View>
      <UserAvatarView
        avatar={user?.avatar}
        username={user?.username ?? ''}
        appearance={APPEARANCES[status.type]}
        size={size}
        useBorder={status.type !== 'Empty'}
        lightStyle
      />
      <StatusBadge status={status} top={size - BADGE} />
    </View>
  );

  if (status.type === 'Bot') {
    return (
      <View style={styles.column}>
        {avatar}
        <Labels name={LanguageTranslations.LOBBY_TABLE_BOT} text={LanguageTranslations.SIDE_STATUS_READY} />
      </View>
    );
  }
  if (status.type === 'Empty' || !user) {
    const { LOBBY_TABLE_VACANCY: name, BUTTON_INVITE: text } = LanguageTranslations;
    return (
      <PressTarget
        style={isRow ? [styles.row, styles.raised] : styles.column}
        aria-label={`${name}: ${text}`}
        disabled={!onClick}
        onPress={onClick && CallbackUtils.debounce(onClick)}
      >
        {avatar}
        <Labels name={name} text={text} isLink />
      </PressTarget>
    );
  }

  const labels = <Labels name={user.username} text={statusLabel(status)} />;
  const height = Math.max(Math.floor(size / 1.7) - 2, 32);
  const rating = (
    <UserRatingView
      rating={Rating.toDisplay(user.rating.rating)}
      place={user.place}
      amColor={Colors.onDark}
      proForcedColor={Colors.onDark}
      height={height}
      border={2}
    />
  );
  if (isRow) {
    return (
      <View style={styles.row}>
        {avatar}
        <View style={styles.column}>
          {rating}
          {labels}
        </View>
      </View>
    );
  }
  return (
    <View style={styles.column}>
      {avatar}
      {labels}
      {/* The rating takes up no space beside the avatar, so that the avatar stays in the middle. */}
      <View style={[styles.rating, { top: (size - height) / 2, [isAtRight ? 'right' : 'left']: '50%' }]}>
        <View style={{ marginHorizontal: size / 2 + 6 }}>{rating}</View>
      </View>
    </View>
  );
});

function statusLabel(status: TableSideStatus): string {
  if (status.type === 'Offline') return LanguageTranslations.SIDE_STATUS_OFFLINE;
  if (status.type !== 'Online') return LanguageTranslations.SIDE_STATUS_NOT_IN_ROOM;
  return status.isReady ? LanguageTranslations.SIDE_STATUS_READY : LanguageTranslations.SIDE_STATUS_NOT_READY;
}

interface LabelsProps {
  readonly name: string;
  readonly text: string;
  readonly isLink?: boolean;
}

const Labels = observer(function Labels({ name, text, isLink }: LabelsProps) {
  const { font_12 } = Styles.fonts;
  return (
    <View style={styles.labels}>
      <Text numberOfLines={1} style={[styles.name, font_12]}>
        {name}
      </Text>
      <Text numberOfLines={1} style={[styles.status, font_12, isLink && styles.link]}>
        {text}
      </Text>
    </View>
  );
});

const BADGE = 20;

function StatusBadge({ status, top }: { status: TableSideStatus; top: number }) {
  if (status.type === 'Empty' || status.type === 'Bot') return null;
  const isReady = status.type === 'Online' && status.isReady;
  const color = { Offline: '#C62828', NotInRoom: '#BDBDBD', Online: isReady ? '#558B2F' : '#ff9800' };
  return (
    <View style={[styles.badge, { top, backgroundColor: color[status.type] }]}>
      {status.type === 'NotInRoom' && <View style={styles.dot} />}
      {status.type === 'Online' &&
        (isReady ? (
          <Glyph name="checkmark-sharp" size={14} color="white" />
        ) : (
          <Glyph name="hourglass-outline" size={12} color="white" />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  raised: { bottom: 4 },
  rating: { position: 'absolute' },
  labels: { maxWidth: 120, marginTop: 4, alignItems: 'center' },
  name: { color: Colors.onDark },
  status: { color: Styles.withOpacity(Colors.onDark, 0.75), fontWeight: '300' },
  link: { textDecorationLine: 'underline' },
  badge: {
    position: 'absolute',
    right: -4,
    width: BADGE,
    height: BADGE,
    borderRadius: BADGE / 2,
    borderWidth: 1,
    borderColor: 'white',
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: 'white' },
});
