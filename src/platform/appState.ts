/** In the background the page may be stopped at any moment without a further word. */
export type AppState = 'active' | 'background';

export const appState = (): AppState => (document.visibilityState === 'hidden' ? 'background' : 'active');

/** Tells each change of the state. The answer ends it. */
export function onAppState(listener: (state: AppState) => void): () => void {
  let last = appState();
  const tell = (state: AppState) => {
    if (state === last) return;
    last = state;
    listener(state);
  };
  const change = () => tell(appState());
  // Some browsers close a page without hiding it first.
  const leave = () => tell('background');
  document.addEventListener('visibilitychange', change);
  addEventListener('pageshow', change);
  addEventListener('pagehide', leave);
  return () => {
    document.removeEventListener('visibilitychange', change);
    removeEventListener('pageshow', change);
    removeEventListener('pagehide', leave);
  };
}
