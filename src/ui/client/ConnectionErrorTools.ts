import type { ConnectionError } from './ConnectionError';

const NAMES: Readonly<Record<ConnectionError['type'], string>> = {
  GENERIC: 'Generic',
  LOBBY_ERROR: 'Lobby',
  SERVER_MESSAGE: 'Server message',
  ROOM_CREATE: 'Room create',
  ROOM_ENTER: 'Room enter',
  LEAVE_BY_ERROR: 'Leave by error',
  LEAVE_BY_SERVER: 'Leave by server',
};

/** The error as one line for the statistics of the app's use. */
export const format = (error: ConnectionError): string =>
  `[${NAMES[error.type]}] ${'e' in error ? `${error.e.code}:${error.e.message}` : error.m}`;
