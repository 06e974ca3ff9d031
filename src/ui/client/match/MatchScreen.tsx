import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ComponentRef, type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pose } from '../../../platform/animation';
import { MainBackground } from '../../display/MainBackground';

/** What is visible: nothing yet, the players before the game, the game itself, or a transition. */
type DisplayMode = 'NONE' | 'USERS' | 'TRANSITION' | 'GAME';

interface MatchScreenProps {
  /** The state of the table. It is observable, because it changes while the screen is shown. */
  readonly match: {
    /** Whether the game has started. */
    readonly isStarted: boolean;
    /** Whether there is a deal to show. */
    readonly isRoundLoaded: boolean;
  };
  readonly startGameView: ReactNode;
  readonly gameView: ReactNode;
  readonly chatView: ReactNode;
  readonly connectionStateView: ReactNode;
}

/** How long the waiting players or the game take to fade in, in ms. */
const FADE_TIME = 600;
/** How long the players stay invisible while the screen opens, in ms. */
const START_DELAY = 200;

/** The screen of an online table. It shows who is there until the game starts, and then the game. */
export const MatchScreen = observer(function MatchScreen(props: MatchScreenProps) {
  const { match, startGameView, gameView, chatView, connectionStateView } = props;
  const [displayMode, setDisplayMode] = useState<DisplayMode>(match.isStarted ? 'GAME' : 'NONE');
  const start = useRef<ComponentRef<typeof View>>(null);
  const game = useRef<ComponentRef<typeof View>>(null);

  useEffect(() => {
    if (displayMode !== 'NONE') return;
    const timers: ReturnType<typeof setTimeout>[] = [];
    const turnTo = (mode: DisplayMode, delay: number) => {
      timers.forEach(clearTimeout);
      setDisplayMode('TRANSITION');
      const isGame = mode === 'GAME';
      timers.push(
        setTimeout(() => {
          pose(start.current, { scale: isGame ? 2 : 1, opacity: isGame ? 0 : 1 }, FADE_TIME);
          pose(game.current, { opacity: isGame ? 1 : 0 }, FADE_TIME);
        }, delay),
        setTimeout(() => setDisplayMode(mode), delay + FADE_TIME),
      );
    };
    turnTo('USERS', START_DELAY);
    const stop = when(
      () => match.isStarted && match.isRoundLoaded,
      () => turnTo('GAME', 0),
    );
    return () => {
      stop();
      timers.forEach(clearTimeout);
    };
  }, []);

  // During a transition, the start view and the game view are both drawn. The effects below hide the one that
  // is about to fade in.
  const isStartShown = displayMode === 'USERS' || displayMode === 'TRANSITION';
  const isGameShown = displayMode === 'GAME' || displayMode === 'TRANSITION';
  const wasStartShown = useRef(false);
  useLayoutEffect(() => {
    if (isStartShown && !wasStartShown.current) pose(start.current, { scale: 2, opacity: 0 });
    wasStartShown.current = isStartShown;
  }, [isStartShown]);
  useLayoutEffect(() => {
    if (isGameShown) pose(game.current, { opacity: displayMode === 'GAME' ? 1 : 0 });
  }, [isGameShown]);

  return (
    <View style={styles.screen}>
      <MainBackground source="backBlue" />
      {isStartShown && (
        <View ref={start} style={styles.layer}>
          {startGameView}
        </View>
      )}
      {isGameShown && (
        <View ref={game} style={styles.layer}>
          {gameView}
        </View>
      )}
      {match.isStarted && chatView}
      <View style={[styles.layer, styles.banner]}>{connectionStateView}</View>
    </View>
  );
});

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'clip' as 'hidden' },
  layer: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  banner: { justifyContent: 'flex-end', pointerEvents: 'none' },
});
