// Part of the app's service worker: an invitation opens the app as the server would, which may be out of reach.
addEventListener('fetch', (event) => {
  const { pathname, search } = new URL(event.request.url);
  const room = event.request.mode === 'navigate' && /\/join\/([\w-]+)\/?$/.exec(pathname)?.[1];
  // The query holds the code of a private table.
  if (room) event.respondWith(Response.redirect(`./#matches/${room}${search}`));
});
