import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { bindWithOldValue } from '../../core/utils/ObservableUtils';
import * as TimeFormatUtils from '../../core/utils/TimeFormatUtils';
import { AnimatedPoint } from '../components/AnimatedPoint';
import { BumpyNumberView } from '../components/BumpyNumberView';
import { Glyph } from '../components/Glyph';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { RewardModel } from './RewardModel';

/** When time is added, how long the display takes to count up to the new value, in ms. */
const COUNT_TIME = 1000;

/** Writes a time in ms as hours, minutes and seconds. */
export const toTime = (time: number): string => TimeFormatUtils.HMS(Math.trunc(time / 1000));

/** Shows how long it takes until the prizes expire. Empty if there are no prizes. */
export const RewardStatusTimerView = observer(function RewardStatusTimerView({
  reward,
}: {
  reward: Pick<RewardModel, 'listExpires'>;
}) {
  const { listExpires } = reward;
  const [counted, setCounted] = useState<number>();
  useEffect(() => {
    const time = new AnimatedPoint();
    time.addListener(({ x }) => setCounted(x));
    const stop = bindWithOldValue(
      () => reward.listExpires,
      (now, before) => {
        if (now <= before) return;
        time.setValue({ x: before, y: 0 });
        time.moveTo({ x: now, y: 0 }, COUNT_TIME, () => setCounted(undefined));
      },
    );
    return () => {
      stop();
      time.stop();
    };
  }, [reward]);
  if (listExpires === 0) return null;
  return (
    <View style={styles.container}>
      <Glyph family="MATERIALCOMMUNITYICONS" name="timer-outline" size={24} color={Colors.onDark} />
      <BumpyNumberView linkedValue={listExpires}>
        <Text style={[Styles.fonts.font_18, styles.time]}>{toTime(counted ?? listExpires)}</Text>
      </BumpyNumberView>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  time: { color: Colors.onDark, fontVariant: ['tabular-nums'] },
});
