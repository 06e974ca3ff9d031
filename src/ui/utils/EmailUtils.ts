import { noop } from '../../core/utils/CallbackUtils';

let toast: (text: string) => void = noop;

/** Shows a notice from where nothing else of the screen is known. Nothing happens before the app has started. */
export const showToast = (text: string): void => toast(text);

export function setToast(next: (text: string) => void): void {
  toast = next;
}
