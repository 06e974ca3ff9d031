import type { NativeSyntheticEvent } from 'react-native';
import { isTouchScreen } from './window';

/**
 * Properties for a text field with several lines. On a computer, Enter sends the text and Shift+Enter begins
 * a new line. On a touch screen, Enter always begins a new line.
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
 * Makes Enter press only once, however long it is held down. Otherwise it would also press the button that
 * gets the focus next. Fields with several lines still receive each line break.
 */
export function pressOnceByEnter(): void {
  const hold = (event: KeyboardEvent) => {
    if (!event.repeat || event.key !== 'Enter' || event.target instanceof HTMLTextAreaElement) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  addEventListener('keydown', hold, { capture: true });
}
