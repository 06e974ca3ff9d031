import { Pressable, StyleSheet } from 'react-native';
import { useHasPassed } from '../components/useHasPassed';
import { ThrobberOverlay } from '../overlay/ThrobberOverlay';

/** How long a tab may take to open before the busy indicator appears, in ms. */
const THROBBER_DELAY = 300;

/** Shown until a tab is ready. Users who don't want to wait can tap it to go to the menu. */
export function NullTab({ onPress }: { onPress: () => void }) {
  const isLate = useHasPassed(THROBBER_DELAY);
  return (
    <Pressable style={styles.container} onPress={onPress}>
      {isLate && <ThrobberOverlay />}
    </Pressable>
  );
}

const styles = StyleSheet.create({ container: { flex: 1 } });
