/** Makes Vite pass on requests for the server to its URL, and answer those for the app's files itself. */
export const proxyTo = (/** @type {string} */ target) => ({
  '^/(auth|avatars|changelog|config|daily|errors|game|join|leaders|password|reports|reset|stats|user)/': {
    target,
    ws: true,
  },
});
