/** Names of what lies above all screens and windows: alerts, the busy indicator and toasts. */
export type ModalID = `MODAL_ALERT_${number}` | 'THROBBER' | 'TOAST';
