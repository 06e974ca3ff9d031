// Part of the service worker. A newer version takes over, which reloads every tab, when no other tab is in sight.
addEventListener('message', (event) => {
  if (event.data?.type !== 'TAKE_OVER') return;
  const takeOver = async () => {
    const tabs = await clients.matchAll({ type: 'window', includeUncontrolled: true });
    const isWatched = tabs.some((tab) => tab.id !== event.source?.id && tab.visibilityState === 'visible');
    if (!isWatched) await skipWaiting();
  };
  event.waitUntil(takeOver());
});
