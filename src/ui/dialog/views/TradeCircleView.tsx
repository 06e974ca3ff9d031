import { observer } from 'mobx-react-lite';
import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TradePanelConfig } from '../../../modules/round/TradePanelConfig';
import { type AnimationFrame, animate } from '../../../platform/animation';
import { FloatActionButton } from '../../components/FloatActionButton';
import type { TradePanelModel } from '../TradePanelModel';
import { TradeDragView } from './TradeDragView';

interface TradeCircleViewProps {
  readonly model: TradePanelModel;
  readonly isEnabled?: boolean;
  readonly passParam: TradePanelConfig['passButton'];
  readonly onGo: () => void;
  /** The room for the panel, in points. If it is too small, the panel is scaled down. */
  readonly room: { readonly width: number; readonly height: number };
  /** The panel is just appearing, so the buttons slide out from under the wheel. */
  readonly isAnimationPrimed?: boolean;
}

/** The size that the panel needs, with some space at the sides, in points. */
const WIDTH = 360;
const HEIGHT = 204;
const SPRING_TIME = 800;

/**
 * Slides a button out from under the wheel after a short pause, with a slight bounce. The wheel is on the
 * right of the button if `direction` is 1, and on its left if it is -1.
 */
const springOut = (direction: 1 | -1): AnimationFrame[] =>
  (
    [
      [0, 80],
      [0.38, 80],
      [0.62, 8],
      [0.72, -6],
      [0.86, 2],
      [1, 0],
    ] as const
  ).map(([at, x]) => ({ at, transform: `translateX(${direction * x}px)` }));

/** The bidding panel as a wheel between two buttons. */
export const TradeCircleView = observer(function TradeCircleView({
  model,
  isEnabled = false,
  passParam,
  onGo,
  room,
  isAnimationPrimed = false,
}: TradeCircleViewProps) {
  const pass = useRef<ComponentRef<typeof View>>(null);
  const go = useRef<ComponentRef<typeof View>>(null);
  const scale = Math.min(1, room.width / WIDTH, room.height / HEIGHT);

  useLayoutEffect(() => {
    if (!isAnimationPrimed) return;
    const timing = { duration: SPRING_TIME, easing: 'linear' };
    animate(pass.current, springOut(1), timing);
    animate(go.current, springOut(-1), timing);
  }, []);

  return (
    <View style={[styles.row, { height: scale * HEIGHT, transform: [{ scale }] }]}>
      <View ref={pass} style={styles.pass}>
        <FloatActionButton
          label={passParam.label}
          icon="md-close-outline"
          color="rgb(244,67,54)"
          isEnabled={isEnabled && !passParam.isDisabled}
          onPress={passParam.callback}
        />
      </View>
      <View style={styles.wheel}>
        <TradeDragView model={model} />
      </View>
      <View ref={go} style={styles.go}>
        <FloatActionButton
          label={model.labelSimpleGo}
          icon="md-checkmark-sharp"
          isEnabled={isEnabled && model.isCurrentBidEnabled}
          onPress={onGo}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'center',
    transformOrigin: 'bottom',
    pointerEvents: 'box-none',
  },
  wheel: { zIndex: 1000, marginBottom: 16 },
  pass: { marginRight: -20 },
  go: { marginLeft: -20 },
});
