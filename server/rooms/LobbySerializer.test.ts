import { type Client, ClientState, type Room } from '@colyseus/core';
import { expect, onTestFinished, test, vi } from 'vitest';
import { LobbyMatchSchema, LobbySchema } from '../../src/common/schema/LobbySchema';
import * as limits from '../limits';
import { LobbySerializer } from './LobbySerializer';

function openLobby() {
  vi.useFakeTimers({ toFake: ['performance'] });
  onTestFinished(() => void vi.useRealTimers());
  const state = new LobbySchema();
  const lobby = new LobbySerializer({ state } as unknown as Room<LobbySchema>);
  const heard: Buffer[] = [];
  const raw = (patch: Buffer) => heard.push(patch);
  const client = { state: ClientState.JOINED, readyState: 1, raw } as unknown as Client;
  return { state, lobby, heard, client };
}

test('with a thousand tables the lobby is updated at most once a second', () => {
  const { state, lobby, heard, client } = openLobby();
  for (let table = 0; table < 1000; table++) state.matches.set(`table ${table}`, new LobbyMatchSchema());
  for (let time = 0; time < 40; time++) {
    state.matches.set('table 0', new LobbyMatchSchema().assign({ created: time }));
    lobby.applyPatches([client]);
    vi.advanceTimersByTime(250);
  }
  expect(heard.length).toBeLessThanOrEqual(10);
});

test("constant changes to hundreds of tables don't use up the players' bandwidth, and the last one arrives", () => {
  const { state, lobby, heard, client } = openLobby();
  const shown = new LobbySchema();
  shown.decode([...lobby.getFullState().subarray(1)]);
  const change = (created: number) => {
    for (let table = 0; table < 300; table++) {
      state.matches.set(`table ${table}`, new LobbyMatchSchema().assign({ created }));
    }
    lobby.applyPatches([client]);
    vi.advanceTimersByTime(250);
  };
  const seconds = 10;
  for (let time = 1; time <= 4 * seconds; time++) change(time);
  const sum = heard.reduce((all, { length }) => all + length, 0);
  expect(sum).toBeLessThan(limits.LOBBY_BYTES.most * seconds + heard[0]!.length);
  vi.advanceTimersByTime(10_000);
  lobby.applyPatches([client]);
  for (const patch of heard) shown.decode([...patch.subarray(1)]);
  expect(shown.toJSON()).toEqual(state.toJSON());
});
