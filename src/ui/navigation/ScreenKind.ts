import type { ScreenID } from './ScreenID';

/** The screens of online play. */
export const CLIENT_SCREEN: readonly ScreenID[] = [
  'CLIENT_LOBBY',
  'CLIENT_SETTINGS',
  'CLIENT_SETTINGS_DEEP',
  'CLIENT_MATCH',
  'CLIENT_POOL',
];

/** The screens with a hand of cards along the bottom edge. */
const CARDS_SCREEN: readonly ScreenID[] = ['GAME', 'GAME_TUTORIAL', 'DAILY_QUEST_GAME', 'CLIENT_MATCH'];

/** The windows that cover the screen until they are closed. */
export const OVERLAY = [
  'OVERLAY_PICKER',
  'OVERLAY_REPORT',
  'OVERLAY_AUTH',
  'OVERLAY_KNOWLEDGE',
  'OVERLAY_PASSWORD_RESET',
  'OVERLAY_LEADERS',
  'OVERLAY_PROFILE',
  'OVERLAY_DELETE_PROFILE',
  'OVERLAY_CHAT',
  'OVERLAY_CHANGELOG',
  'OVERLAY_DQ_LEADERS',
  'OVERLAY_DQ_INFO',
  'OVERLAY_DQ_DETAILS',
] as const;

export type OverlayID = (typeof OVERLAY)[number];

export const isModal = (name: string): boolean =>
  name.startsWith('MODAL_ALERT') || name === 'THROBBER' || name === 'TOAST';

/**
 * Whether users close this window or layer themselves. The busy indicator and toasts disappear on their own.
 */
export const isClosedByUser = (name: string): boolean => name !== 'THROBBER' && name !== 'TOAST';

export const isOverlay = (name: string): name is OverlayID => OVERLAY.includes(name as OverlayID);

export const isCards = (name: string | null): boolean => CARDS_SCREEN.includes(name as ScreenID);
