import * as platform from '../src/platform/ads';

declare global {
  var adsOf: typeof platform.adsOf;
}

globalThis.adsOf = platform.adsOf;
