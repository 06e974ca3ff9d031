/**
 * Makes Vite's server pass these requests on to the game server at the URL `target`. It answers requests for
 * the app's files itself.
 */
export const proxyTo = (/** @type {string} */ target) => ({
  '^/(auth|avatars|changelog|config|daily|errors|game|join|leaders|password|reports|reset|stats|user)/': {
    target,
    ws: true,
  },
});
