import { action, computed, observableRef, reaction, when } from 'mobx';
import type { ClientMessage } from '../../../common/ClientMessage';
import { Config } from '../../../common/Config';
import { ConventionData } from '../../../common/data/ConventionData';
import type { GameLeague } from '../../../common/data/GameLeague';
import { isRefusedFor } from '../../../common/refusals';
import type { ServerMessage } from '../../../common/ServerMessage';
import type { MatchSchema } from '../../../common/schema/MatchSchema';
import * as TaggedTextReader from '../../../common/TaggedTextReader';
import * as TaggedTextWriter from '../../../common/TaggedTextWriter';
import { PIN_CODE_LENGTH } from '../../../common/tableRules';
import type { Convention } from '../../../core/model/Convention';
import { AppError } from '../../../core/utils/AppError';
import * as ConventionUtils from '../../../core/utils/ConventionUtils';
import { delay } from '../../../core/utils/PromiseUtils';
import { Signal } from '../../../core/utils/Signal';
import * as StringUtils from '../../../core/utils/StringUtils';
import type { DealSpecials } from '../../../modules/game/DealSpecialsTools';
import * as GameSpecialsTools from '../../../modules/game/GameSpecialsTools';
import { appState, onAppState } from '../../../platform/appState';
import type { GameRoom, RoomClient } from '../../../platform/rooms';
import { SURFACE_TIME } from '../../../platform/Surface';
import type { ServerClock } from '../../api/ServerClock';
import { toColyseusString } from '../../utils/ColyseusUtils';
import type { ConnectionState } from '../ConnectionState';
import { createJoinFields } from '../createJoinFields';
import { orNewVersion } from '../orNewVersion';
import type { MatchLeaveReason } from './MatchLeaveReason';
import type { MatchState } from './MatchState';
import { MatchValuesModel } from './MatchValuesModel';
import { PingHandler } from './PingHandler';

// The user's connection to an online table, and the way back if it is lost.
//
// A connection can end at any moment, and often nothing reports it: after a phone has slept, its connections
// look open although they no longer exist. So the app connects again in each of these cases:
//
//   - The connection has closed, or the room reports an error without a reason.
//   - The server, which sends a ping every second, has been silent for 8 seconds (see `PingHandler`).
//   - The app returns from the background.
//   - The device goes offline or comes back online.
//
// `#rejoin` does this in four steps:
//
//   1. `isReconnect` is set. From now on the screen shows the table as it was, messages to the server wait in
//      `#held`, and messages from the server are ignored.
//   2. As soon as the device is online and the app is in the foreground, the server is asked for the user's
//      seat. If nothing answers, `platform/rooms.ts` repeats the request (see `platform/insist.ts`).
//   3. If the server can't be reached or is too busy, step 2 begins again after a second, as often as
//      necessary. If the server refuses, the user leaves the table and is told why.
//   4. When the state of the table has arrived, the new connection replaces the old one, and the messages in
//      `#held` are sent. During a game, the server then repeats its open question, and `ClientHandler`
//      updates the card table.
//
// The server keeps the user's seat for a while (see `server/rooms/Absence.ts`). The old connection is only
// closed when the new one works, so the other players usually notice nothing.

interface MatchDependencies {
  /** Enters the rooms of the game server. `null` until the server's address is known. */
  readonly client: RoomClient | null;
  /** The session token, or `null` while nobody is signed in. */
  readonly token: string | null;
  readonly userId: number | null;
  readonly serverClock: Pick<ServerClock, 'toDevice'>;
  readonly connectionState: ConnectionState;
  /** The league in which new tables open. */
  readonly currentLeague: GameLeague;
  readonly setIsReconnect: (isReconnect: boolean) => void;
  readonly setIsConnectionSlow: (isSlow: boolean) => void;
  /** Called before the user leaves a table. At that time, `values` still contains the state of the table. */
  readonly onLeave: (reason: MatchLeaveReason) => void;
}

/** The settings of a new table. */
export interface NewTable {
  readonly convention: Convention;
  readonly isPrivate: boolean;
  readonly longMissingMargin: number;
  readonly dealSpecials: DealSpecials;
  readonly ratedGame: boolean;
}

type MatchRoom = GameRoom<MatchSchema>;

/** The error message if entering a table was abandoned because the user left or went to another one. */
export const CALLED_OFF = 'called off';

/** Pause between attempts to rejoin the table, in ms. */
const REJOIN_PAUSE = 1000;

/** The error code by which the server asks the app to try again later. */
const TOO_MANY_REQUESTS = 429;

