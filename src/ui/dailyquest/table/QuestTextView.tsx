/*
 * Floats the text of the table's current controls near the top as a toast, and draws nothing while
 * there are no controls or their text is empty.
 */
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Toast } from '../../components/Toast';
import type { QuestControls } from './QuestControls';

interface QuestTextViewProps {
  readonly table: { readonly controls: QuestControls | undefined };
}

/** Over the table, what the panel below it has to explain. */
export const QuestTextView = observer(function QuestTextView({ table }: QuestTextViewProps) {
  const text = table.controls?.text;
  if (!text) return null;
  // The text is also the key, so a different text mounts a new toast.
  return (
    <View style={styles.container}>
      <Toast key={text} content={{ type: 'CText', text }} />
    </View>
  );
});

const styles = StyleSheet.create({
  container: {
    position: 'absolute',
    top: 12,
    left: '10%',
    right: '10%',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
});
