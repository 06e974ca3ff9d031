import type { NativeSyntheticEvent } from 'react-native';
import { isTouchScreen } from './window';

/**
 * For a field of several lines: on a computer Enter sends what is written, and with Shift it begins a new line. On the
 * keyboard of a screen it always does that.
 */
export const sendByEnter = (send: () => void) => ({
  onKeyPress: (event: NativeSyntheticEvent<KeyboardEvent>) => {
    const { key, shiftKey, isComposing } = event.nativeEvent;
    if (key !== 'Enter' || shiftKey || isComposing || isTouchScreen()) return;
    event.preventDefault();
    send();
  },
});

/**
 * Enter presses once, however long it is held down: what has just come up under the keyboard, such as the way on, is
 * not pressed by it. In a field of several lines it writes on.
 */
export function pressOnceByEnter(): void {
  const hold = (event: KeyboardEvent) => {
    if (!event.repeat || event.key !== 'Enter' || event.target instanceof HTMLTextAreaElement) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  addEventListener('keydown', hold, { capture: true });
}
