import { observer } from 'mobx-react-lite';
import {
  type ComponentRef,
  type ReactNode,
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { clamp } from '../../core/utils/NumberUtils';
import { fade, shift } from '../../platform/animation';
import { setReachable } from '../../platform/reach';
import type { DragMotion } from '../components/DragMotion';
import { DisplayModel } from '../display/DisplayModel';
import { Drawer } from './Drawer';
import type { DrawerModel } from './DrawerModel';

const SHADE_OPACITY = 0.6;
/** How far the open score sheet pushes the table to the left, in points. */
const TABLE_SHIFT = 200;
const TICKER_WIDTH = 20;
const MAX_MENU_WIDTH = 400;
const MIN_SHEET_TIME = 200;

interface GameScreenProps {
  readonly display: Pick<DisplayModel, 'screenWidth' | 'screenHeight' | 'screenMin'>;
  readonly drawers: DrawerModel;
  readonly roundView: ReactNode;
  readonly sideMenuView: ReactNode;
  /** The score sheet. Without one there is no drawer on the right. */
  readonly poolView?: ReactNode;
  readonly mainBackground?: ReactNode;
  readonly isGameInProgress?: boolean;
}

/** The table with the menu in a drawer on the left and the score sheet in one on the right. */
export const GameScreen = observer(function GameScreen(props: GameScreenProps) {
  const {
    display,
    drawers,
    roundView,
    sideMenuView,
    poolView,
    mainBackground,
    isGameInProgress = true,
  } = props;
  const { screenWidth, screenHeight, screenMin } = display;
  const { safeAreaLeft, safeAreaRight } = DisplayModel;
  const menuWidth = Math.min(0.8 * screenMin, MAX_MENU_WIDTH);
  const poolWidth = Math.min(screenHeight + safeAreaLeft + safeAreaRight, screenWidth);

  const leftMenu = useRef<DragMotion>(null);
  const rightMenu = useRef<DragMotion>(null);
  const table = useRef<ComponentRef<typeof View>>(null);
  const shade = useRef<ComponentRef<typeof View>>(null);
  const ticker = useRef<ComponentRef<typeof View>>(null);
  const [isLeftMenuOpen, setLeftMenuOpen] = useState(false);
  const [isRightMenuOpen, setRightMenuOpen] = useState(false);
  const isAnyOpen = isLeftMenuOpen || isRightMenuOpen;

  /** How much of each drawer is visible, in points. */
  const outside = useCallback(() => {
    const left = leftMenu.current ? leftMenu.current.pan.value.x + screenWidth : 0;
    const right = rightMenu.current ? screenWidth - rightMenu.current.pan.value.x : 0;
    return { left: clamp(left, 0, menuWidth), right: clamp(right, 0, poolWidth) };
  }, [screenWidth, menuWidth, poolWidth]);

  const draw = useCallback(() => {
    const { left, right } = outside();
    fade(shade.current, SHADE_OPACITY * Math.max(left / menuWidth, right / poolWidth));
    shift(table.current, (-TABLE_SHIFT * right) / poolWidth, 0);
    shift(ticker.current, -clamp(poolWidth - right, 0, TICKER_WIDTH), 0);
  }, [outside, menuWidth, poolWidth]);

  const closeDrawers = useCallback(() => {
    leftMenu.current?.snapToStart();
    rightMenu.current?.snapToStart();
  }, []);

  // When the window's size changes, open drawers close. Closed ones go to their new place without animation.
  useLayoutEffect(() => {
    leftMenu.current?.snapToStart(isLeftMenuOpen);
    rightMenu.current?.snapToStart(isRightMenuOpen);
  }, [screenWidth, menuWidth, poolWidth]);

  // After each rendering, the table and the shade over it may be new views, so their position and opacity are
  // set again.
  useLayoutEffect(draw);

  useLayoutEffect(() => {
    const follow = () => {
      const { left, right } = outside();
      setLeftMenuOpen(left > 0);
      setRightMenuOpen(right > 0);
      // Only report the drawer that was last set in motion. The other one may still be visible while it
      // closes.
      const { drawerTriggered } = drawers;
      if ((drawerTriggered === 'LEFT' ? left : right) > 0) drawers.setDrawerMoved(drawerTriggered);
      draw();
    };
    const stops = [leftMenu, rightMenu].map((menu) => menu.current?.pan.addListener(follow));
    return () => {
      for (const stop of stops) stop?.();
    };
  }, [drawers, outside, draw]);

  useEffect(
    () =>
      drawers.triggerDrawer.listen((target) => {
        if (target === 'LEFT') leftMenu.current?.snapToTarget();
        else if (target === 'RIGHT') rightMenu.current?.snapToTarget();
        else closeDrawers();
      }),
    [drawers, closeDrawers],
  );

  useLayoutEffect(() => {
    setReachable(table.current, !isAnyOpen);
  }, [isAnyOpen]);

  return (
    <View style={[styles.container, { width: screenWidth, height: screenHeight }]}>
      {isGameInProgress && (
        <View ref={table} style={StyleSheet.absoluteFill}>
          {mainBackground}
          {roundView}
        </View>
      )}
      {isAnyOpen && (
        <Pressable style={StyleSheet.absoluteFill} onPress={closeDrawers} tabIndex={-1} aria-hidden>
          <View ref={shade} style={[StyleSheet.absoluteFill, styles.shade]} />
        </Pressable>
      )}
      <Drawer
        ref={leftMenu}
        side="LEFT"
        screen={display}
        width={menuWidth}
        isEnabled={!isRightMenuOpen}
        isTriggered={drawers.drawerTriggered === 'LEFT'}
        isInViewport={isLeftMenuOpen}
        onDrag={() => drawers.setDrawerTriggered('LEFT')}
        onClosed={() => drawers.setDrawerClosed('LEFT')}
      >
        <View style={[styles.menu, { width: screenWidth, left: menuWidth - screenWidth }]}>
          <View style={{ flex: 1, width: menuWidth }}>{sideMenuView}</View>
        </View>
      </Drawer>
      {poolView && (
        <Drawer
          ref={rightMenu}
          side="RIGHT"
          screen={display}
          width={poolWidth}
          animTime={Math.trunc(Math.max(MIN_SHEET_TIME, screenWidth / 3))}
          isEnabled={!isLeftMenuOpen}
          isTriggered={drawers.drawerTriggered === 'RIGHT'}
          isInViewport={isRightMenuOpen}
          onDrag={() => drawers.setDrawerTriggered('RIGHT')}
          onClosed={() => drawers.setDrawerClosed('RIGHT')}
        >
          <View ref={ticker} style={[styles.poolTicker, { bottom: DisplayModel.isLandscape ? 40 : 80 }]}>
            <View style={styles.poolTickerInset} />
          </View>
          <View style={styles.sheet}>{poolView}</View>
        </Drawer>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  /** Keeps the browser from scrolling to the drawers outside the screen. */
  container: { overflow: 'clip' as 'hidden' },
  shade: { backgroundColor: 'black' },
  menu: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    alignItems: 'flex-end',
    backgroundColor: 'rgb(31,48,62)',
  },
  sheet: { flex: 1, overflow: 'clip' as 'hidden' },
  poolTicker: {
    position: 'absolute',
    left: 0,
    zIndex: 1,
    width: TICKER_WIDTH,
    height: 72,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderTopRightRadius: 14,
    borderBottomRightRadius: 14,
    backgroundColor: '#c1c1c1',
  },
  poolTickerInset: { width: 8, height: 40, borderRadius: 8, backgroundColor: 'rgb(117,117,117)' },
});
