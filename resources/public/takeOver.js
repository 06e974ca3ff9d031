// Part of the app's service worker. When the app asks for it, the newer version takes over, and all tabs are
// reloaded. The request is ignored while another tab is visible.
addEventListener('message', (event) => {
  if (event.data?.type !== 'TAKE_OVER') return;
  const takeOver = async () => {
    const tabs = await clients.matchAll({ type: 'window', includeUncontrolled: true });
    const isWatched = tabs.some((tab) => tab.id !== event.source?.id && tab.visibilityState === 'visible');
    if (!isWatched) await skipWaiting();
  };
  event.waitUntil(takeOver());
});
