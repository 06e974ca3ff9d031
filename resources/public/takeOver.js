// Part of the app's service worker. When the app asks for it, the newer version takes over and all tabs are
// reloaded. This has to wait as long as the user can see another tab.
addEventListener('message', (event) => {
  if (event.data?.type !== 'TAKE_OVER') return;
  const takeOver = async () => {
    const tabs = await clients.matchAll({ type: 'window', includeUncontrolled: true });
    const isWatched = tabs.some((tab) => tab.id !== event.source?.id && tab.visibilityState === 'visible');
    if (!isWatched) await skipWaiting();
  };
  event.waitUntil(takeOver());
});
