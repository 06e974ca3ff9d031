import type { Invitation } from '../../modules/persistence/data/Invitation';

/** Returns the table that an invitation link leads to, as in "https://example.org/matches/Ab3-x?pin=1234". */
export function readInvitation(link: string): Invitation | undefined {
  const [, room, pinCode = ''] = /matches\/([\w-]+)(?:\?pin=(\d+)|[/?#]|$)/.exec(link) ?? [];
  return room === undefined ? undefined : { room, pinCode };
}
