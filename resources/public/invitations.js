// Part of the app's service worker: an invitation opens the app as the server would, which may be out of reach.
addEventListener('fetch', (event) => {
  const { mode, url } = event.request;
  const room = mode === 'navigate' && /\/join\/([\w-]+)\/?$/.exec(new URL(url).pathname)?.[1];
  if (room) event.respondWith(Response.redirect(`./#matches/${room}`));
});
