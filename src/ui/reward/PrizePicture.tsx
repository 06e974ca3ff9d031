import { StyleSheet, View } from 'react-native';
import { Picture } from '../../platform/Picture';
import { URI } from '../display/URI';
import type { RewardItem } from './RewardItem';

/** The height of a prize's picture divided by its width. */
const SHARE = 90 / 158;

/** A prize on a round background. */
export const PrizePicture = ({ item, size }: { item: RewardItem; size: number }) => (
  <View style={{ width: size, height: size }}>
    <Picture uri={URI.get('reward_back')!.uri} width={size} height={size} />
    <View style={[styles.prize, { top: (size * (1 - SHARE)) / 2 }]}>
      <Picture uri={URI.get(item.image)!.uri} width={size} height={size * SHARE} />
    </View>
  </View>
);

const styles = StyleSheet.create({ prize: { position: 'absolute', left: 0 } });
