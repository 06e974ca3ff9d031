import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Toast } from '../components/Toast';
import { DisplayModel } from '../display/DisplayModel';
import type { NoticePlace } from './noticePlace';
import type { ToastEntry } from './ToastModel';

const MARGIN = 12;

interface ToastContainerProps {
  /** The notices and the place for them. Both are observable. */
  readonly toasts: {
    readonly toastData: readonly ToastEntry[];
    /**
     * The place for notices that the current screen has chosen, or `undefined` for the bottom of the screen.
     */
    readonly place: NoticePlace | undefined;
  };
}

/**
 * Shows the notices at the bottom of the screen, or where the current screen wants them. Touches next to them
 * still reach the screen.
 */
export const ToastContainer = observer(function ToastContainer({ toasts }: ToastContainerProps) {
  const { top, bottom = MARGIN + DisplayModel.safeAreaBottom, side = '10%', right } = toasts.place ?? {};
  const place = top === undefined ? { paddingBottom: bottom } : { ...styles.down, paddingTop: top };
  return (
    <View
      style={[styles.container, place, { paddingHorizontal: side, paddingRight: right }]}
      pointerEvents="box-none"
    >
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
  },
  down: { flexDirection: 'column' },
});
