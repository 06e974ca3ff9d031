import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import * as TimeFormatUtils from '../../../core/utils/TimeFormatUtils';
import { LanguageTranslations, type TextKey } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { Glyph } from '../../components/Glyph';
import { PressTarget } from '../../components/PressTarget';
import { UIButton } from '../../components/UIButton';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { QuestAttemptsView } from '../components/QuestAttemptsView';
import type { DailyQuestModel } from '../DailyQuestModel';
import type { DailyQuestStatus } from '../DailyQuestStatus';

interface QuestOfToday {
  readonly model: Pick<DailyQuestModel, 'dailyQuestStatus' | 'currentAttempts'>;
  /** Whether the device is online. */
  readonly canLoadRequests: boolean;
  readonly showDailyQuest: () => void;
  readonly stopDailyQuest: () => void;
}

interface Notice {
  readonly top?: TextKey;
  readonly button?:
    | 'BUTTON_START'
    | 'BUTTON_DAILY_QUEST_CAPTION_CONTINUE'
    | 'BUTTON_DAILY_QUEST_CAPTION_CONFIRM';
  readonly bottom?: TextKey;
}

/** The status of today's quest, with the button for the next step. */
export const QuestListHeaderView = observer(function QuestListHeaderView({ today }: { today: QuestOfToday }) {
  const { model, canLoadRequests, showDailyQuest, stopDailyQuest } = today;
  const { dailyQuestStatus: status, currentAttempts } = model;
  const notice = findNotice(status, canLoadRequests);
  const isOpen = status.type === 'HaveCurrent';
  const texts = LanguageTranslations;
  return (
    <View style={styles.container}>
      {!canLoadRequests && <Glyph name="cloud-offline-outline" size={32} color={Colors.muted} />}
      {notice?.top && <Text style={[styles.top, Styles.fonts.font_18]}>{texts[notice.top]}</Text>}
      {isOpen && <QuestAttemptsView attempts={currentAttempts} />}
      {notice?.button && (
        <View style={styles.button}>
          <UIButton
            title={TextUtils.interpolate(texts[notice.button], { time: '' })}
            style="ORANGE"
            onPress={showDailyQuest}
          />
        </View>
      )}
      {notice?.bottom && <Text style={[styles.bottom, Styles.fonts.font_14]}>{texts[notice.bottom]}</Text>}
      {'time' in status && (
        <Text style={[styles.time, Styles.fonts.font_20]}>{TimeFormatUtils.HMS(status.time)}</Text>
      )}
      {isOpen && currentAttempts.some((tricks) => tricks > 0) && (
        <PressTarget onPress={stopDailyQuest} hitSlop={Styles.hitSlop} style={styles.link}>
          <Text style={[styles.linkText, Styles.fonts.font_14]}>{texts.BUTTON_DAILY_QUEST_FINALIZE}</Text>
        </PressTarget>
      )}
    </View>
  );
});

function findNotice(status: DailyQuestStatus, isOnline: boolean): Notice | undefined {
  switch (status.type) {
    case 'HaveCurrent':
    case 'RequiresConfirm':
      return { top: 'DQ_LIST_HAVECURRENT_ATTEMPTS_LEFT_TOP', button: 'BUTTON_DAILY_QUEST_CAPTION_CONTINUE' };
    case 'TimeUp':
      return isOnline
        ? { button: 'BUTTON_DAILY_QUEST_CAPTION_CONFIRM' }
        : { top: 'DQ_LIST_NO_CONNECTION_TOP', bottom: 'DQ_LIST_NO_CONNECTION_RESULT' };
    case 'FetchNotAvailable':
      return { top: 'DQ_LIST_FETCHNOTAVAILABLE_TOP', bottom: 'DQ_LIST_FETCHNOTAVAILABLE_BOTTOM' };
    case 'NextNotAvailable':
      return { top: 'DQ_LIST_NEXTNOTAVAILABLE_TOP', bottom: 'DQ_LIST_NEXTNOTAVAILABLE_BOTTOM' };
    case 'NextAvailable':
      return isOnline
        ? { top: 'DQ_LIST_NEXTAVAILABLE_TOP', button: 'BUTTON_START' }
        : { top: 'DQ_LIST_NO_CONNECTION_TOP', bottom: 'DQ_LIST_NO_CONNECTION_BOTTOM' };
    default:
      return undefined;
  }
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', gap: 12, padding: 16 },
  top: { color: Colors.text, textAlign: 'center' },
  bottom: { color: Colors.secondary, textAlign: 'center' },
  button: { minWidth: 220 },
  time: {
    paddingHorizontal: 16,
    paddingVertical: 4,
    borderRadius: 16,
    overflow: 'hidden',
    color: Colors.text,
    backgroundColor: '#E3E6EA',
    fontVariant: ['tabular-nums'],
  },
  link: { padding: 4 },
  linkText: { color: Colors.accent, textDecorationLine: 'underline' },
});
