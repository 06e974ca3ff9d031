import { Room } from 'colyseus.js';
import { monotonicNow } from './clock';
import { post, postTwoWays } from './http';
import { insist } from './insist';

// Connects the app to the rooms on the server: the lobby and the tables. Nothing else in the app uses the
// room library.
//
// Entering a room takes two steps. First, a request reserves a seat; if there is no answer, it is repeated
// (see `insist`). Then a WebSocket is opened with that reservation, and the server sends the state of the
// room. If nothing arrives for a while, the connection is dropped and both steps begin again.

/**
 * Why the app can't enter a room, or what has failed while it was there. Code 0 means that the server or the
 * connection has failed.
 */
export class RoomError extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
    this.name = 'RoomError';
  }
}

/** A room on the server that the app has entered. The server keeps its state up to date. */
export interface GameRoom<State> {
  readonly id: string;
  /** The state of the room. This is always the same object: changes from the server are written into it. */
  readonly state: State;
  readonly readyState: 'connecting' | 'open' | 'closing' | 'closed';

  /**
   * Calls `listener` for each message of this type. Like the other `on…` functions, returns a function that
   * removes the listener.
   */
  onMessage(type: string, listener: (payload: unknown) => void): () => void;
  /** Calls `listener` after each change of the room's state. */
  onState(listener: (state: State) => void): () => void;
  onError(listener: (error: RoomError) => void): () => void;
  /** Calls `listener` once, when the connection has closed for whatever reason. */
  onClose(listener: () => void): () => void;

  send(type: string, payload: string): void;
  /**
   * Tells the server that the user is leaving. Resolves when the connection has closed, within two seconds.
   */
  leave(): Promise<void>;
  /**
   * Closes the connection at once, without telling the server that the user is leaving. After that, only the
   * listeners of `onClose` are called.
   */
  drop(): void;
}

/**
 * Enters rooms. Each function resolves when the state of the room has arrived. It rejects if the server
 * refuses or can't be reached, or if `signal` is aborted. If the server doesn't answer, the request is
 * repeated. Only `create` doesn't do this, because a second request would open a second table.
 */
export interface RoomClient {
  joinOrCreate<State>(name: string, options: object, signal: AbortSignal): Promise<GameRoom<State>>;
  create<State>(name: string, options: object, signal: AbortSignal): Promise<GameRoom<State>>;
  joinById<State>(id: string, options: object, signal: AbortSignal): Promise<GameRoom<State>>;
}

/** Prepares access to the rooms at a URL that begins with "ws". Nothing is sent until a room is entered. */
export function createRoomClient(endpoint: string): RoomClient {
  return {
    joinOrCreate: (name, options, signal) =>
      enter({ endpoint, way: `joinOrCreate/${name}`, options }, signal),
    create: (name, options, signal) => enter({ endpoint, way: `create/${name}`, options }, signal),
    joinById: (id, options, signal) => enter({ endpoint, way: `joinById/${id}`, options }, signal),
  };
}

interface Request {
  readonly endpoint: string;
  readonly way: string;
  readonly options: object;
}

/** A reserved seat in a room. The server keeps it for a few seconds. */
interface Reservation {
  readonly sessionId: string;
  readonly room: { readonly name: string; readonly roomId: string; readonly processId: string };
}

/**
 * How long to wait for the state of a room before the connection counts as dead, in ms. The first attempt
 * waits for `MIN_PATIENCE` plus three times as long as the reservation took: this shows how slow the
 * connection is. Each further attempt waits longer, up to `MAX_PATIENCE`. The state may be large, and the app
 * only notices it when all of it has arrived.
 */
const MIN_PATIENCE = 3000;
const MAX_PATIENCE = 15_000;

/** Enters a room. Uses one connection at a time, because only the newest counts for the server. */
async function enter<State>(request: Request, signal: AbortSignal): Promise<GameRoom<State>> {
  let { way } = request;
  for (let attempt = 1; ; attempt++) {
    const start = monotonicNow();
    const ask = (each: AbortSignal) => reserve({ ...request, way }, each);
    const place = await (way.startsWith('create/') ? ask(signal) : insist(ask, signal));
    const patience = Math.min(attempt * (MIN_PATIENCE + 3 * (monotonicNow() - start)), MAX_PATIENCE);
    signal.throwIfAborted();
    const room = new OpenRoom<State>(request.endpoint, place);
    let isThere = false;
    try {
      isThere = await hasState(room, patience, signal);
      if (isThere) return room;
    } finally {
      if (!isThere) room.drop();
    }
    way = `joinById/${place.room.roomId}`;
  }
}

