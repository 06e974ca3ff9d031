import { observer } from 'mobx-react-lite';
import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { bind } from '../../../core/utils/bind';
import { fill } from '../../../platform/animation';
import { Colors } from '../../theme/Colors';
import type { HeaderItemModel } from './HeaderItemModel';

/** How much of the line is filled when a bot begins to think, from 0 to 1. It is just enough to be seen. */
const START = 0.01;
const GROWTH = { duration: 600, easing: 'linear' };
const COMPLETION = { duration: 200 };

/** The line below the player whose turn it is. It fills while a bot thinks. */
export const TurnLine = observer(function TurnLine({ item }: { item: HeaderItemModel }) {
  const bar = useRef<ComponentRef<typeof View>>(null);

  useLayoutEffect(() => {
    // A bot's first progress report comes late and is a big step, so the line grows to it slowly. Later
    // reports come often.
    let hasGrown = false;
    const stops = [
      bind(
        () => item.isCurrent,
        () => {
          hasGrown = false;
          fill(bar.current, START);
        },
      ),
      bind(
        () => (item.isProgressComplete ? 'complete' : item.moveProgress),
        (progress) => {
          if (progress === 'complete') return fill(bar.current, 1, COMPLETION);
          fill(bar.current, progress, hasGrown || progress <= START ? undefined : GROWTH);
          hasGrown ||= progress > START;
        },
      ),
    ];
    return () => stops.forEach((stop) => void stop());
  }, [item]);

  return (
    <View style={[styles.line, !item.isCurrent && styles.hidden]}>
      <View ref={bar} style={[styles.progress, !item.isProgressShow && styles.hidden]} />
    </View>
  );
});

const styles = StyleSheet.create({
  line: { height: 2, backgroundColor: Colors.action, overflow: 'hidden' },
  progress: { height: 2, backgroundColor: 'white', transformOrigin: 'left' },
  hidden: { opacity: 0 },
});
