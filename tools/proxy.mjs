/** Leads what is meant for the servers to their address, and leaves the app's files to Vite. */
export const proxyTo = (/** @type {string} */ target) => ({
  '^/(auth|avatars|changelog|config|daily|errors|game|join|leaders|password|reports|reset|stats|user)/': {
    target,
    ws: true,
  },
});
