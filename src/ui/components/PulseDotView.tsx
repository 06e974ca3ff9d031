import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import { animate } from '../../platform/animation';

const FAINT = { opacity: 0.3, transform: 'scale(0.9)' };
const FULL = { opacity: 1, transform: 'scale(1.1)' };

/** A dot that pulses as long as it stands. */
export function PulseDotView({ size, color }: { size: number; color: string }) {
  const dot = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => animate(dot.current, [FAINT, FULL, FAINT], { duration: 3000, isEndless: true }), []);
  return (
    <View ref={dot} style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }} />
  );
}
