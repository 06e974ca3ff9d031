/** An empty page that makes the advertisements available to tests and to the browser's console. */
import * as platform from '../src/platform/ads';

declare global {
  var adsOf: typeof platform.adsOf;
}

globalThis.adsOf = platform.adsOf;