/** The user's place at an online table, and the connection to it. */
export class MatchModel {
  readonly #dependencies: MatchDependencies;
  @observableRef accessor match: MatchRoom | undefined;
  /** Whether the user is at a table or on the way to one. */
  @observableRef accessor isInMatch = false;
  /** Whether the app is connecting to the table again. Meanwhile the screen shows the table as it was. */
  @observableRef accessor isReconnect = false;
  @observableRef accessor isBackground = appState() === 'background';
  readonly messageSignal = new Signal<ServerMessage>();
  readonly values: MatchValuesModel;
  readonly pingHandler: PingHandler;
  /**
   * Aborting this ends the connection. A request for a seat is cancelled, and the app stops listening to the
   * room.
   */
  #connection = new AbortController();
  /** Messages to send once the connection is back. */
  #held: readonly ClientMessage[] = [];
  #leaving?: Promise<void> | undefined;
  /** Timer that clears the previous table's state once its screen has closed. */
  #clearTimer?: ReturnType<typeof setTimeout>;

  constructor(dependencies: MatchDependencies) {
    this.#dependencies = dependencies;
    this.values = new MatchValuesModel(dependencies);
    const model = this;
    this.pingHandler = new PingHandler({
      get isMessagingEnabled() {
        return model.isMessagingEnabled;
      },
      messageSignal: this.messageSignal,
      send: (message) => this.send(message),
      onLost: () => void this.#rejoin(),
    });
    reaction(() => this.pingHandler.isDelayed, dependencies.setIsConnectionSlow, { fireImmediately: true });
    reaction(() => this.isMessagingEnabled, this.#sendHeld);
    // The app ignores all messages while it is in the background. Afterwards it connects again to get the
    // current state.
    onAppState(
      action((state) => {
        this.isBackground = state === 'background';
        if (state === 'background') return;
        this.pingHandler.restart();
        void this.#rejoin();
      }),
    );
    // Connections seldom survive a change of network, so the app connects again whenever the device has gone
    // offline or online. `#rejoin` waits until it is online.
    reaction(
      () => this.#isOnline,
      () => void this.#rejoin(),
    );
  }

  get roomId(): string | undefined {
    return this.match?.id;
  }

  get isMatchRoomReady(): boolean {
    return this.match !== undefined;
  }

  @computed get isSlowConnection(): boolean {
    const { connectionState } = this.#dependencies;
    return connectionState.type === 'CONNECTED' && connectionState.isSlow;
  }

  /**
   * Whether messages are sent and received. Messages that arrive at other times are dropped, because after
   * each new connection the server sends the whole state and repeats its open question.
   */
  @computed get isMessagingEnabled(): boolean {
    return this.match !== undefined && !this.isReconnect && !this.isBackground;
  }

  readonly join = (roomId: string, pinCode: string): Promise<void> =>
    this.#goTo((client, joinFields, signal) =>
      client.joinById(roomId, { ...joinFields, pinCode, isReconnect: false }, signal),
    );

