import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { QuestActiveData } from '../../../common/data/QuestData';
import { RoundRecord } from '../../../common/data/RoundRecord';
import type { Card } from '../../../core/model/Card';
import { Convention } from '../../../core/model/Convention';
import type { RoundState } from '../../../core/model/RoundState';
import * as StatePlayerUtils from '../../../core/utils/StatePlayerUtils';
import * as StateUtils from '../../../core/utils/StateUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { CardDeck } from '../../../modules/settings/CardDeck';
import { Glyph } from '../../components/Glyph';
import { InfoButton } from '../../components/InfoButton';
import { UIButton } from '../../components/UIButton';
import { DeviceType } from '../../display/DeviceType';
import { DisplayModel } from '../../display/DisplayModel';
import { CardContentView } from '../../round/display/CardContentView';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import * as StarsTools from '../StarsTools';
import { GoalLabel } from './GoalLabel';
import { QuestAttemptsView } from './QuestAttemptsView';
import { StarRow } from './StarRow';

interface QuestDetailsViewProps {
  readonly quest: QuestActiveData;
  readonly settings: { readonly cardDeck: CardDeck };
  /** Asks whether to play as the defenders or as the misère player, then starts the replay. */
  readonly replayQuest: () => void;
  readonly showSolution: () => void;
  readonly onInfo: () => void;
}

const CARD = { cardWidth: 65, cardHeight: 95 };
const COLUMN_HEIGHT = 420;
const WIDEST_ROW = 390;

/** A finished quest: all hands, the user's result, and buttons to play it again or see the solution. */
export const QuestDetailsView = observer(function QuestDetailsView(props: QuestDetailsViewProps) {
  const { quest, settings, replayQuest, showSolution, onInfo } = props;
  const { task, attempts } = quest;
  const round = useMemo(() => readRound(task.round), [task.round]);
  const texts = LanguageTranslations;
  const isWide = DisplayModel.isLandscape || DisplayModel.deviceType >= DeviceType.TABLET;
  const hand = (seat: number) => (round ? StatePlayerUtils.getHandCards(round, seat) : []);
  const deck = { cardDeck: settings.cardDeck };
  const label = [styles.label, Styles.fonts.font_14];
  return (
    <View style={styles.container}>
      <View style={[styles.deal, { paddingHorizontal: isWide ? 48 : 16 }]}>
        <View style={styles.top}>
          <HandColumn cards={hand(1)} {...deck} />
          <View style={styles.middle}>
            <View style={styles.stars}>
              <StarRow stars={StarsTools.stars(attempts, task.goal)} size={32} />
              <InfoButton subject={texts.HEADER_DAILY_QUEST_RATING} onInfo={onInfo} style={styles.info} />
            </View>
            <Text style={label}>{texts.DQ_INFO_LABEL_GOAL_LABEL}</Text>
            <GoalLabel goal={task.goal} />
            <Text style={label}>{texts.DQ_INFO_LABEL_ATTEMPTS_LABEL}</Text>
            <QuestAttemptsView attempts={attempts} goal={task.goal} />
            {round && <Contract isAtRight={round.player === 2} />}
            {round && (
              <View style={styles.buttons}>
                <View style={styles.button}>
                  <UIButton title={texts.BUTTON_SHOW_SOLUTION} style="ORANGE" onPress={showSolution} />
                </View>
                <View style={styles.button}>
                  <UIButton title={texts.BUTTON_REPLAY_TASK} style="ORANGE" onPress={replayQuest} />
                </View>
              </View>
            )}
          </View>
          <HandColumn cards={hand(2)} {...deck} />
        </View>
        <HandRow cards={hand(0)} {...deck} />
      </View>
    </View>
  );
});

/** Reads the deal of a quest, or returns `undefined` if the record is broken. */
function readRound(text: string): RoundState | undefined {
  try {
    return StateUtils.deserialize(RoundRecord.parse(text), Convention.createDefault('Sochi'));
  } catch (error) {
    console.warn('WARN: the deal of a quest cannot be read', error);
    return undefined;
  }
}

interface HandProps {
  readonly cards: readonly Card[];
  readonly cardDeck: CardDeck;
}

/**
 * The cards of a hand in a column. If there are many, they overlap, and only their upper edges are visible.
 */
function HandColumn({ cards, cardDeck }: HandProps) {
  const step = Math.min(CARD.cardHeight, (COLUMN_HEIGHT - CARD.cardHeight) / Math.max(1, cards.length - 1));
  return (
    <View style={styles.column}>
      {cards.map((card, i) => (
        <View key={card} style={[styles.card, { top: i * step }]}>
          <CardContentView card={card} cardDeck={cardDeck} {...CARD} />
        </View>
      ))}
    </View>
  );
}

function HandRow({ cards, cardDeck }: HandProps) {
  return (
    <View style={styles.row}>
      {cards.map((card, i) => (
        <View key={card} style={i === cards.length - 1 ? styles.last : styles.slot}>
          <CardContentView card={card} cardDeck={cardDeck} {...CARD} />
        </View>
      ))}
    </View>
  );
}

/** A label with an arrow that points to the hand of the misère player. */
const Contract = observer(function Contract({ isAtRight }: { isAtRight: boolean }) {
  const arrow = isAtRight ? 'md-chevron-forward' : 'md-chevron-back';
  return (
    <View style={[styles.contract, isAtRight ? styles.atRight : styles.atLeft]}>
      <Text style={[styles.contractText, Styles.fonts.font_14]}>{LanguageTranslations.CONTRACT_MISERE}</Text>
      <Glyph name={arrow} size={16} color={Colors.text} />
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flexGrow: 1, justifyContent: 'center', alignItems: 'center', gap: 12, paddingVertical: 12 },
  deal: { width: '100%', maxWidth: 720, gap: 24 },
  top: { flexDirection: 'row', justifyContent: 'space-between' },
  column: { width: CARD.cardWidth, height: COLUMN_HEIGHT },
  card: { position: 'absolute', left: 0 },
  middle: { flex: 1, alignItems: 'center', gap: 8, paddingHorizontal: 8 },
  stars: { flexDirection: 'row', alignItems: 'flex-start', marginBottom: 8 },
  info: { marginLeft: 4 },
  label: { color: Colors.secondary },
  contract: {
    alignItems: 'center',
    gap: 4,
    marginTop: 8,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Colors.text,
    backgroundColor: 'white',
  },
  contractText: { color: Colors.text },
  atLeft: { alignSelf: 'flex-start', flexDirection: 'row-reverse' },
  atRight: { alignSelf: 'flex-end', flexDirection: 'row' },
  row: {
    flexDirection: 'row',
    alignSelf: 'center',
    width: '100%',
    maxWidth: WIDEST_ROW,
    height: CARD.cardHeight,
  },
  slot: { flex: 1, minWidth: 0 },
  last: { width: CARD.cardWidth },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, marginTop: 8 },
  button: { width: 160 },
});
