import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Toast } from '../components/Toast';
import { DisplayModel } from '../display/DisplayModel';
import type { ToastEntry } from './ToastModel';

const MARGIN = 12;

interface ToastContainerProps {
  /** What the notices read while they are drawn. */
  readonly toasts: {
    readonly toastData: readonly ToastEntry[];
    /** The user's hand along the bottom edge; 0 where there is none. */
    readonly cardHeight: number;
  };
}

/** The notices, from the bottom upwards. Touches beside them reach the screen. */
export const ToastContainer = observer(function ToastContainer({ toasts }: ToastContainerProps) {
  const bottom = toasts.cardHeight + MARGIN + DisplayModel.safeAreaBottom;
  return (
    <View style={[styles.container, { paddingBottom: bottom }]} pointerEvents="box-none">
      {toasts.toastData.map(({ key, content }) => (
        <Toast key={key} content={content} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  container: {
    flex: 1,
    flexDirection: 'column-reverse',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: '10%',
  },
});
