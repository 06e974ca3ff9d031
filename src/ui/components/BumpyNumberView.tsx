import { type ComponentRef, type ReactNode, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import { animate } from '../../platform/animation';

interface BumpyNumberViewProps {
  readonly linkedValue: number;
  readonly children?: ReactNode;
}

const POP = [{ opacity: 0, transform: 'scale(3)' }, { at: 0.5, opacity: 1 }, { transform: 'scale(1)' }];

/** Briefly enlarges its content whenever `linkedValue` increases. */
export function BumpyNumberView({ linkedValue, children }: BumpyNumberViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const previous = useRef(linkedValue);
  useLayoutEffect(() => {
    if (linkedValue > previous.current) animate(view.current, POP, { duration: 100 });
    previous.current = linkedValue;
  }, [linkedValue]);
  return <View ref={view}>{children}</View>;
}
