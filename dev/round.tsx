/** A complete deal against bots, with the bidding and all dialogs. */
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { createRoot } from 'react-dom/client';
import { StyleSheet, Text, View } from 'react-native';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { join } from '../src/modules/utils/join';
import { ToastContext } from '../src/ui/config/ToastContext';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { ScreenStackView } from '../src/ui/navigation/ScreenStackView';
import { Colors } from '../src/ui/theme/Colors';
import { Styles } from '../src/ui/theme/Styles';
import { RoundBench, type RoundOptions } from '../tests/support/RoundBench';
import { addressOptions } from './support/addressOptions';
import { type BarButton, ButtonBar, next } from './support/ButtonBar';
import { backButton, navigation, overlays } from './support/shellContexts';

const display = new DisplayModel();

const { language, large, controls } = addressOptions({
  language: 'ru',
  /** Shows texts in the larger of the app's two font sizes. */
  large: false,
  /** Shows a row of buttons above the table. */
  controls: true,
});
runInAction(() => {
  LanguageTranslations.locale = language === 'en' ? 'en' : 'ru';
  Styles.isBigger = large;
});
const toasts = new ToastContext(navigation);
const bench: RoundBench = new RoundBench(
  addressOptions<RoundOptions>({
    players: 3,
    seed: 1,
    script: 'bots',
    level: 'NORMAL',
    isWheel: true,
    confirmDelay: 'DELAY',
    isQuick: false,
    cardScale: 'DEFAULT',
  }),
  display,
  join(overlays, backButton, { showToast: toasts.simpleToast, hideToast: toasts.hide }),
);
Object.assign(globalThis, { bench });
const { context } = bench;

const toggleLanguage = () =>
  runInAction(() => {
    LanguageTranslations.locale = LanguageTranslations.locale === 'ru' ? 'en' : 'ru';
  });

const Controls = observer(() => {
  const { players, seed, script, level, isWheel, confirmDelay } = bench.options;
  const scripts = [
    'bots',
    'user declares',
    'user declares, open',
    'West declares',
    'West misere',
    'pass',
  ] as const;
  const buttons: BarButton[] = [
    [`deal ${seed}`, () => bench.start({ seed: seed + 1 })],
    [script, () => bench.start({ script: next(scripts, script) })],
    [`${players} players`, () => bench.start({ players: next([2, 3, 4], players) })],
    [level, () => bench.start({ level: next(['EASY', 'NORMAL', 'HARD', 'CHEATER'], level) })],
    [isWheel ? 'wheel' : 'table', () => bench.start({ isWheel: !isWheel })],
    [
      confirmDelay,
      () => bench.start({ confirmDelay: next(['TAP', 'IMMEDIATE', 'DELAY', 'LONG_DELAY'], confirmDelay) }),
    ],
    [LanguageTranslations.locale, toggleLanguage],
    ['hint', () => context.hintModel.show()],
    ['last trick', bench.showLastTurn],
    ['log', context.showRoundLog],
    ['take back', () => context.takeBackModel.takeBack()],
    ['misere log', () => context.dialog.showMisereLog(context.roundLogModel.misereLog)],
    ...context.offerProvider.offers.map(
      (choice): BarButton => [choice.title, () => context.userInput.makeOffer(choice)],
    ),
  ];
  return (
    <View style={styles.controls}>
      <ButtonBar buttons={buttons} />
    </View>
  );
});

const Stage = observer(() => (
  <Text testID="stage" style={[Styles.fonts.font_10, styles.stage]}>
    {bench.stage}
  </Text>
));

const Page = () => (
  <View style={styles.page}>
    {display.mainBackground}
    {context.view}
    {controls && <Controls />}
    <Stage />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  controls: { zIndex: 4, height: 44, backgroundColor: Colors.onDark },
  stage: { position: 'absolute', top: 46, left: 4, color: Colors.onDark, pointerEvents: 'none' },
});

navigation.registerComponent('GAME', <Page />);
createRoot(document.getElementById('root')!).render(<ScreenStackView stack={navigation.stack} />);
void navigation.setStartScreen('GAME');
void bench.start();
