import type { Schema } from '@colyseus/schema';
import { Client, type Room } from 'colyseus.js';

/** Why a room cannot be entered, or what went wrong in it. Code 0 tells that the server was not reached. */
export class RoomError extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
    this.name = 'RoomError';
  }
}

/** A room of the game server, with the state that the server keeps up to date. */
export interface GameRoom<State> {
  readonly id: string;
  /** The same object all the time; the server changes it. */
  readonly state: State;
  readonly readyState: 'connecting' | 'open' | 'closing' | 'closed';

  /** Each of these answers how to end the listening. */
  onMessage(type: string, listener: (payload: unknown) => void): () => void;
  /** After the first state and each change. */
  onState(listener: (state: State) => void): () => void;
  onError(listener: (error: RoomError) => void): () => void;
  /** Once, when the connection has closed for whatever reason. */
  onClose(listener: () => void): () => void;

  send(type: string, payload: string): void;
  /** Says goodbye. Done once the connection has closed; a dead one is given up after two seconds. */
  leave(): Promise<void>;
}

type StateType<State> = new () => State;

export interface RoomClient {
  joinOrCreate<State extends Schema>(
    name: string,
    options: object,
    stateType: StateType<State>,
  ): Promise<GameRoom<State>>;
  create<State extends Schema>(
    name: string,
    options: object,
    stateType: StateType<State>,
  ): Promise<GameRoom<State>>;
  joinById<State extends Schema>(
    id: string,
    options: object,
    stateType: StateType<State>,
  ): Promise<GameRoom<State>>;
}

/** The way to the rooms of the server at an address that begins with "ws". Nothing is sent before the first room. */
export function createRoomClient(endpoint: string): RoomClient {
  const client = new Client(endpoint);
  return {
    joinOrCreate: (name, options, stateType) => enter(client.joinOrCreate(name, options, stateType)),
    create: (name, options, stateType) => enter(client.create(name, options, stateType)),
    joinById: (id, options, stateType) => enter(client.joinById(id, options, stateType)),
  };
}

async function enter<State>(request: Promise<Room<State>>): Promise<GameRoom<State>> {
  try {
    return new OpenRoom(await request);
  } catch (error) {
    throw toRoomError(error as Partial<RoomError>);
  }
}

/** A connection breaks with a code of the protocol below, which tells nothing; all others are the server's. */
const isReason = (code: unknown): code is number => typeof code === 'number' && (code < 1000 || code >= 4000);

const toRoomError = ({ code, message }: { readonly code?: unknown; readonly message?: unknown }): RoomError =>
  new RoomError(isReason(code) ? code : 0, String(message ?? ''));

const READY_STATES = ['connecting', 'open', 'closing', 'closed'] as const;

/** So long may the goodbye take, in ms. After a phone has slept, a dead connection would never close. */
const GOODBYE = 2000;

class Listeners<T> {
  readonly #listeners = new Set<(value: T) => void>();

  readonly add = (listener: (value: T) => void): (() => void) => {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };

  readonly tell = (value: T): void => {
    for (const listener of [...this.#listeners]) listener(value);
  };
}

class OpenRoom<State> implements GameRoom<State> {
  readonly id: string;
  readonly state: State;
  readonly #messages = new Listeners<{ readonly type: unknown; readonly payload: unknown }>();
  readonly #states = new Listeners<State>();
  readonly #errors = new Listeners<RoomError>();
  readonly #closings = new Listeners<void>();
  #isClosed = false;

  constructor(private readonly room: Room<State>) {
    this.id = room.id;
    this.state = room.state;
    room.onMessage('*', (type, payload) => this.#isClosed || this.#messages.tell({ type, payload }));
    room.onStateChange((state) => this.#isClosed || this.#states.tell(state));
    room.onError((code, message) => this.#isClosed || this.#errors.tell(toRoomError({ code, message })));
    room.onLeave(() => this.#close());
  }

  get readyState() {
    return this.#isClosed ? 'closed' : READY_STATES[this.#socket.readyState]!;
  }

  get #socket(): WebSocket {
    return this.room.connection.transport.ws;
  }

  onMessage = (type: string, listener: (payload: unknown) => void): (() => void) =>
    this.#messages.add((message) => message.type === type && listener(message.payload));

  onState = this.#states.add;
  onError = this.#errors.add;
  onClose = this.#closings.add;

  send = (type: string, payload: string): void => {
    if (this.readyState === 'open') this.room.send(type, payload);
  };

  leave = async (): Promise<void> => {
    if (this.#isClosed) return;
    const closed = new Promise<void>((resolve) => this.onClose(resolve));
    if (this.readyState === 'open') void this.room.leave();
    const timer = setTimeout(() => {
      this.#socket.close();
      this.#close();
    }, GOODBYE);
    await closed;
    clearTimeout(timer);
  };

  #close(): void {
    if (this.#isClosed) return;
    this.#isClosed = true;
    this.#closings.tell();
  }
}
