import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import * as TimeFormatUtils from '../../../core/utils/TimeFormatUtils';
import { secondsUntil } from '../../../core/utils/TimerUtils';
import type { BySide } from '../../../modules/game/BySide';
import type { Side } from '../../../modules/game/Side';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { Glyph } from '../../components/Glyph';
import { PulseDotView } from '../../components/PulseDotView';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { StatusType } from './StatusType';

interface UserStatusAccessoryViewProps {
  readonly side: Side;
  readonly model: {
    readonly statusBySide: BySide<StatusType>;
    /** How long a player may be away before a bot takes over, in ms; 0 if none ever does. */
    readonly longMissingMargin: number;
  };
}

const GREY = '#BDBDBD';
const OFFLINE = '#C62828';
const DOT = 10;
/** How long a player must have been away before the view shows when a bot will take over, in ms. */
const COUNTDOWN_DELAY = 10_000;

/** A sign beside a player's name: it is their turn, or they are away, replaced by a bot or ready. */
export const UserStatusAccessoryView = observer(function UserStatusAccessoryView({
  side,
  model,
}: UserStatusAccessoryViewProps) {
  const { [side]: status } = model.statusBySide;
  switch (status?.type) {
    case 'CURRENT_OTHER':
      return <PulseDotView size={DOT} color={GREY} />;
    case 'AWAY_ONLINE':
    case 'AWAY_OFFLINE':
      return <Away status={status} longMissingMargin={model.longMissingMargin} />;
    case 'BOT_REPLACED':
      return (
        <View style={styles.bot}>
          <Glyph family="MATERIALCOMMUNITYICONS" name="robot" size={14} color={Colors.onDark} />
        </View>
      );
    case 'CONFIRMATION':
      if (status.confirmation === 'BOT') return null;
      if (status.confirmation === 'NONE') return <PulseDotView size={DOT} color={GREY} />;
      return <View style={[styles.dot, { backgroundColor: '#558B2F' }]} />;
    default:
      return null;
  }
});

interface AwayProps {
  readonly status: StatusType & { readonly type: 'AWAY_ONLINE' | 'AWAY_OFFLINE' };
  readonly longMissingMargin: number;
}

const Away = observer(function Away({ status, longMissingMargin }: AwayProps) {
  const isOffline = status.type === 'AWAY_OFFLINE';
  const isLong = secondsUntil(status.when + COUNTDOWN_DELAY) === 0;
  if (status.when !== 0 && longMissingMargin !== 0 && isLong) {
    const time = TimeFormatUtils.HMS(Math.trunc(secondsUntil(status.when + longMissingMargin)));
    return (
      <View style={[styles.caption, { backgroundColor: isOffline ? OFFLINE : Colors.muted }]}>
        <Text style={[styles.text, Styles.fonts.font_12]}>
          {TextUtils.interpolate(LanguageTranslations.WILL_BOT_REPLACED, { time })}
        </Text>
      </View>
    );
  }
  return <View style={[styles.dot, isOffline ? { backgroundColor: OFFLINE } : styles.ring]} />;
});

const styles = StyleSheet.create({
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2 },
  ring: { borderWidth: 2, borderColor: GREY },
  bot: {
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ff9800',
  },
  caption: { borderRadius: 4, paddingHorizontal: 4 },
  text: { color: Colors.onDark },
});
