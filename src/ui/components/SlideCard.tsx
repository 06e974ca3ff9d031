import { type ComponentRef, type ReactElement, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { animate } from '../../platform/animation';

interface SlideCardProps {
  readonly view: ReactElement;
  readonly isFromBottom?: boolean;
  readonly isAnimated?: boolean;
}

const SLIDE = { duration: 400, easing: 'cubic-bezier(0.4, 0, 0.2, 1)' };

/** Fills its parent with a view. If `isAnimated` is set, a view with another type or key slides in. */
export function SlideCard({ view, isFromBottom = false, isAnimated = false }: SlideCardProps) {
  const card = useRef<ComponentRef<typeof View>>(null);
  const shown = useRef({ type: view.type, key: view.key });

  useLayoutEffect(() => {
    const { type, key } = shown.current;
    if (type === view.type && key === view.key) return;
    shown.current = { type: view.type, key: view.key };
    if (!isAnimated) return;
    const offset = isFromBottom ? 100 / 3 : -100 / 3;
    animate(card.current, [{ opacity: 0, transform: `translateY(${offset}vh)` }, {}], SLIDE);
  });

  return (
    <View ref={card} style={styles.container}>
      {view}
    </View>
  );
}

const styles = StyleSheet.create({ container: { flex: 1 } });
