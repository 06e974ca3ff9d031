/** Dialogs that leave the table usable. */
export const NON_MODAL: readonly string[] = [
  'CONFIRM',
  'DROP_CONFIRM',
  'TRADE_REPLY',
  'WHIST_TYPE_SELECT',
  'TRADE_PANEL',
  'ROUND_COMPLETE',
  'SKIP_ROUND',
  'OFFER_RESPONSE',
  'QUEST_CONTROLS',
];

/**
 * Dialogs that ask no question. `DialogModel` doesn't count them as open, so Back ignores them and the user's
 * cards stay enabled.
 */
export const PASSIVE: readonly string[] = ['CONFIRM', 'THROBBER', 'QUEST_CONTROLS'];

/** Dialogs with information that the user has asked for. They stay open when the next deal begins. */
export const INFORMATION: readonly string[] = ['WINDOW', 'ROUND_LOG_PANEL_MODAL'];

/** Panels at the bottom of the table. The user's cards move up to stay readable above them. */
export const PANELS: readonly string[] = [
  'DROP_CONFIRM',
  'GIVEUP_CONFIRM',
  'TRADE_REPLY',
  'WHIST_TYPE_SELECT',
  'SKIP_ROUND',
  'OFFER_RESPONSE',
  'PANEL_OFFERS',
];
