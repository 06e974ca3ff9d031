// Part of the app's service worker. An invitation link opens the app even if the server can't be reached.
addEventListener('fetch', (event) => {
  const { pathname, search } = new URL(event.request.url);
  const room = event.request.mode === 'navigate' && /\/join\/([\w-]+)\/?$/.exec(pathname)?.[1];
  // The query contains the PIN code of a private table.
  if (room) event.respondWith(Response.redirect(`./#matches/${room}${search}`));
});
