import { action, observable } from 'mobx';
import { DisplayModel } from '../display/DisplayModel';

/**
 * Where notices appear: their distances from the edges of the screen, in points. They are lined up from `top`
 * downwards or, if it isn't set, from `bottom` upwards.
 */
export interface NoticePlace {
  readonly top?: number;
  readonly bottom?: number;
  /** The free space to the left and right of the notices. */
  readonly side: number;
  /** The free space to the right of the notices, if it differs from that to the left. */
  readonly right?: number;
}

/** Returns the place above a button at the lower edge of the screen. */
export const aboveButton = (): NoticePlace => ({ bottom: DisplayModel.safeAreaBottom + 72, side: 16 });

/** The places that views have chosen for notices. The view that appeared last counts. */
const screens = observable.array<() => NoticePlace>([], { deep: false });

/** The place for notices on the current screen, or `undefined` if it hasn't chosen one. */
export const findNoticePlace = (): NoticePlace | undefined => screens.at(-1)?.();

/**
 * Keeps notices at a place where they cover nothing that the user wants to read or touch. Call this when a
 * view appears, and the returned function when the view disappears.
 */
export const keepNoticesAt = action((place: () => NoticePlace): (() => void) => {
  screens.push(place);
  return action(() => void screens.remove(place));
});
