/** The dialogs of the table. Of each there is one at most. */
export type DialogID =
  | 'TRADE_PANEL'
  | 'DROP_CONFIRM'
  | 'GIVEUP_CONFIRM'
  | 'TRADE_REPLY'
  | 'WHIST_TYPE_SELECT'
  | 'OFFER_RESPONSE'
  | 'SKIP_ROUND'
  | 'PANEL_OFFERS'
  | 'ROUND_COMPLETE'
  | 'ROUND_LOG_PANEL_MODAL'
  | 'WINDOW'
  | 'CONFIRM'
  | 'THROBBER';
