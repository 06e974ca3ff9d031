import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Picture } from '../../platform/Picture';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import { URI } from '../display/URI';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { rewardConfig, sumChances } from './RewardItem';

/** Writes a share from 0 to 1 as a percentage with up to two decimals. */
const percent = (share: number): string => `${Math.round(share * 10_000) / 100}%`;

/** Shows how likely each prize is. */
export const RewardChancesView = observer(function RewardChancesView() {
  const isTablet = DisplayModel.deviceType >= DeviceType.TABLET;
  const [width, height] = isTablet ? [100, 57] : [70, 40];
  return (
    <View style={styles.container}>
      {rewardConfig.map(({ type, image, title, chance }) => (
        <View
          key={type.id}
          style={styles.prize}
          role="img"
          aria-label={`${title}: ${percent(chance / sumChances)}`}
        >
          <Picture uri={URI.get(image)!.uri} width={width} height={height} />
          <Text style={[Styles.fonts.font_14, styles.chance]}>{percent(chance / sumChances)}</Text>
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 16 },
  prize: { alignItems: 'center', gap: 4 },
  chance: { color: Colors.text },
});
