import { userAgent } from './deviceInfo';

/** Under which the app is known to each store; empty where it is in none. */
interface StoreIds {
  readonly apple: string;
  readonly android: string;
}

/** The page on which the app can be rated in the store of this device; empty where it is not there. */
export function storePage({ apple, android }: StoreIds): string {
  const isApple = /iPhone|iPad|Mac/.test(userAgent());
  if (isApple) return apple && `https://apps.apple.com/app/id${apple}?action=write-review`;
  return android && `https://play.google.com/store/apps/details?id=${android}`;
}
