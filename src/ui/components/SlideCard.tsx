import { type ComponentRef, type ReactElement, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { animate } from '../../platform/animation';

interface SlideCardProps {
  /** Another type or key of view is another content. */
  readonly view: ReactElement;
  readonly isFromBottom?: boolean;
  readonly isAnimated?: boolean;
}

const SLIDE = { duration: 400, easing: 'cubic-bezier(0.4, 0, 0.2, 1)' };

/** Fills its parent with a view. Each other one after the first slides in, when it is animated. */
export function SlideCard({ view, isFromBottom = false, isAnimated = false }: SlideCardProps) {
  const card = useRef<ComponentRef<typeof View>>(null);
  const [shown, setShown] = useState({ type: view.type, key: view.key, turn: 0 });
  if (shown.type !== view.type || shown.key !== view.key) {
    setShown({ type: view.type, key: view.key, turn: shown.turn + 1 });
  }

  useLayoutEffect(() => {
    if (shown.turn === 0 || !isAnimated) return;
    const offset = isFromBottom ? 100 / 3 : -100 / 3;
    animate(card.current, [{ opacity: 0, transform: `translateY(${offset}vh)` }, {}], SLIDE);
  }, [shown.turn]);

  // A card of its own for each: Chromium may leave one that moves again out of reach, as it was beneath a window.
  return (
    <View key={shown.turn} ref={card} style={styles.container}>
      {view}
    </View>
  );
}

const styles = StyleSheet.create({ container: { flex: 1 } });
