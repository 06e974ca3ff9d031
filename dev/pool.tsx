/** The score sheet of a game between bots, as a screen of its own or in a drawer at the side of the table. */
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { createRoot } from 'react-dom/client';
import { StyleSheet, View } from 'react-native';
import { Convention } from '../src/core/model/Convention';
import { ConventionName } from '../src/core/model/ConventionName';
import { MT } from '../src/core/utils/MersenneTwister';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { setRandomSource } from '../src/platform/random';
import { HeaderGroup } from '../src/ui/components/HeaderGroup';
import type { GlyphName } from '../src/ui/components/IconConfig';
import { UIButton } from '../src/ui/components/UIButton';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { DrawerHandler } from '../src/ui/game/DrawerHandler';
import { DrawerModel } from '../src/ui/game/DrawerModel';
import { GameScreen } from '../src/ui/game/GameScreen';
import { PoolScoresView } from '../src/ui/pool/view/PoolScoresView';
import { PoolView } from '../src/ui/pool/view/PoolView';
import { Colors } from '../src/ui/theme/Colors';
import { Styles } from '../src/ui/theme/Styles';
import { BotGame } from '../tests/support/BotGame';
import { addressOptions } from './support/addressOptions';

const options = addressOptions({
  rules: 'Sochi',
  seed: 7,
  players: 3,
  pool: 10,
  /** Number of deals to play before the page is shown. By default, the whole game is played. */
  deals: Number.POSITIVE_INFINITY,
  language: 'ru',
  /** Shows texts in the larger of the app's two font sizes. */
  large: false,
  scores: true,
  loading: false,
  /** Shows the sheet in a drawer, next to a table. */
  drawer: false,
});
const rules = ConventionName.ALL.find((name) => name === options.rules)!;
setRandomSource(new MT(options.seed).randomFloat);
runInAction(() => {
  LanguageTranslations.locale = options.language === 'en' ? 'en' : 'ru';
  Styles.isBigger = options.large;
});

const display = new DisplayModel();
const game = new BotGame(
  new Convention({
    ...Convention.createDefault(rules),
    numPlayers: options.players,
    pool: options.pool,
  }),
  'EASY',
);
const { pool } = game;
const { numPlayers, pool: poolLength, name } = pool.convention;

const names = {
  en: { South: 'You', West: 'Anna', North: 'Maximilian', East: 'Boris' },
  ru: { South: 'Вы', West: 'Анна', North: 'Константин', East: 'Борис' },
};
const sheet = new DrawerHandler();

const button = (name: GlyphName, callback = () => {}) => ({
  icon: { name, family: 'IONICONS' } as const,
  callback,
});
const stats = {
  ...button('md-stats-chart-sharp'),
  get label() {
    return LanguageTranslations.HEADER_STATS_SINGLE;
  },
};

const Header = observer(() => (
  <HeaderGroup
    title={{ text: LanguageTranslations.HEADER_POOL, color: Colors.onDark }}
    backgroundStyle={{ backgroundColor: Colors.text }}
    left={pool.isGameComplete ? [button('md-log-out-sharp')] : []}
    right={pool.isGameComplete ? [stats] : [stats, button('md-close-sharp', sheet.close)]}
  />
));

const scores = {
  numPlayers,
  get nameBySide() {
    return names[LanguageTranslations.locale];
  },
  get lastScoresBySide() {
    return pool.lastScoresBySide;
  },
  get sumScoresBySide() {
    return pool.sumScoresBySide;
  },
};
const view = (
  <PoolView
    pool={{
      header: <Header />,
      poolScores: <PoolScoresView scores={scores} />,
      showScores: options.scores,
      numPlayers,
      poolLength,
      isLeningrad: name === 'Leningrad',
      get nameBySide() {
        return scores.nameBySide;
      },
      get resultListBySide() {
        return pool.resultListBySide;
      },
      get screenMin() {
        return display.screenMin;
      },
      isLoading: options.loading,
      get isGameComplete() {
        return pool.isGameComplete ?? false;
      },
      quitGame: () => console.info('The table is left'),
    }}
  />
);

const drawers = new DrawerModel({
  currentScreen: 'GAME',
  leftSignal: new DrawerHandler().signal,
  rightSignal: sheet.signal,
  onBackButton: () => {},
});

const Table = () => (
  <GameScreen
    display={display}
    drawers={drawers}
    mainBackground={display.mainBackground}
    roundView={
      <View style={styles.table}>
        <UIButton title="Score sheet" style="DARK" onPress={sheet.toggle} />
        <UIButton title="Next deal" style="DARK" onPress={() => void game.playDeal()} />
      </View>
    }
    sideMenuView={null}
    poolView={view}
  />
);

const styles = StyleSheet.create({
  table: { flex: 1, justifyContent: 'center', gap: 12, padding: 24 },
});

while (!pool.isGameComplete && pool.resultsByRound.size < options.deals) await game.playDeal();
createRoot(document.getElementById('root')!).render(options.drawer ? <Table /> : view);
