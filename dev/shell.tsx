/** The frame of the app without the game: screens, windows, alerts, toasts and drawers. */
import { action, observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { createRoot } from 'react-dom/client';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { delay } from '../src/core/utils/PromiseUtils';
import { Signal } from '../src/core/utils/Signal';
import { join } from '../src/modules/utils/join';
import { Draggable } from '../src/ui/components/Draggable';
import { HeaderGroup } from '../src/ui/components/HeaderGroup';
import { UIButton } from '../src/ui/components/UIButton';
import { ToastContext } from '../src/ui/config/ToastContext';
import { ConfirmOverlayView } from '../src/ui/dialog/views/ConfirmOverlayView';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { DrawerHandler } from '../src/ui/game/DrawerHandler';
import { DrawerModel } from '../src/ui/game/DrawerModel';
import { GameScreen } from '../src/ui/game/GameScreen';
import { HomePrimaryButton } from '../src/ui/home/HomePrimaryButton';
import { HomeScreen } from '../src/ui/home/HomeScreen';
import { NullTab } from '../src/ui/home/NullTab';
import { StartupTab } from '../src/ui/home/StartupTab';
import { TabContentModel } from '../src/ui/home/TabContentModel';
import { ScreenStackView } from '../src/ui/navigation/ScreenStackView';
import * as ThrobberUtils from '../src/ui/utils/ThrobberUtils';
import { backButton, navigation, overlays } from './support/shellContexts';

const display = new DisplayModel();
const toasts = new ToastContext(navigation);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'white' },
  menu: { padding: 24, gap: 12 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  header: { backgroundColor: 'rgb(31,48,62)' },
  card: { position: 'absolute', top: 0, left: 0, width: 20, height: 40, backgroundColor: 'white' },
});

const LONG_TEXT = 'Whoever plays the hand must take as many tricks as the contract names. '.repeat(12);

const answered: string[] = [];
const answer = (text: string) => () => {
  answered.push(text);
  toasts.simpleToast(text);
};

const actions: Record<string, () => void> = {
  Alert: () =>
    overlays.alert({
      title: 'Start a new game?',
      text: 'The game that you have not finished will be lost.',
      cancelButton: { label: 'Cancel', callback: answer('Cancelled') },
      okButton: { label: 'Start', callback: answer('Started') },
    }),
  'Two alerts': () => {
    overlays.alert({ title: 'First', okButton: { label: 'OK', callback: answer('First') } });
    overlays.alert({ title: 'Second', okButton: { label: 'OK', callback: answer('Second') } });
  },
  Window: () => {
    const signal = new Signal<number>();
    const section = observable.box('');
    const setSection = action((name: string) => section.set(name));
    overlays.overlay({
      id: 'OVERLAY_KNOWLEDGE',
      get title() {
        return section.get() || 'Rules';
      },
      get onBack() {
        return section.get() ? () => setSection('') : undefined;
      },
      content: (
        <View style={styles.menu}>
          <UIButton title="Bidding" style="LIGHT" onPress={() => setSection('Bidding')} />
          <UIButton title="Go to the end" style="LIGHT" onPress={() => signal.emit(2000)} />
          <Text>{LONG_TEXT.repeat(8)}</Text>
        </View>
      ),
      onClose: answer('Window closed'),
      onScroll: { signal, useReturn: true },
    });
  },
  Toast: () => toasts.simpleToast('The game is saved'),
  Busy: () => void ThrobberUtils.wrapThrobber(delay(1500)),
};

const Menu = ({ children }: { children?: ReactNode }) => (
  <ScrollView contentContainerStyle={styles.menu}>
    {children}
    {Object.entries(actions).map(([title, onPress]) => (
      <UIButton key={title} title={title} style="LIGHT" onPress={onPress} />
    ))}
  </ScrollView>
);