/**
 * Reserves a seat in a room. Throws an error with code 0 if the server can't be reached, or if something else
 * answers, such as a proxy while the server restarts.
 */
async function reserve({ endpoint, way, options }: Request, signal: AbortSignal): Promise<Reservation> {
  let answer: Partial<Reservation> & { readonly code?: number; readonly error?: string };
  try {
    // A request for a new table must not be sent twice, or it would open two.
    const ask = way.startsWith('create/') ? post : postTwoWays;
    const url = `${endpoint}/matchmake/${way}`.replace(/^ws/, 'http');
    const { text } = await ask(url, JSON.stringify(options), signal);
    answer = JSON.parse(text);
  } catch (error) {
    signal.throwIfAborted();
    throw new RoomError(0, String(error));
  }
  const { sessionId, room, code, error } = answer;
  if (!sessionId || !room) throw toRoomError({ code, message: error });
  return { sessionId, room };
}

/** Waits up to `patience` ms for the state of a room. Returns whether it has arrived. */
async function hasState<State>(
  room: GameRoom<State>,
  patience: number,
  signal: AbortSignal,
): Promise<boolean> {
  const ends: (() => void)[] = [];
  try {
    return await new Promise<boolean>((resolve, reject) => {
      const timer = setTimeout(() => resolve(false), patience);
      const callOff = () => reject(signal.reason);
      signal.addEventListener('abort', callOff);
      ends.push(
        () => clearTimeout(timer),
        () => signal.removeEventListener('abort', callOff),
        room.onState(() => resolve(true)),
        room.onError(reject),
        room.onClose(() => reject(new RoomError(0, 'the connection has closed'))),
      );
    });
  } finally {
    for (const end of ends) end();
  }
}

/**
 * Whether an error code tells why the server has refused something. Codes from 500 to 4200 only say that the
 * server or the connection has failed.
 */
const isReason = (code: unknown): code is number => typeof code === 'number' && (code < 500 || code > 4200);

const toRoomError = ({ code, message }: { readonly code?: unknown; readonly message?: unknown }): RoomError =>
  new RoomError(isReason(code) ? code : 0, String(message ?? ''));

const READY_STATES = ['connecting', 'open', 'closing', 'closed'] as const;

/** How long leaving a room may take, in ms. A connection that died while a phone slept would never close. */
const LEAVE_TIMEOUT = 2000;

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
  readonly #messages = new Listeners<{ readonly type: unknown; readonly payload: unknown }>();
  readonly #states = new Listeners<State>();
  readonly #errors = new Listeners<RoomError>();
  readonly #closings = new Listeners<void>();
  #isClosed = false;

  readonly #room: Room<State>;

  constructor(endpoint: string, { sessionId, room: place }: Reservation) {
    // No schema class is passed to the library. It then uses the list of fields that the server sends, which
    // may be newer than this app.
    const room = new Room<State>(place.name);
    this.#room = room;
    this.id = place.roomId;
    room.connect(`${endpoint}/${place.processId}/${place.roomId}?sessionId=${sessionId}`);
    room.onMessage('*', (type, payload) => this.#isClosed || this.#messages.tell({ type, payload }));
    room.onStateChange((state) => this.#isClosed || this.#states.tell(state));
    room.onError((code, message) => this.#isClosed || this.#errors.tell(toRoomError({ code, message })));
    room.onLeave(() => this.#close());
  }

  get state(): State {
    return this.#room.state;
  }

  get readyState() {
    return this.#isClosed ? 'closed' : READY_STATES[this.#socket.readyState]!;
  }

  get #socket(): WebSocket {
    return this.#room.connection.transport.ws;
  }

  onMessage = (type: string, listener: (payload: unknown) => void): (() => void) =>
    this.#messages.add((message) => message.type === type && listener(message.payload));

  onState = this.#states.add;
  onError = this.#errors.add;
  onClose = this.#closings.add;

  send = (type: string, payload: string): void => {
    if (this.readyState === 'open') this.#room.send(type, payload);
  };

  leave = async (): Promise<void> => {
    if (this.#isClosed) return;
    const closed = new Promise<void>((resolve) => this.onClose(resolve));
    if (this.readyState === 'open') void this.#room.leave();
    const timer = setTimeout(this.drop, LEAVE_TIMEOUT);
    await closed;
    clearTimeout(timer);
  };

  drop = (): void => {
    this.#close();
    this.#socket.close();
  };

  #close(): void {
    if (this.#isClosed) return;
    this.#isClosed = true;
    this.#closings.tell();
  }
}
