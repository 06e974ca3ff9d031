import {
  Children,
  type ComponentRef,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import * as TimerUtils from '../../core/utils/TimerUtils';
import { animate } from '../../platform/animation';
import { isInSight } from '../../platform/viewFrame';

interface SlideShowViewProps {
  readonly children: ReactNode;
  /** How long each of the children is shown, in ms. */
  readonly delay?: number;
}

const CHANGE = { duration: 400 };
const DISAPPEAR = [{ opacity: 1, transform: 'scale(1)' }, {}];
const APPEAR = [
  { opacity: 0, transform: 'scale(0.5)' },
  { at: 0.8, transform: 'scale(1.2)' },
  { opacity: 1, transform: 'scale(1)' },
];

/** Shows its children one after the other. It pauses while the user can't see it. */
export function SlideShowView({ children, delay = 1900 }: SlideShowViewProps) {
  const views = Children.toArray(children);
  const current = useRef<ComponentRef<typeof View>>(null);
  const next = useRef<ComponentRef<typeof View>>(null);
  const [cursor, setCursor] = useState(0);

  useEffect(
    () => TimerUtils.repeat(() => isInSight(next.current) && setCursor((last) => last + 1), delay),
    [delay],
  );

  useLayoutEffect(() => {
    const stopDisappearing = animate(current.current, DISAPPEAR, CHANGE);
    const stopAppearing = animate(next.current, APPEAR, CHANGE);
    return () => {
      stopDisappearing();
      stopAppearing();
    };
  }, [cursor]);

  return (
    <View style={styles.container}>
      <View ref={current} style={[styles.container, styles.gone]} aria-hidden>
        {views[cursor % views.length]}
      </View>
      <View ref={next} style={styles.container}>
        {views[(cursor + 1) % views.length]}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  gone: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    opacity: 0,
    transform: [{ scale: 0.5 }],
  },
});
