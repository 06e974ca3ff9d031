interface Failure {
  readonly code: number;
  readonly message: string;
}

/** An error in online play, with the failure of a request (`e`) or a text that describes it (`m`). */
export type ConnectionError =
  | { readonly type: 'GENERIC' | 'LOBBY_ERROR' | 'ROOM_CREATE' | 'ROOM_ENTER'; readonly e: Failure }
  | { readonly type: 'SERVER_MESSAGE' | 'LEAVE_BY_ERROR' | 'LEAVE_BY_SERVER'; readonly m: string };
