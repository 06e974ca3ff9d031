/** What writes a line into the log. */
const LOG_CALL =
  /(?<![\w.$])(console\.(?:log|info|warn|error)|logEvent|crashReporter\(\)\.(?:log|recordError))\(/g;

/** These hand on what others tell. */
const FORWARDERS = /\/platform\/(diagnostics|traceLog)\.ts$/;

/**
 * Each call that logs first notes where it stands in the source: in the built app nothing else would tell.
 * @type {import('vite').Plugin}
 */
export const logPlaces = {
  name: 'log-places',
  enforce: 'pre',
  transform(code, id) {
    const file = /\/src\/(.+\.tsx?)$/.exec(id)?.[1];
    if (!file || file.includes('.test.') || FORWARDERS.test(id)) return undefined;
    const lineOf = (/** @type {number} */ offset) => code.slice(0, offset).split('\n').length;
    const noted = code.replace(
      LOG_CALL,
      (_, call, offset) => `(globalThis.logPlace='${file}:${lineOf(offset)}',${call})(`,
    );
    return noted === code ? undefined : { code: noted, map: null };
  },
};
