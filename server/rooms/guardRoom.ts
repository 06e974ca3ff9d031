import type { Client, Room } from '@colyseus/core';
import { Allowance } from '../Allowance';

interface Receiver {
  _onMessage: (client: Client, bytes: number[]) => void;
}

/** So many messages in a second come from no game. */
const MOST_MESSAGES = 500;

/** So many complaints of a room get into the log in a minute. */
const MOST_COMPLAINTS = 10;

/**
 * Whatever a client sends, the others play on: what cannot be read or handled is dropped, and so is the connection of
 * who sends without end. An app that is cut off by that comes back by itself.
 */
export function guardRoom(room: Room): void {
  const receiver = room as unknown as Receiver;
  const receive = receiver._onMessage;
  const messages = new Allowance(MOST_MESSAGES, 1000);
  const complaints = new Allowance(MOST_COMPLAINTS, 60_000);
  receiver._onMessage = (client, bytes) => {
    if (!messages.take(client)) {
      client.leave();
      return;
    }
    try {
      receive.call(room, client, bytes);
    } catch (error) {
      if (!complaints.take(room)) return;
      console.warn(`WARN: a message to the room "${room.roomName}" was dropped:`, (error as Error).message);
    }
  };
}
