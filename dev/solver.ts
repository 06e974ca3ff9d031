/** An empty page that makes the solver available to tests and to the browser's console. */
import * as platform from '../src/platform/solver';

declare global {
  var solver: typeof platform;
}

globalThis.solver = platform;
