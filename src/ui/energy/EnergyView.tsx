import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { BumpyNumberView } from '../components/BumpyNumberView';
import { Glyph } from '../components/Glyph';
import { iconLabel } from '../components/iconLabel';
import { PressTarget } from '../components/PressTarget';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { EnergyModel } from './EnergyModel';

interface EnergyViewProps {
  readonly energy: Pick<
    EnergyModel,
    'totalEnergy' | 'isUnlimited' | 'secondsLeft' | 'unlimitedSecondsLeft' | 'isEnergyDataLoaded'
  >;
  readonly requestEnergy: () => void;
}

/** If the user has more energy than this, phones show the number in a smaller font, to make it fit. */
const LONG_NUMBER = 1000;

/** A button with the user's energy and the time until there is more. Pressing it explains how to get more. */
export const EnergyView = observer(function EnergyView({ energy, requestEnergy }: EnergyViewProps) {
  const { totalEnergy, isUnlimited, secondsLeft, unlimitedSecondsLeft } = energy;
  if (!energy.isEnergyDataLoaded) return null;
  const hasEnergy = isUnlimited || totalEnergy > 0;
  const isSmallerFont = DisplayModel.deviceType < DeviceType.TABLET && totalEnergy > LONG_NUMBER;
  const time = unlimitedSecondsLeft || secondsLeft;
  return (
    <PressTarget
      testID="BUTTON_ENERGY"
      style={[styles.container, isSmallerFont && styles.narrow]}
      aria-label={`${iconLabel('heart')}: ${isUnlimited ? '∞' : totalEnergy}`}
      onPress={requestEnergy}
    >
      <View style={styles.row}>
        <Glyph name={hasEnergy ? 'heart' : 'heart-dislike'} size={24} color={Colors.onDark} />
        <BumpyNumberView linkedValue={totalEnergy}>
          <Text style={[isSmallerFont ? Styles.fonts.font_14 : Styles.fonts.font_18, styles.text]}>
            {totalEnergy}
          </Text>
        </BumpyNumberView>
      </View>
      {time !== '' && (
        <View style={styles.row}>
          {isUnlimited && <Glyph name="md-infinite-sharp" size={12} color={Colors.onDark} />}
          <Text style={[Styles.fonts.font_9, styles.text, styles.time]}>{time}</Text>
        </View>
      )}
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: {
    minWidth: 80,
    height: 48,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 24,
    borderColor: Colors.onDark,
    alignItems: 'center',
    justifyContent: 'center',
  },
  narrow: { paddingHorizontal: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { color: Colors.onDark },
  time: { fontVariant: ['tabular-nums'] },
});
