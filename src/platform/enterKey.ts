import type { NativeSyntheticEvent } from 'react-native';
import { isTouchScreen } from './window';

/**
 * For a field of several lines: on a computer Enter sends what is written, and with Shift it begins a new line. On the
 * keyboard of a screen it always does that.
 */
export const sendByEnter = (send: () => void) => ({
  onKeyPress: (event: NativeSyntheticEvent<object>) => {
    const { key, shiftKey, isComposing } = event.nativeEvent as unknown as KeyboardEvent;
    if (key !== 'Enter' || shiftKey || isComposing || isTouchScreen()) return;
    event.preventDefault();
    send();
  },
});
