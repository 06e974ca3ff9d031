import { useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { ThrobberOverlay } from '../overlay/ThrobberOverlay';

/** What is ready within so many ms shows no busy sign. */
const PATIENCE = 300;

/** Stands where a tab is not ready. A touch gives up waiting. */
export function NullTab({ onPress }: { onPress: () => void }) {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Pressable style={styles.container} onPress={onPress}>
      {isLate && <ThrobberOverlay />}
    </Pressable>
  );
}

const styles = StyleSheet.create({ container: { flex: 1 } });
