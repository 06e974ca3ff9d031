// Part of the app's service worker. Opens the app when the user taps a notification, and tells it which one.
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
  // The user is in the app now and doesn't need the other notifications any more.
  for (const other of await registration.getNotifications()) other.close();
}
