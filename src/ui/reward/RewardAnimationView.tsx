import { observer } from 'mobx-react-lite';
import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { animate } from '../../platform/animation';
import { Styles } from '../theme/Styles';
import { PrizePicture } from './PrizePicture';
import type { RewardItem } from './RewardItem';
import type { RewardWheelModel } from './RewardWheelModel';

/** How long the prize is shown, in ms. */
const REVEAL_TIME = 3000;
/**
 * The prize moves fast at the start and the end, and slowly in between, so that the user can read its text.
 */
const REVEAL = { duration: REVEAL_TIME, easing: 'cubic-bezier(0.2, 0.8, 1, 0.2)' };
const DIM = [{ opacity: 0 }, { at: 0.3, opacity: 1 }, { at: 0.8, opacity: 1 }, { opacity: 0 }];
const RISE = [
  { opacity: 1, transform: 'translateY(50px)' },
  { at: 0.8, opacity: 1, transform: 'translateY(-230px)' },
  { opacity: 0, transform: 'translateY(-300px)' },
];

/** Shows the prize above everything else. A tap closes it early. */
export const RewardAnimationView = observer(function RewardAnimationView({
  wheel,
}: {
  wheel: RewardWheelModel;
}) {
  const { primedFor, isAnimationInProgress } = wheel;
  if (!primedFor || !isAnimationInProgress) return null;
  return <Prize item={primedFor} onEnd={() => wheel.setAnimation(false)} />;
});

const Prize = observer(function Prize({ item, onEnd }: { item: RewardItem; onEnd: () => void }) {
  const shade = useRef<ComponentRef<typeof View>>(null);
  const prize = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    animate(shade.current, DIM, REVEAL);
    animate(prize.current, RISE, REVEAL);
    const timer = setTimeout(onEnd, REVEAL_TIME);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Pressable style={StyleSheet.absoluteFill} role="alert" onPress={onEnd}>
      <View ref={shade} style={[StyleSheet.absoluteFill, styles.shade]} />
      <View ref={prize} style={styles.prize}>
        <PrizePicture item={item} size={158} />
        <Text style={[Styles.fonts.font_16, styles.title]}>{item.title}</Text>
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  shade: { backgroundColor: 'rgba(0,0,0,0.4)' },
  prize: { position: 'absolute', bottom: 0, left: 0, right: 0, alignItems: 'center', gap: 12 },
  title: {
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 20,
    backgroundColor: 'white',
    overflow: 'hidden',
  },
});
