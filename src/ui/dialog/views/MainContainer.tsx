import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { animate, EASE_OUT } from '../../../platform/animation';
import { holdFocus } from '../../../platform/focus';
import { setReachable } from '../../../platform/reach';
import { watchFrame } from '../../../platform/viewFrame';
import { type DialogFrame, LEAVE_TIME } from '../DialogFrame';

const APPEAR_TIME = 400;
/** Whoever taps on after the last trick must not press a button that comes up under his finger. */
const ROUND_COMPLETE_LOCK_TIME = 1000;
/** A screen reader first tells the trick, then that it can be left: a press would silence it. In ms. */
const CONFIRM_FOCUS_DELAY = 500;

const below = { transform: 'translateY(400px)' };
const farBelow = { transform: 'translateY(100%)' };
const nearer = { transform: 'scale(1.1)', opacity: 0 };

/** A dialog's layer over the whole table. It can be used once it has arrived, and until it leaves. */
export const MainContainer = observer(function MainContainer({ frame }: { frame: DialogFrame }) {
  const { id, view, depth, isModal, animationStyle, isLeaving } = frame;
  const [isAppearing] = useState(() => animationStyle !== 'NONE' && !frame.hasAppeared);
  const [hasArrived, setArrived] = useState(!isAppearing);
  const content = useRef<ComponentRef<typeof View>>(null);
  const isReachable = hasArrived && !isLeaving;
  const isPanel = animationStyle === 'FROM_BOTTOM';
  /** The log of a deal is as high as the screen. */
  const isFullHeight = id === 'ROUND_LOG_PANEL_MODAL';
  const outside = !isPanel ? nearer : isFullHeight ? farBelow : below;

  useLayoutEffect(() => {
    frame.hasAppeared = true;
    if (isAppearing) animate(content.current, [outside, {}], { duration: APPEAR_TIME, easing: EASE_OUT });
  }, []);

  useLayoutEffect(() => watchFrame(content.current, ({ height }) => frame.setHeight(height)), [frame]);

  useEffect(() => {
    if (!isAppearing) return;
    const rest = id === 'ROUND_COMPLETE' ? ROUND_COMPLETE_LOCK_TIME : APPEAR_TIME;
    const timer = setTimeout(() => setArrived(true), rest);
    return () => clearTimeout(timer);
  }, [isAppearing]);

  useLayoutEffect(() => {
    if (!isLeaving || !isPanel) return;
    animate(content.current, [{ transform: 'none' }, outside], { duration: LEAVE_TIME, easing: EASE_OUT });
  }, [isLeaving]);

  useLayoutEffect(() => {
    setReachable(content.current, isReachable);
    if (isReachable) return holdFocus(content.current, id === 'CONFIRM' ? CONFIRM_FOCUS_DELAY : 0);
  }, [isReachable]);

  return (
    <View
      style={[
        StyleSheet.absoluteFill,
        isPanel && styles.atBottom,
        { zIndex: depth, pointerEvents: isModal ? 'auto' : 'box-none' },
        id === 'WINDOW' && styles.dimmed,
      ]}
    >
      <View
        ref={content}
        tabIndex={-1}
        style={[styles.content, (!isPanel || isFullHeight) && styles.full, isLeaving && isPanel && outside]}
      >
        {view}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  /** It has the focus only until the user presses a key: no ring. */
  content: { maxHeight: '100%', pointerEvents: 'box-none', outlineWidth: 0 },
  full: { flex: 1 },
  dimmed: { backgroundColor: 'rgba(0,0,0,0.2)' },
});
