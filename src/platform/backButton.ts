/** Marks the history entry on top of the app's own. The device's Back takes it away, and so is heard. */
const GUARD = 'back-guard';

/**
 * Calls `onPress` at each press of the device's Back button or of Escape. When it answers false, a Back goes on
 * and leaves the app.
 */
export function onBackPress(onPress: () => boolean): void {
  const isGuarded = () => history.state === GUARD;
  const guard = () => {
    if (!isGuarded()) history.pushState(GUARD, '');
  };
  addEventListener('popstate', () => {
    // The guard is back by a step forward.
    if (isGuarded()) return;
    if (onPress()) guard();
    else history.back();
  });
  addEventListener('keydown', (event) => {
    if (event.key !== 'Escape' || event.defaultPrevented || event.isComposing) return;
    event.preventDefault();
    onPress();
  });
  guard();
  // Where there was nothing to go back to, the user is still here.
  addEventListener('pointerdown', guard, { capture: true, passive: true });
}
