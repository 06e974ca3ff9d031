import type { Client, Room } from '@colyseus/core';

interface Receiver {
  _onMessage: (client: Client, bytes: number[]) => void;
}

/** Whatever a client sends, the others play on: what cannot be read or handled is dropped. */
export function guardRoom(room: Room): void {
  const receiver = room as unknown as Receiver;
  const receive = receiver._onMessage;
  receiver._onMessage = (client, bytes) => {
    try {
      receive.call(room, client, bytes);
    } catch (error) {
      console.warn(`WARN: a message to the room "${room.roomName}" was dropped:`, (error as Error).message);
    }
  };
}
