import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import { animate } from '../../platform/animation';

const FAINT = { opacity: 0.3, transform: 'scale(0.9)' };
const FULL = { opacity: 1, transform: 'scale(1.1)' };
/** The dot appears quickly and fades slowly. */
const PULSE = [FAINT, { at: 0.3, ...FULL }, { at: 0.5, opacity: 0.58, transform: 'scale(0.98)' }, FAINT];

/** A pulsing dot. */
export function PulseDotView({ size, color }: { size: number; color: string }) {
  const dot = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => animate(dot.current, PULSE, { duration: 3000, steps: 30, isEndless: true }), []);
  return (
    <View ref={dot} style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: color }} />
  );
}
