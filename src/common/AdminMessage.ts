/** An announcement by an administrator: the server will restart soon. */
export type AdminMessage = { readonly type: 'RESTART_IMMINENT' };
