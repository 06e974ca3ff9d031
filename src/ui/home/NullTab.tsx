import { Pressable, StyleSheet } from 'react-native';
import { useHasPassed } from '../components/useHasPassed';
import { ThrobberOverlay } from '../overlay/ThrobberOverlay';

/** What is ready within so many ms shows no busy sign. */
const THROBBER_DELAY = 300;

/** Stands where a tab is not ready. A touch gives up waiting. */
export function NullTab({ onPress }: { onPress: () => void }) {
  const isLate = useHasPassed(THROBBER_DELAY);
  return (
    <Pressable style={styles.container} onPress={onPress}>
      {isLate && <ThrobberOverlay />}
    </Pressable>
  );
}

const styles = StyleSheet.create({ container: { flex: 1 } });
