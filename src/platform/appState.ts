/**
 * Whether the user can see the app. In the background, the system may stop it at any moment without warning.
 */
type AppState = 'active' | 'background';

type Listener = (state: AppState) => void;

export const appState = (): AppState => (document.visibilityState === 'hidden' ? 'background' : 'active');

const listeners = new Set<Listener>();
let last: AppState | undefined;

/**
 * Calls `listener` when the user leaves the app or returns to it. Returns a function that removes the
 * listener.
 */
export function onAppState(listener: Listener): () => void {
  if (!last) listen();
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/**
 * Watches the page. All listeners are called within the same event, so that everything they save when the
 * page is closed is written in one step. Later steps might be lost (see `storage.ts`).
 */
function listen(): void {
  const change = () => tell(appState());
  change();
  document.addEventListener('visibilitychange', change);
  addEventListener('pageshow', change);
  // Some browsers close a page without reporting it as hidden first.
  addEventListener('pagehide', () => tell('background'));
}

function tell(state: AppState): void {
  if (state === last) return;
  last = state;
  for (const listener of listeners) {
    try {
      listener(state);
    } catch (error) {
      reportError(error);
    }
  }
}
