import type { animate } from '../../platform/animation';

/** The animation with which a bubble appears: it rises to its place from a little below. */
export const RISE: [frames: Parameters<typeof animate>[1], timing: Parameters<typeof animate>[2]] = [
  [{ opacity: 0, transform: 'translateY(40px)' }, {}],
  { duration: 200, easing: 'linear' },
];
