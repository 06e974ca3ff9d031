import { Pressable, StyleSheet } from 'react-native';
import { ThrobberOverlay } from '../overlay/ThrobberOverlay';

/** Stands where a tab is not ready. A touch gives up waiting. */
export function NullTab({ onPress }: { onPress: () => void }) {
  return (
    <Pressable style={styles.container} onPress={onPress}>
      <ThrobberOverlay />
    </Pressable>
  );
}

const styles = StyleSheet.create({ container: { flex: 1 } });
