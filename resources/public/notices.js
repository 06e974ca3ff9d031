// Part of the app's service worker: a tapped notice brings the app back, and tells it which one it was.
self.addEventListener('notificationclick', (event) => event.waitUntil(openApp(event.notification.data)));

async function openApp(notice) {
  const { clients, registration } = self;
  const home = new URL(registration.scope).pathname;
  const pages = await clients.matchAll({ type: 'window', includeUncontrolled: true });
  const page = pages.find(({ url }) => new URL(url).pathname === home);
  if (page) {
    page.postMessage({ type: 'NOTICE_TAPPED', notice });
    await page.focus();
  } else {
    await clients.openWindow(`./#${new URLSearchParams(notice)}`);
  }
  // Whoever has come for one has no use for the others.
  for (const other of await registration.getNotifications()) other.close();
}
