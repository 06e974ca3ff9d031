import * as platform from '../src/platform/solver';

declare global {
  var solver: typeof platform;
}

globalThis.solver = platform;
