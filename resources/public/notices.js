// Part of the app's service worker: a tapped notice brings the app back, and tells it which one it was.
self.addEventListener('notificationclick', (event) => {
  const { notification } = event;
  notification.close();
  event.waitUntil(
    self.clients.matchAll({ type: 'window', includeUncontrolled: true }).then(async ([page]) => {
      if (!page) return self.clients.openWindow('./');
      page.postMessage({ type: 'NOTICE_TAPPED', notice: notification.data });
      return page.focus();
    }),
  );
});
