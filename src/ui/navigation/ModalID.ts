/** What lies above screens and windows: the alerts by number, the busy layer and the toasts. */
export type ModalID = `MODAL_ALERT_${number}` | 'THROBBER' | 'TOAST';
