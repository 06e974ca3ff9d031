import { action, observable } from 'mobx';

/** Where notices stand, in points from the edges of the screen. They grow from the top, or else from the bottom. */
export interface NoticePlace {
  readonly top?: number;
  readonly bottom?: number;
  /** Free on the left and right. */
  readonly side: number;
}

/** Of the tables that are drawn, the newest last. */
const tables = observable.array<() => NoticePlace>([], { deep: false });

/** On the table before the user; none where there is no table. */
export const findNoticePlace = (): NoticePlace | undefined => tables.at(-1)?.();

/** A table tells where notices cover nothing that is read or touched. The answer ends it. */
export const keepNoticesAt = action((place: () => NoticePlace): (() => void) => {
  tables.push(place);
  return action(() => void tables.remove(place));
});
