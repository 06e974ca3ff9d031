import { type ComponentRef, type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { animate } from '../../../platform/animation';

/** How long a flash takes to light up, and then again to fade, in ms. */
const FLASH_TIME = 200;
const PAUSE_TIME = 3000;
const FLASHES = 3;
const OPACITY = 0.4;

/** Makes its content flash three times, pauses, and begins again. */
export function Blink({ children }: { readonly children: ReactNode }) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    const duration = 2 * FLASHES * FLASH_TIME + PAUSE_TIME;
    const flashes = Array.from({ length: 2 * FLASHES + 1 }, (_, step) => ({
      at: (step * FLASH_TIME) / duration,
      opacity: step % 2 ? OPACITY : 0,
    }));
    const frames = [...flashes, { at: 1, opacity: 0 }];
    return animate(view.current, frames, { duration, easing: 'linear', isEndless: true });
  }, []);
  return (
    <View ref={view} style={styles.light}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  /** If the user's system reduces motion, the content doesn't flash but stays visible with this opacity. */
  light: { position: 'absolute', opacity: OPACITY, mixBlendMode: 'multiply' },
});
