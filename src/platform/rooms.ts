import { Room } from 'colyseus.js';
import { monotonicNow } from './clock';
import { post, postTwoWays } from './http';
import { insist } from './insist';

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
  /** After each change. */
  onState(listener: (state: State) => void): () => void;
  onError(listener: (error: RoomError) => void): () => void;
  /** Once, when the connection has closed for whatever reason. */
  onClose(listener: () => void): () => void;

  send(type: string, payload: string): void;
  /** Says goodbye. Done once the connection has closed; a dead one is given up after two seconds. */
  leave(): Promise<void>;
  /** Ends the connection without a goodbye, since another one has taken its place. Nothing more comes from it. */
  drop(): void;
}

/**
 * Each way into a room is done with its first state. It rejects when the server refuses or cannot be reached, and when the
 * signal calls it off; as long as there is no answer, it goes on asking.
 */
export interface RoomClient {
  joinOrCreate<State>(name: string, options: object, signal: AbortSignal): Promise<GameRoom<State>>;
  create<State>(name: string, options: object, signal: AbortSignal): Promise<GameRoom<State>>;
  joinById<State>(id: string, options: object, signal: AbortSignal): Promise<GameRoom<State>>;
}

/** The way to the rooms of the server at an address that begins with "ws". Nothing is sent before the first room. */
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

/** The server keeps a place for a few seconds. */
interface Reservation {
  readonly sessionId: string;
  readonly room: { readonly name: string; readonly roomId: string; readonly processId: string };
}

/**
 * A connection that is silent for longer is dead, in ms; on a slow line it has three times what the answer before took. With each
 * try it has longer: nothing is heard of a large state before all of it is there.
 */
const MIN_PATIENCE = 3000;
const MAX_PATIENCE = 15_000;

/** One connection at a time: the server takes the newest for the one that counts. */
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

/** What is no answer of the game server, like a proxy's while it starts anew, tells that it was not reached. */
async function reserve({ endpoint, way, options }: Request, signal: AbortSignal): Promise<Reservation> {
  let answer: Partial<Reservation> & { readonly code?: number; readonly error?: string };
  try {
    // Each question for a new room would make one.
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

/** False when the room stays silent. */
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

/** Connections break with codes from 1000 on, which tell nothing. All others are the server's. */
const isReason = (code: unknown): code is number => typeof code === 'number' && (code < 500 || code > 4200);

const toRoomError = ({ code, message }: { readonly code?: unknown; readonly message?: unknown }): RoomError =>
  new RoomError(isReason(code) ? code : 0, String(message ?? ''));

const READY_STATES = ['connecting', 'open', 'closing', 'closed'] as const;

/** So long may the goodbye take, in ms. After a phone has slept, a dead connection would never close. */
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
    // It reads the state by the server's own list of fields, which may be a newer one.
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
