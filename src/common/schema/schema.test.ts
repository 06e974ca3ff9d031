/*
 * Round trips of the synchronised state within one process: one instance is filled like the
 * server's, encoded, and decoded into a second instance that stands for the app's copy. A full
 * encoding has to come first, because later ones hold only changes and need a state to apply to.
 */
import { MapSchema } from '@colyseus/schema';
import { expect, test, vi } from 'vitest';
import { LobbyMatchSchema, LobbyMatchUserSchema, LobbySchema } from './LobbySchema';
import { MatchSchema, MatchUserSchema } from './MatchSchema';
import { OfferSchema, RoundSchema } from './RoundSchema';

test('the client gets the whole state of a table, then its changes', () => {
  const server = new MatchSchema();
  const mirror = new MatchSchema();
  server.sides.set(
    'West',
    new MatchUserSchema().assign({ id: 7, username: 'Жан', lastOnline: 1_700_000_000_000 }),
  );
  Object.assign(server, { isStarted: true, pinCode: '0123', league: '1' });
  Object.assign(server.round, { current_bid: '006', player: -1, player1: '[0,12]' });
  server.round.turns.push(7, 31);
  server.round.offers.push(new OfferSchema().assign({ contract: 4, isGiveUp: false }));
  server.round.offers[0]!.requiredAccept.push(1, 2);
  server.pool.sumScoresBySide.set('West', -12.5);
  mirror.decode(server.encodeAll());
  expect(mirror.toJSON()).toEqual(server.toJSON());
  expect(mirror.sides.get('West')).toMatchObject({ id: 7, username: 'Жан', lastOnline: 1_700_000_000_000 });
  // Forgets the changes recorded so far, so that the next `encode` covers only what is altered
  // below.
  server.discardAllChanges();

  const onChange = vi.fn();
  mirror.round.onChange = onChange;
  // The old deal had the turns 7 and 31. The new one has none, so the mirror must end with an
  // empty list, not keep them.
  server.round = new RoundSchema();
  server.round.round_num = 1;
  server.pinCode = null;
  mirror.decode(server.encode());
  // `?? null` accepts a cleared text as either undefined or null.
  expect([mirror.round.round_num, [...mirror.round.turns], mirror.pinCode ?? null]).toEqual([1, [], null]);
  // The server has replaced the whole deal. The app's listener for changes of the deal still works.
  expect(onChange).toHaveBeenCalledOnce();
});

test('the client gets the tables of the lobby with their players', () => {
  const server = new LobbySchema();
  const table = new LobbyMatchSchema();
  // Only `id` is set here. The -1 and '' expected below come from the constructor, so defaults
  // must be transmitted too.
  table.onlineUsers.push(new LobbyMatchUserSchema().assign({ id: 3 }));
  table.botReplacedUsers.push(3);
  table.matchProgress = 0.25;
  server.matches = new MapSchema<LobbyMatchSchema>({ room: table });
  const mirror = new LobbySchema();
  mirror.decode(server.encodeAll());
  expect(mirror.matches.get('room')?.toJSON()).toMatchObject({
    matchProgress: 0.25,
    onlineUsers: [{ id: 3, attendance: -1, avatar: '' }],
    botReplacedUsers: [3],
  });
});
