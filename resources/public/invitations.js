// Part of the app's service worker. An invitation link opens the app even if the server can't be reached.
addEventListener('fetch', (event) => {
  const { pathname, search } = new URL(event.request.url);
  const room = event.request.mode === 'navigate' && /\/join\/([\w-]+)\/?$/.exec(pathname)?.[1];
  // For a private table, `search` contains the PIN code, so it is passed on, too.
  if (room) event.respondWith(Response.redirect(`./#matches/${room}${search}`));
});
