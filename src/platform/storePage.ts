import { userAgent } from './deviceInfo';

/** The app's id in each store; empty if it isn't there. */
interface StoreIds {
  readonly apple: string;
  readonly android: string;
}

/** The app's page in Apple's store on Apple devices, otherwise in Google's; empty if the app isn't there. */
export function storePage({ apple, android }: StoreIds): string {
  const isApple = /iPhone|iPad|Mac/.test(userAgent());
  if (isApple) return apple && `https://apps.apple.com/app/id${apple}?action=write-review`;
  return android && `https://play.google.com/store/apps/details?id=${android}`;
}
