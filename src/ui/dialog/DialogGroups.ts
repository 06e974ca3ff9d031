/** Beside these the table stays in reach. */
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

/** They ask for nothing: Back does not close them, and cards are played beside them. */
export const PASSIVE: readonly string[] = ['CONFIRM', 'THROBBER', 'QUEST_CONTROLS'];

/** Panels for which the table makes room, so that the user's cards can be read. */
export const PANELS: readonly string[] = [
  'DROP_CONFIRM',
  'GIVEUP_CONFIRM',
  'TRADE_REPLY',
  'WHIST_TYPE_SELECT',
  'SKIP_ROUND',
  'OFFER_RESPONSE',
  'PANEL_OFFERS',
];
