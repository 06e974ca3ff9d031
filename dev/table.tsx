/** The card table alone, without bidding and dialogs. */
import { observer } from 'mobx-react-lite';
import { Profiler } from 'react';
import { createRoot } from 'react-dom/client';
import { StyleSheet, Text, View } from 'react-native';
import { UIButton } from '../src/ui/components/UIButton';
import { RootView } from '../src/ui/round/display/RootView';
import { Colors } from '../src/ui/theme/Colors';
import { Styles } from '../src/ui/theme/Styles';
import { TableBench, type TableOptions } from '../tests/support/TableBench';
import { addressOptions } from './support/addressOptions';
import { type BarButton, ButtonBar, next } from './support/ButtonBar';

const bench = new TableBench(
  addressOptions<TableOptions>({
    players: 3,
    deal: 0,
    script: 'South',
    isManual: true,
    isQuick: false,
    isReplay: false,
    pace: 400,
    scale: 'DEFAULT',
    sorting: 'ASCENDING',
    order: 'ORDER_0213',
    deck: 'DECK_DEFAULT',
  }),
);
/** Used by tests and in the browser's console. `renders` counts how often the table has been rendered. */
const watch = { bench, renders: 0 };
Object.assign(globalThis, { watch });

const Controls = observer(() => {
  const { players, deal, script, isManual, isQuick, isReplay, scale, sorting } = bench.options;
  const scales = ['SMALL', 'DEFAULT', 'MEDIUM', 'LARGE'] as const;
  const buttons: BarButton[] = [
    [`deal ${deal}`, () => bench.start({ deal: deal + 1 })],
    [`${players} players`, () => bench.start({ players: next([2, 3, 4], players) })],
    [script, () => bench.start({ script: next(['South', 'West', 'West open', 'pass'], script) })],
    [isManual ? 'by hand' : 'by itself', () => bench.start({ isManual: !isManual })],
    [isQuick ? 'quick' : 'slow', () => bench.set({ isQuick: !isQuick })],
    [isReplay ? 'replay' : 'first time', () => bench.start({ isReplay: !isReplay })],
    [scale, () => bench.set({ scale: next(scales, scale) })],
    [sorting, () => bench.set({ sorting: next(['ASCENDING', 'DESCENDING', 'NONE'], sorting) })],
    ['take back', bench.takeBack],
  ];
  return (
    <View style={styles.controls}>
      <ButtonBar buttons={buttons} />
    </View>
  );
});

const DropButtons = observer(() => (
  <View style={styles.drop}>
    {bench.isDropAsked && (
      <>
        <UIButton style="LIGHT" title="take back cards" onPress={bench.dropModel.clearDropCards} />
        <UIButton style="ORANGE" title="lay away" onPress={bench.confirmDrop} />
      </>
    )}
  </View>
));

const Stage = observer(() => (
  <Text testID="stage" style={[Styles.fonts.font_10, styles.stage]}>
    {`${bench.stage} ${bench.failure}`}
  </Text>
));

const Page = () => (
  <View style={styles.page}>
    {bench.displayModel.mainBackground}
    <Profiler id="table" onRender={() => watch.renders++}>
      <RootView root={bench.root} display={bench.display} />
    </Profiler>
    <DropButtons />
    <Controls />
    <Stage />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  controls: { position: 'absolute', top: 0, left: 0, right: 0, height: 40, backgroundColor: Colors.onDark },
  drop: {
    position: 'absolute',
    bottom: 180,
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 12,
  },
  stage: { position: 'absolute', top: 42, left: 4, color: Colors.onDark, pointerEvents: 'none' },
});

createRoot(document.getElementById('root')!).render(<Page />);
void bench.start();
