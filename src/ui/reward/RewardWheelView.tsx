import { observer } from 'mobx-react-lite';
import { type ComponentRef, memo, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { bindWithOldValue } from '../../core/utils/ObservableUtils';
import { hold, pose } from '../../platform/animation';
import { isMotionReduced } from '../../platform/motion';
import { Picture } from '../../platform/Picture';
import { random } from '../../platform/random';
import { Glyph } from '../components/Glyph';
import { URI } from '../display/URI';
import { Colors } from '../theme/Colors';
import { PrizePicture } from './PrizePicture';
import { type RewardItem, rewardConfig } from './RewardItem';
import type { RewardWheelModel } from './RewardWheelModel';

/** How far a prize is from the centre of the wheel, and its size. Both as shares of the wheel's diameter. */
const PRIZE = { distance: 0.33, size: 0.22 };
const POINTER = 24;

/** The rotation of the wheel, in degrees, at which the prize is below the pointer. */
const angleOf = (item: RewardItem): number => (-360 * rewardConfig.indexOf(item)) / rewardConfig.length;

interface RewardWheelViewProps {
  readonly wheel: RewardWheelModel;
  /** The wheel's diameter, in points. */
  readonly size: number;
}

/** The wheel and its pointer. It starts to turn when the model has chosen a prize. */
export const RewardWheelView = observer(function RewardWheelView({ wheel, size }: RewardWheelViewProps) {
  const disc = useRef<ComponentRef<typeof View>>(null);

  useLayoutEffect(() => {
    let rest = 0;
    let end: (() => void) | undefined;
    const spin = (item: RewardItem) => {
      const turns = Math.floor(3 * random() + 4);
      const time = isMotionReduced() ? 0 : 1000 * (3 * random() + 2);
      pose(disc.current, { rotate: rest });
      hold(disc.current);
      rest = angleOf(item);
      pose(disc.current, { rotate: 360 * turns + rest }, time);
      // End the spin with a timer, because browsers may stop the wheel's animation in a hidden tab.
      const timer = setTimeout(() => end?.(), time);
      end = () => {
        clearTimeout(timer);
        end = undefined;
        void wheel.onSpinComplete();
      };
    };
    const stop = bindWithOldValue(
      () => wheel.primedFor,
      (item, previous) => {
        if (item && !previous) spin(item);
      },
    );
    wheel.onMounted();
    return () => {
      stop();
      end?.();
      // A user who leaves the screen during a spin gets the prize at once, without seeing it.
      wheel.setAnimation(false);
    };
  }, [wheel]);

  return (
    <View style={{ width: size, height: size + POINTER }}>
      <View style={styles.pointer}>
        <Glyph name="caret-down-outline" size={POINTER} color={Colors.onDark} />
      </View>
      <View ref={disc} style={{ width: size, height: size }}>
        <Disc size={size} />
      </View>
    </View>
  );
});

const Disc = memo(function Disc({ size }: { size: number }) {
  const prize = size * PRIZE.size;
  const corner = (size - prize) / 2;
  return (
    <>
      <Picture uri={URI.get('reward_wheel')!.uri} width={size} height={size} />
      {rewardConfig.map((item) => (
        <View
          key={item.type.id}
          style={[
            styles.prize,
            {
              left: corner,
              top: corner,
              transform: [{ rotate: `${-angleOf(item)}deg` }, { translateY: -size * PRIZE.distance }],
            },
          ]}
        >
          <PrizePicture item={item} size={prize} />
        </View>
      ))}
    </>
  );
});

const styles = StyleSheet.create({
  pointer: { alignItems: 'center' },
  prize: { position: 'absolute' },
});
