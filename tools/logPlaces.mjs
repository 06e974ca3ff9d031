/** Matches calls that write a line to the log. */
const LOG_CALL =
  /(?<![\w.$])(console\.(?:log|info|warn|error)|logEvent|crashReporter\(\)\.(?:log|recordError))\(/g;

/** These files log what other files tell them. Their own places would be of no use. */
const FORWARDERS = /\/platform\/(diagnostics|traceLog)\.ts$/;

/**
 * Makes each call that logs something also log its place in the source. In the built app, there would be no
 * other way to find out.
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
