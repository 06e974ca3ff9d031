import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { animate, EASE_OUT } from '../../../platform/animation';
import { holdFocus } from '../../../platform/focus';
import { setReachable } from '../../../platform/reach';
import { watchFrame } from '../../../platform/viewFrame';
import { type DialogFrame, LEAVE_TIME } from '../DialogFrame';

const APPEAR_TIME = 400;
/**
 * How long the buttons after a deal can't be pressed, in ms. Users who are still tapping to continue after
 * the last trick could otherwise hit one by mistake.
 */
const ROUND_COMPLETE_LOCK_TIME = 1000;
/**
 * Delay before the layer that waits for a tap gets the focus, in ms. A screen reader first describes the
 * trick, which the focus would interrupt.
 */
const CONFIRM_FOCUS_DELAY = 500;

const below = { transform: 'translateY(400px)' };
const farBelow = { transform: 'translateY(100%)' };
const nearer = { transform: 'scale(1.1)', opacity: 0 };

interface MainContainerProps {
  readonly frame: DialogFrame;
  /** Whether a modal dialog lies above this one. */
  readonly isCovered: boolean;
}

/**
 * The layer of a dialog, which covers the whole table. The dialog can't be used while it appears or
 * disappears.
 */
export const MainContainer = observer(function MainContainer({ frame, isCovered }: MainContainerProps) {
  const { id, view, depth, isModal, animationStyle, isLeaving } = frame;
  const [isAppearing] = useState(() => animationStyle !== 'NONE' && !frame.hasAppeared);
  const [hasArrived, setArrived] = useState(!isAppearing);
  const content = useRef<ComponentRef<typeof View>>(null);
  // A dialog that opens below a modal one must not take the focus before the user has closed that one.
  const hasBeenFree = useRef(false);
  hasBeenFree.current ||= !isCovered;
  const isReachable = hasArrived && !isLeaving && hasBeenFree.current;
  const isPanel = animationStyle === 'FROM_BOTTOM';
  /** The log of a deal fills the whole height of the table. */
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
  /** No focus ring, because the app moves the focus here, not the user. */
  content: { maxHeight: '100%', pointerEvents: 'box-none', outlineWidth: 0 },
  full: { flex: 1 },
  dimmed: { backgroundColor: 'rgba(0,0,0,0.2)' },
});
