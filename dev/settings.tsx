/** The settings and the menu of a game, without the game itself. Changed settings are stored. */
import { action, observable } from 'mobx';
import { createRoot } from 'react-dom/client';
import { StyleSheet, View } from 'react-native';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { StorageProxy } from '../src/modules/persistence/StorageProxy';
import { TabHolder } from '../src/modules/persistence/TabHolder';
import { join, vary } from '../src/modules/utils/join';
import { storage as store } from '../src/platform/storage';
import { UIButton } from '../src/ui/components/UIButton';
import { SettingsContext } from '../src/ui/config/SettingsContext';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { DrawerHandler } from '../src/ui/game/DrawerHandler';
import { DrawerModel } from '../src/ui/game/DrawerModel';
import { GameScreen } from '../src/ui/game/GameScreen';
import { ScreenStackView } from '../src/ui/navigation/ScreenStackView';
import { SideMenuModel } from '../src/ui/sidemenu/SideMenuModel';
import { SideMenuView } from '../src/ui/sidemenu/SideMenuView';
import { backButton, navigation, overlays } from './support/shellContexts';

const display = new DisplayModel();

const game = observable({ isInProgress: false });
const setGame = action((isInProgress: boolean) => {
  game.isInProgress = isInProgress;
});

const context = new SettingsContext(
  vary(navigation, {
    storage: new StorageProxy({ store, holder: new TabHolder() }),
    alert: overlays.alert,
    showOverlay: overlays.overlay,
    dismissOverlay: overlays.dismiss,
    get isGameInProgress() {
      return game.isInProgress;
    },
    navigateToAbout: () => void navigation.navigateTo('ABOUT'),
    isStoredGameKnown: true,
    quitGame: async () => setGame(false),
  }),
);
const { openSettings } = context;

const drawer = new DrawerHandler();
const drawers = new DrawerModel(join({ leftSignal: drawer.signal }, navigation, backButton));
const tell = (title: string) => () => overlays.alert({ title, okButton: { label: 'OK' } });
const menu = new SideMenuModel({
  lastTurn: undefined,
  offerList: [
    {
      get title() {
        return LanguageTranslations.OFFER_ME_TAKE_ALL;
      },
      target: 0,
    },
    { title: '', target: 0, contracts: [1, 2] },
  ],
  isReplay: true,
  canTakeBack: true,
  closeMenu: drawer.close,
  navHome: () => void navigation.popScreen('HOME'),
  navSettings: openSettings,
  showRoundLog: tell('Log'),
  showTurnInfo: tell('Last trick'),
  takeBack: tell('Taken back'),
  showReport: tell('Report'),
  stopReplay: tell('Replay stopped'),
  makeOffer: tell('Offer'),
});

const play = () => {
  setGame(true);
  void navigation.navigateTo('GAME');
};
const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', padding: 24, gap: 12, backgroundColor: 'rgb(31,48,62)' },
});

navigation.registerComponent(
  'HOME',
  <View style={styles.page}>
    <UIButton title="Settings" style="LIGHT" onPress={() => openSettings()} />
    <UIButton
      title="Interface"
      style="LIGHT"
      onPress={() => openSettings({ isOnlyUI: true, showChangelogOverlay: tell('Changes') })}
    />
    <UIButton title="Play" style="LIGHT" onPress={play} />
  </View>,
);
navigation.registerComponent(
  'GAME',
  <GameScreen
    display={display}
    drawers={drawers}
    roundView={
      <View style={styles.page}>
        <UIButton title="Menu" style="LIGHT" onPress={drawer.toggle} />
      </View>
    }
    sideMenuView={<SideMenuView model={menu} />}
  />,
);
navigation.registerComponent(
  'ABOUT',
  <View style={styles.page}>
    <UIButton title="Back" style="LIGHT" onPress={() => void navigation.popScreen()} />
  </View>,
);

Object.assign(window, { context, navigation });
createRoot(document.getElementById('root')!).render(<ScreenStackView stack={navigation.stack} />);
await navigation.setStartScreen('HOME');
