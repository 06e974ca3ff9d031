import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { isEqual } from '../../core/utils/StateTradeUtils';
import type { TradePanelModel } from '../dialog/TradePanelModel';
import { DisplayModel } from '../display/DisplayModel';
import type { RootDisplayModel } from '../round/display/RootDisplayModel';
import { areWordsLow, placeOfWords, type TableBelow } from './placeOfWords';
import { TutorialGestureView } from './TutorialGestureView';
import { TutorialIntroView } from './TutorialIntroView';
import { TutorialMentorView } from './TutorialMentorView';
import type { TutorialModel } from './TutorialModel';
import type { TutorialRoundHandler } from './TutorialRoundHandler';
import { TutorialWarningView } from './TutorialWarningView';

interface TutorialLayerProps {
  readonly model: TutorialModel;
  readonly table: TableBelow & {
    readonly rootDisplay: Pick<RootDisplayModel, 'lift'>;
    readonly dialog: Pick<TradePanelModel, 'selectedBid'>;
    readonly tutorialHandler: Pick<TutorialRoundHandler, 'currentBlock'>;
  };
}

/**
 * What the tutorial shows above the table. First the introduction covers the table. Then the mentor's words
 * and warnings appear, and the user can touch the table beside them.
 */
export const TutorialLayer = observer(function TutorialLayer({ model, table }: TutorialLayerProps) {
  const { starts, isIntroConfirmed, speech, warning, numWarnings } = model;
  const { cardWidth, cardHeight } = table.cardScaleModel;
  if (!isIntroConfirmed) {
    const { headerTotalHeight } = table.headerDisplayModel;
    return (
      <TutorialIntroView
        key={starts}
        table={{ cardWidth, cardHeight, headerTotalHeight }}
        onDone={model.confirmIntro}
      />
    );
  }
  const { currentBlock } = table.tutorialHandler;
  const isBidMissing = currentBlock.type === 'BID' && !isEqual(currentBlock.bid, table.dialog.selectedBid);
  // A warning replaces the mentor's words if there is no room for both: on a phone in landscape, or if the
  // words lie on the user's cards.
  const isWarningAlone = warning !== undefined && (DisplayModel.isHeaderHidden || areWordsLow(table));
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]}>
      {speech?.hasGesture && isBidMissing && (
        <TutorialGestureView bottom={cardHeight + table.rootDisplay.lift} />
      )}
      <View style={[styles.words, placeOfWords(table, speech?.isHigh)]}>
        {speech && !isWarningAlone && <TutorialMentorView speech={speech} />}
        {warning !== undefined && (
          <TutorialWarningView key={numWarnings} text={warning} onPress={model.removeWarning} />
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  layer: { zIndex: 1, alignItems: 'center', pointerEvents: 'box-none' },
  words: { position: 'absolute', gap: 12, pointerEvents: 'box-none' },
});
