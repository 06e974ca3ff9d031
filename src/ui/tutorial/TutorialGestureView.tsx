import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { type AnimationFrame, animate } from '../../platform/animation';
import { Glyph } from '../components/Glyph';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';

/** Duration of one run of the animation, in ms. */
const DURATION = 4000;

/** The pointing hand moves up, disappears, and then moves to the left. */
const STROKES: readonly AnimationFrame[] = (
  [
    [0, 0, 40, 0],
    [0.5, 0, 40, 0],
    [0.55, 0, 20, 1],
    [0.65, 0, -20, 1],
    [0.7, 0, -40, 0],
    [0.75, 40, 0, 0],
    [0.8, 24, 0, 1],
    [0.95, -24, 0, 1],
    [1, -40, 0, 0],
  ] as const
).map(([at, x, y, opacity]) => ({ at, opacity, transform: `translate(${x}px, ${y}px)` }));

/** An animated pointing hand that shows how to turn the wheel of the bidding panel. */
export function TutorialGestureView({ bottom }: { bottom: number }) {
  const hand = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(
    () => animate(hand.current, STROKES, { duration: DURATION, easing: 'linear', isEndless: true }),
    [],
  );
  return (
    <View style={[styles.place, { bottom: bottom + 48 + DisplayModel.safeAreaBottom }]} aria-hidden>
      <View ref={hand}>
        <Glyph
          name="hand-pointing-up"
          family="MATERIALCOMMUNITYICONS"
          size={96}
          color={Colors.onDark}
          style={styles.hand}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', pointerEvents: 'none' },
  hand: { transform: [{ translateX: 16 }, { translateY: 16 }, { rotate: '-45deg' }] },
});