const Page = ({ title, children }: { title: string; children?: ReactNode }) => (
  <View style={styles.page}>
    <HeaderGroup
      title={{ text: title, color: 'white' }}
      backgroundStyle={styles.header}
      left={[
        {
          icon: { name: 'md-chevron-back', family: 'IONICONS' },
          callback: () => void navigation.popScreen(),
        },
      ]}
    />
    <Menu>{children}</Menu>
  </View>
);

const singleTab = (
  <View style={styles.tab}>
    <HomePrimaryButton
      title="Play"
      icon="cards-playing-outline"
      isPrimary
      onPress={() => void navigation.navigateTo('GAME')}
    />
    <HomePrimaryButton
      title="Settings"
      icon="md-settings-sharp"
      onPress={() => void navigation.navigateTo('SETTINGS')}
    />
    <HomePrimaryButton title="Start tab" icon="md-book" onPress={() => navigation.setTab('STARTUP')} />
  </View>
);

const tabs = new TabContentModel(
  join(
    {
      isJustReturned: false,
      tabs: {
        STARTUP: (
          <StartupTab
            onStartTutorial={answer('Tutorial')}
            settings={{ language: 'ENGLISH', toggleLanguage: answer('Language') }}
          />
        ),
        SINGLE: singleTab,
        MULTIPLAYER: <Menu />,
      },
      nullTab: <NullTab onPress={() => navigation.setTab('SINGLE')} />,
      online: { isLobbyAccessible: true, tryAuth: () => delay(300), enterLobby: () => delay(300) },
      storageLastActivityApi: { set: async () => {} },
    },
    navigation,
  ),
);

const menu = new DrawerHandler();
const sheet = new DrawerHandler();
const drawers = new DrawerModel(
  join({ leftSignal: menu.signal, rightSignal: sheet.signal }, navigation, backButton),
);

/** Whether the table waits for the user to tap anywhere, as after a trick. */
const isWaiting = observable.box(false);
const setWaiting = action((value: boolean) => isWaiting.set(value));

const Table = observer(() => (
  <GameScreen
    display={display}
    drawers={drawers}
    mainBackground={display.mainBackground}
    roundView={
      <>
        <Menu>
          <UIButton title="Menu" style="DARK" onPress={menu.toggle} />
          <UIButton title="Score sheet" style="DARK" onPress={sheet.toggle} />
          <UIButton title="Trick" style="DARK" onPress={() => setWaiting(true)} />
          <Draggable label="Card" startPoint={{ x: 0, y: 250 }} style={styles.card} />
        </Menu>
        {isWaiting.get() && (
          <View style={StyleSheet.absoluteFill}>
            <ConfirmOverlayView table={{ headerTotalHeight: 0 }} onPress={() => setWaiting(false)} />
          </View>
        )}
      </>
    }
    sideMenuView={
      <View style={styles.menu}>
        <UIButton title="Close menu" style="LIGHT" onPress={menu.close} />
      </View>
    }
    poolView={
      <View style={styles.page}>
        <View style={styles.menu}>
          <UIButton title="Close sheet" style="LIGHT" onPress={sheet.close} />
        </View>
      </View>
    }
  />
));

navigation.registerComponent('HOME', <HomeScreen display={display} model={tabs} />);
navigation.registerComponent('GAME', <Table />);
navigation.registerComponent(
  'SETTINGS',
  <Page title="Settings">
    <UIButton title="Deeper" style="DARK" onPress={() => void navigation.navigateTo('SETTINGS_DEEP')} />
  </Page>,
);
navigation.registerComponent(
  'SETTINGS_DEEP',
  <Page title="Deeper">
    <UIButton title="Home" style="DARK" onPress={() => void navigation.popScreen('HOME')} />
  </Page>,
);

Object.assign(window, { shell: { navigation, overlays, toasts, ThrobberUtils, answered } });
createRoot(document.getElementById('root')!).render(<ScreenStackView stack={navigation.stack} />);
await navigation.setStartScreen('HOME');
navigation.setTab('SINGLE');