  readonly create = (table: NewTable): Promise<void> => {
    const { currentLeague, userId } = this.#dependencies;
    const options = {
      convention: ConventionData.write(ConventionUtils.serializeConvention(table.convention)),
      pinCode: table.isPrivate ? StringUtils.randomNumericString(PIN_CODE_LENGTH) : null,
      longMissingMargin: table.longMissingMargin,
      league: currentLeague,
      createdBy: userId,
      gameSpecials: GameSpecialsTools.serialize(table),
    };
    return this.#goTo((client, joinFields, signal) =>
      client.create('match', { ...joinFields, ...options }, signal),
    );
  };

  /**
   * Leaves the table. Resolves when the connection has closed. Further calls before that have no additional
   * effect.
   */
  readonly leave = (reason: MatchLeaveReason): Promise<void> => {
    this.#leaving ??= this.#leave(reason).finally(() => {
      this.#leaving = undefined;
    });
    return this.#leaving;
  };

  /**
   * Sends a message. If that isn't possible now, it is sent once the connection is back, unless the user has
   * left the table by then.
   */
  readonly send = (message: ClientMessage): void => {
    if (this.#canSend) this.#write(message);
    else if (this.isInMatch) this.#held = [...this.#held, message];
  };

  /**
   * Sends a message if there is a connection right now. Resolves to whether the message has probably arrived:
   * true when the server sends its next message, false if there is no connection or it closes before that.
   */
  readonly deliver = (message: ClientMessage): Promise<boolean> => {
    const { match } = this;
    if (!match || !this.#canSend) return Promise.resolve(false);
    this.#write(message);
    return new Promise((resolve) => {
      const stop = match.onMessage(Config.MESSAGE_TYPE_DEFAULT, () => {
        stop();
        resolve(true);
      });
      match.onClose(() => resolve(false));
    });
  };

  get #canSend(): boolean {
    return this.isMessagingEnabled && this.match?.readyState === 'open';
  }

  async #goTo(request: RoomRequest): Promise<void> {
    const { signal } = this.#startConnection();
    clearTimeout(this.#clearTimer);
    this.values.reset();
    this.#setInMatch(true);
    try {
      await this.#enter(request, signal);
    } catch (error) {
      if (signal.aborted) throw new AppError(403, CALLED_OFF);
      this.#setInMatch(false);
      throw error;
    }
  }

  /** Connects to the table again. The top of this file explains how. */
  async #rejoin(): Promise<void> {
    const { match: last, isInMatch } = this;
    if (!last || !isInMatch) return;
    const { signal } = this.#startConnection();
    this.#setReconnect(true);
    // If the user has lost their seat in the meantime, the server requires the PIN code again.
    const { pinCode } = this.values;
    const request: RoomRequest = (client, joinFields, signal) =>
      client.joinById(last.id, { ...joinFields, pinCode, isReconnect: true }, signal);
    try {
      for (;;) {
        await when(() => this.#isOnline && !this.isBackground, { signal });
        try {
          await this.#enter(request, signal);
          break;
        } catch (error) {
          if (isRefusal(error as Partial<AppError>)) throw error;
        }
        await delay(REJOIN_PAUSE);
      }
      // If the old connection were closed earlier, the other players would see the user leave and come back.
      last.drop();
    } catch (error) {
      if (signal.aborted) return;
      const isElsewhere = isRefusedFor(error as AppError, 'elsewhere');
      const e = isElsewhere ? Config.MESSAGE_TYPE_TERMINATE : toColyseusString(error as AppError);
      void this.leave({ type: 'SERVER', e });
    }
  }

  async #enter(request: RoomRequest, signal: AbortSignal): Promise<void> {
    const dependencies = this.#dependencies;
    await when(() => dependencies.client !== null, { signal });
    const joinFields = createJoinFields(dependencies.token);
    const room = await orNewVersion(request(dependencies.client!, joinFields, signal));
    if (signal.aborted) void room.leave();
    signal.throwIfAborted();
    this.#useRoom(room, signal);
  }

  @action #useRoom(room: MatchRoom, signal: AbortSignal): void {
    this.values.read(room.state.toJSON() as MatchState, true);
    this.match = room;
    this.#setReconnect(false);
    const listen = (stop: () => void) => signal.addEventListener('abort', stop);
    listen(room.onState((next) => this.values.read(next.toJSON() as MatchState)));
    listen(
      room.onMessage(Config.MESSAGE_TYPE_DEFAULT, (payload) => {
        const message = TaggedTextReader.read(String(payload)) as ServerMessage;
        if (this.isMessagingEnabled) this.messageSignal.emit(message);
      }),
    );
    listen(
      room.onMessage(Config.MESSAGE_TYPE_TERMINATE, () => {
        void this.leave({ type: 'SERVER', e: Config.MESSAGE_TYPE_TERMINATE });
      }),
    );
    listen(
      room.onError(({ code, message }) => {
        if (code === 0) void this.#rejoin();
        else void this.leave({ type: 'ERROR', e: message });
      }),
    );
    listen(room.onClose(() => void this.#rejoin()));
  }

  async #leave(reason: MatchLeaveReason): Promise<void> {
    const { match } = this;
    if (this.isInMatch) this.#dependencies.onLeave(reason);
    this.#connection.abort();
    this.#forget();
    if (reason.type === 'OTHER_TAB') match?.drop();
    else await match?.leave();
  }

  @action #forget(): void {
    this.match = undefined;
    this.isInMatch = false;
    this.#setReconnect(false);
    this.#held = [];
    // The table's screen needs the state until it has closed, so the state is cleared a moment later.
    clearTimeout(this.#clearTimer);
    this.#clearTimer = setTimeout(() => this.values.reset(), SURFACE_TIME);
  }

  #startConnection(): AbortController {
    this.#connection.abort();
    this.#connection = new AbortController();
    return this.#connection;
  }

  readonly #sendHeld = (isEnabled: boolean): void => {
    if (!isEnabled) return;
    const held = this.#held;
    this.#held = [];
    for (const message of held) this.#write(message);
  };

  #write(message: ClientMessage): void {
    const text = TaggedTextWriter.write('ru.dravik.common.ClientMessage', message);
    this.match?.send(Config.MESSAGE_TYPE_DEFAULT, text);
  }

  get #isOnline(): boolean {
    const { type } = this.#dependencies.connectionState;
    return type === 'CONNECTED' || type === 'RECONNECT';
  }

  @action #setReconnect(isReconnect: boolean): void {
    this.isReconnect = isReconnect;
    this.#dependencies.setIsReconnect(isReconnect);
  }

  @action #setInMatch(isInMatch: boolean): void {
    this.isInMatch = isInMatch;
  }
}

type RoomRequest = (client: RoomClient, joinFields: object, signal: AbortSignal) => Promise<MatchRoom>;

const isRefusal = ({ code }: Partial<AppError>): boolean => code !== 0 && code !== TOO_MANY_REQUESTS;
