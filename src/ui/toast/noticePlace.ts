import { action, observable } from 'mobx';

/** Where notices stand, in points from the edges of the screen. They grow from the top, or else from the bottom. */
export interface NoticePlace {
  readonly top?: number;
  readonly bottom?: number;
  /** Free on the left and right. */
  readonly side: number;
}

/** Of the tables and lists that are drawn, the newest last. */
const screens = observable.array<() => NoticePlace>([], { deep: false });

/** On the screen before the user; none where it has no place of its own. */
export const findNoticePlace = (): NoticePlace | undefined => screens.at(-1)?.();

/** A screen tells where notices cover nothing that is read or touched. The answer ends it. */
export const keepNoticesAt = action((place: () => NoticePlace): (() => void) => {
  screens.push(place);
  return action(() => void screens.remove(place));
});
