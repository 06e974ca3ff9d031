import { type Client, ClientState, Protocol, type Room, type Serializer } from '@colyseus/core';
import type { LobbySchema } from '../../src/common/schema/LobbySchema';
import { monotonicNow } from '../../src/platform/clock';
import * as limits from '../limits';
import { describeFields } from './describeFields';
import { isOpen } from './ViewSerializer';

/** A change of the state begins at its root, also when it stands behind others. */
const AT_ROOT = Buffer.of(255, 0);

/**
 * Tells every client of the lobby the same. To put a thousand tables together takes a tenth of a second, so whoever comes in
 * is sent what somebody before was sent, and the changes since then.
 */
export class LobbySerializer implements Serializer<LobbySchema> {
  readonly id = 'schema';
  #handshake?: number[];
  #whole?: Buffer;
  /** Beyond this size it is put together anew, without what has changed several times. */
  #maxBytes = 0;
  /** Until then changes wait, and of several to the same table the last is told. */
  #pauseEnd = 0;

  constructor(private readonly room: Room<LobbySchema>) {
    // The library would make a list of the bytes for each client, which takes as long again.
    const sendFullState = (client: Client) => client.enqueueRaw(this.getFullState());
    Object.assign(room, { sendFullState });
  }

  reset(): void {}

  /** With the byte that tells what it is. */
  getFullState(): Buffer {
    if (!this.#whole) {
      this.#whole = Buffer.concat([Buffer.of(Protocol.ROOM_STATE), Buffer.from(this.room.state.encodeAll())]);
      this.#maxBytes = 2 * this.#whole.length + 10_000;
    }
    return this.#whole;
  }

  applyPatches(clients: readonly Client[]): boolean {
    const now = monotonicNow();
    if (now < this.#pauseEnd) return false;
    const changes = Buffer.from(this.room.state.encode());
    this.room.state.discardAllChanges();
    if (changes.length === 0) return false;
    const { most, within } = limits.LOBBY_BYTES;
    const { size } = this.room.state.matches;
    this.#pauseEnd = now + Math.max((changes.length / most) * within, size * limits.LOBBY_PAUSE_PER_TABLE);
    const patch = Buffer.concat([Buffer.of(Protocol.ROOM_STATE_PATCH), changes]);
    for (const client of clients) {
      if (client.state === ClientState.JOINED && isOpen(client)) client.raw(patch);
    }
    this.#whole &&= Buffer.concat([this.#whole, AT_ROOT, changes]);
    if (this.#whole && this.#whole.length > this.#maxBytes) this.#whole = undefined;
    return true;
  }

  handshake(): number[] {
    return (this.#handshake ??= describeFields(this.room.state));
  }
}
