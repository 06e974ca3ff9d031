/** The room that a link invites to, as in "https://example.org/matches/Ab3-x?from=mail". */
export const extractRoomId = (link: string): string | undefined =>
  /matches\/([\w-]+)(?:[/?#]|$)/.exec(link)?.[1];
