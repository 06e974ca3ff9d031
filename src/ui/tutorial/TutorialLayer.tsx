import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { isEqual } from '../../core/utils/StateTradeUtils';
import type { TutorialRoundContext } from '../config/tutorial/TutorialRoundContext';
import { TutorialGestureView } from './TutorialGestureView';
import { TutorialIntroView } from './TutorialIntroView';
import { TutorialMentorView } from './TutorialMentorView';
import type { TutorialModel } from './TutorialModel';
import { TutorialWarningView } from './TutorialWarningView';

interface TutorialLayerProps {
  readonly model: TutorialModel;
  readonly table: Pick<
    TutorialRoundContext,
    'roundHelper' | 'headerDisplayModel' | 'cardScaleModel' | 'dialog' | 'tutorialHandler'
  >;
}

/** What the tutorial says, above the table and its dialogs. Touches go through to them. */
export const TutorialLayer = observer(function TutorialLayer({ model, table }: TutorialLayerProps) {
  const { isIntroConfirmed, speech, warning } = model;
  if (!isIntroConfirmed) return <TutorialIntroView onDone={model.confirmIntro} />;
  const { cardHeight } = table.cardScaleModel;
  const { currentBlock } = table.tutorialHandler;
  const isBidMissing = currentBlock.type === 'BID' && !isEqual(currentBlock.bid, table.dialog.selectedBid);
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer, { paddingTop: topOf(table) }]}>
      {speech?.hasGesture && isBidMissing && <TutorialGestureView cardHeight={cardHeight} />}
      {speech && <TutorialMentorView speech={speech} />}
      {warning !== undefined && <TutorialWarningView text={warning} onPress={model.removeWarning} />}
    </View>
  );
});

function topOf({ headerDisplayModel }: TutorialLayerProps['table']): number {
  return headerDisplayModel.headerTotalHeight + 8;
}

const styles = StyleSheet.create({
  layer: {
    zIndex: 1,
    alignItems: 'center',
    gap: 12,
    pointerEvents: 'box-none',
  },
});
