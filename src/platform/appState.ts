/** In the background the page may be stopped at any moment without a further word. */
type AppState = 'active' | 'background';

type Listener = (state: AppState) => void;

export const appState = (): AppState => (document.visibilityState === 'hidden' ? 'background' : 'active');

const listeners = new Set<Listener>();
let last: AppState | undefined;

/** Tells each change of the state. The answer ends it. */
export function onAppState(listener: Listener): () => void {
  if (!last) listen();
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** One event tells all at once: what they write on the way out is stored together, or might be lost. */
function listen(): void {
  const change = () => tell(appState());
  change();
  document.addEventListener('visibilitychange', change);
  addEventListener('pageshow', change);
  // Some browsers close a page without hiding it first.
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
