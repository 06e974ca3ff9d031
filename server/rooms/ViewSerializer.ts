import { type Client, ClientState, Protocol, type Serializer } from '@colyseus/core';
import { MatchSchema } from '../../src/common/schema/MatchSchema';
import { describeFields } from './describeFields';

/**
 * Gives every client of a match a state of its own, which never holds what its user may not see. To a client it is the
 * one state of the room.
 */
export class ViewSerializer implements Serializer<MatchSchema> {
  readonly id = 'schema';
  readonly #views = new WeakMap<Client, MatchSchema>();
  static #handshake?: number[];

  constructor(private readonly show: (state: MatchSchema, client: Client) => void) {}

  reset(): void {}

  /** For a client that has just come in. */
  getFullState(client: Client): number[] {
    const view = new MatchSchema();
    this.show(view, client);
    this.#views.set(client, view);
    const bytes = view.encodeAll();
    view.discardAllChanges();
    return bytes;
  }

  applyPatches(clients: readonly Client[]): boolean {
    for (const client of clients) {
      const view = this.#views.get(client);
      if (!view || client.state !== ClientState.JOINED || !isOpen(client)) continue;
      this.show(view, client);
      const bytes = view.encode();
      if (bytes.length === 0) continue;
      gather(client);
      client.raw([Protocol.ROOM_STATE_PATCH, ...bytes]);
      view.discardAllChanges();
    }
    return true;
  }

  handshake(): number[] {
    return (ViewSerializer.#handshake ??= describeFields(new MatchSchema()));
  }
}

/** The library complains of each message to a connection that has just broken. */
export const isOpen = (client: Client): boolean => client.readyState === 1;

interface Socket {
  cork(): void;
  uncork(): void;
}

const gathering = new WeakSet<Socket>();

/** What a client is sent in one step leaves in one piece, which costs the system a fraction. */
export function gather(client: Client): void {
  const socket = (client.ref as unknown as { readonly _socket?: Socket })._socket;
  if (!socket || gathering.has(socket)) return;
  gathering.add(socket);
  socket.cork();
  setImmediate(() => {
    gathering.delete(socket);
    socket.uncork();
  });
}
