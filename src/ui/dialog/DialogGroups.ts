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

/** Panels no higher than a row of cards: the table stays where it is. */
export const PANEL_LOW: readonly string[] = [
  'DROP_CONFIRM',
  'GIVEUP_CONFIRM',
  'TRADE_REPLY',
  'WHIST_TYPE_SELECT',
];

/** Panels with a title: the table makes room. */
export const PANEL_HIGH: readonly string[] = ['SKIP_ROUND', 'OFFER_RESPONSE'];
