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

interface MatchDependencies {
  /** None until the game server's address is known. */
  readonly client: RoomClient | null;
  /** Of the session. */
  readonly token: string | null;
  readonly userId: number | null;
  readonly serverClock: Pick<ServerClock, 'toDevice'>;
  readonly connectionState: ConnectionState;
  /** The league in which new tables open. */
  readonly currentLeague: GameLeague;
  readonly setIsReconnect: (isReconnect: boolean) => void;
  readonly setIsConnectionSlow: (isSlow: boolean) => void;
  /** A table is about to be left; its values still stand. */
  readonly onLeave: (reason: MatchLeaveReason) => void;
}

/** What a new table takes from the settings. */
export interface NewTable {
  readonly convention: Convention;
  readonly isPrivate: boolean;
  readonly longMissingMargin: number;
  readonly dealSpecials: DealSpecials;
  readonly ratedGame: boolean;
}

type MatchRoom = GameRoom<MatchSchema>;

/** The way to a table has ended since the user has left it or gone to another one. */
export const CALLED_OFF = 'called off';

/** So long, in ms, is the rest after each failure to return to the table. */
const REJOIN_PAUSE = 1000;

/** The game server's words for: come again later. */
const TOO_MANY_REQUESTS = 429;

/** The user's place at one table of the game server, whatever becomes of the connection to it. */
export class MatchModel {
  readonly #dependencies: MatchDependencies;
  @observableRef accessor match: MatchRoom | undefined;
  /** The user is at a table, or on his way to one. */
  @observableRef accessor isInMatch = false;
  /** The table is looked for again; what was on it stays as it was. */
  @observableRef accessor isReconnect = false;
  @observableRef accessor isBackground = appState() === 'background';
  readonly messageSignal = new Signal<ServerMessage>();
  readonly values: MatchValuesModel;
  readonly pingHandler: PingHandler;
  /** The way to the table. Leaving calls it off, and so does a newer one. */
  #connection = new AbortController();
  /** Waits for messages to flow again. */
  #held: readonly ClientMessage[] = [];
  #leaving?: Promise<void> | undefined;
  /** Of what the last table has told. */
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
    // While nobody looked, the deal went on without this device. What was held back waits for the new connection.
    onAppState(
      action((state) => {
        this.isBackground = state === 'background';
        if (state === 'background') return;
        this.pingHandler.restart();
        void this.#rejoin();
      }),
    );
    // Without a network the way back waits for one. A connection from before it seldom lives on.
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

  /** Messages flow in both directions. What comes at other times is told anew after the return. */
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

  /** Done when the server has heard it, or cannot. While a table is being left, it cannot be left again. */
  readonly leave = (reason: MatchLeaveReason): Promise<void> => {
    this.#leaving ??= this.#leave(reason).finally(() => {
      this.#leaving = undefined;
    });
    return this.#leaving;
  };

  /** What cannot go out now waits, for as long as the user is at the table. */
  readonly send = (message: ClientMessage): void => {
    if (this.#canSend) this.#write(message);
    else if (this.isInMatch) this.#held = [...this.#held, message];
  };

  /** Sends a message now or not at all. Answers whether the line holds: then the server says something within a second. */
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

  /** Goes on until the table is there again or the server refuses, for as long as the user looks at it. */
  async #rejoin(): Promise<void> {
    const { match: last, isInMatch } = this;
    if (!last || !isInMatch) return;
    const { signal } = this.#startConnection();
    this.#setReconnect(true);
    // The user's seat may have been given up meanwhile.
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
      // Not before: the others would see the user leave and come.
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
    // Its screen is in sight for a moment longer.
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
