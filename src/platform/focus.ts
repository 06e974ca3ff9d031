/** Gives the keyboard to the view with this `nativeID`, without scrolling to it. */
export function focusOn(id: string): void {
  document.getElementById(id)?.focus({ preventScroll: true });
}
