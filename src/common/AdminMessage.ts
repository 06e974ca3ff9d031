/** An administrator's announcement: the server restarts soon. */
export type AdminMessage = { readonly type: 'RESTART_IMMINENT' };
