import { action, computed, observableRef, reaction, runInAction, when } from 'mobx';
import type { AdminMessage } from '../../../common/AdminMessage';
import { Config } from '../../../common/Config';
import type { LobbyMatchSchema, LobbySchema } from '../../../common/schema/LobbySchema';
import { write } from '../../../common/TaggedTextWriter';
import { delay } from '../../../core/utils/PromiseUtils';
import { onAppState } from '../../../platform/appState';
import type { GameRoom, RoomError } from '../../../platform/rooms';
import { DeviceType } from '../../display/DeviceType';
import { DisplayModel } from '../../display/DisplayModel';
import type { ClientModel } from '../ClientModel';
import type { ConnectionError } from '../ConnectionError';
import { createJoinFields } from '../createJoinFields';
import { orNewVersion } from '../orNewVersion';
import { MatchRoomMeta } from './MatchRoomMeta';

export interface LobbyDependencies extends Pick<ClientModel, 'client' | 'user'> {
  /** Of the session; null while nobody is signed in. */
  readonly token: string | null;
  /** The device has a way to the servers. */
  readonly isInternetReachable: boolean;
  readonly onError: (error: ConnectionError) => void;
}

/** So often is a server looked for that does not answer, with a pause of so many ms: it may be starting anew. */
const MAX_ATTEMPTS = 10;
const RETRY_PAUSE = 1000;

/** The room in which all tables are announced. Once entered it is entered again whenever its connection ends. */
export class LobbyModel {
  readonly dependencies: LobbyDependencies;
  @observableRef accessor lobby: GameRoom<LobbySchema> | null = null;
  /** The last entry has succeeded, or may still do so. */
  @observableRef accessor isLobbyAccessible = false;
  /** The lobby has told which tables there are. */
  @observableRef accessor isLoaded = false;
  /** The tables are those of this moment; after a lost connection they may not be for a while. */
  @observableRef accessor isUpToDate = false;
  @observableRef accessor onlineUsers = 0;
  /** As often as the lobby tells something; the state is the same object all the time. */
  @observableRef private accessor latest: { readonly state: LobbySchema } | undefined;
  /** The entry on its way; whoever wants to enter meanwhile waits for it. */
  #entry: Promise<void> | undefined;
  #matches: ReadonlyMap<string, MatchRoomMeta> = new Map();
  /** The text of each table, which tells whether it has changed. */
  #texts: ReadonlyMap<string, string> = new Map();

  constructor(dependencies: LobbyDependencies) {
    this.dependencies = dependencies;
    // While the app or the network was away, the connection may have died unnoticed.
    onAppState((state) => state === 'active' && this.leave());
    reaction(
      () => dependencies.isInternetReachable,
      (isReachable) => isReachable && this.leave(),
    );
  }

  @computed get isLobbyConnected(): boolean {
    return this.lobby !== null;
  }

  /**
   * The tables by the ids of their rooms; those that have not changed stay the same. Put together for who looks at them alone: with
   * a thousand of them that takes a phone a tenth of a second.
   */
  @computed get matches(): ReadonlyMap<string, MatchRoomMeta> {
    const tables = [...(this.latest?.state.matches ?? [])];
    const texts = new Map(tables.map(([id, table]) => [id, JSON.stringify(table)]));
    const read = (id: string, table: LobbyMatchSchema) =>
      texts.get(id) === this.#texts.get(id)
        ? this.#matches.get(id)!
        : new MatchRoomMeta(id, table, this.dependencies);
    this.#matches = new Map(tables.map(([id, table]) => [id, read(id, table)]));
    this.#texts = texts;
    return this.#matches;
  }

  @computed get matchesList(): readonly MatchRoomMeta[] {
    return [...this.matches.values()];
  }

  /** The account stays in sight above the tables: there is room for it, or the user has yet to sign in. */
  @computed get isAlwaysExpanded(): boolean {
    const { deviceType, isHeaderHidden } = DisplayModel;
    return deviceType >= DeviceType.TABLET || (this.dependencies.user.isGuest && !isHeaderHidden);
  }

  /** Rejects with the code of the game server, 0 when it was not reached. */
  readonly enter = async (): Promise<void> => {
    if (!this.lobby) await (this.#entry ?? this.#start(this.#join().catch(this.#giveUp)));
  };

  /** Leaves the room, and enters it afresh as who is signed in by then. */
  readonly leave = (): void => {
    this.lobby?.drop();
  };

  readonly send = (message: AdminMessage): void =>
    this.lobby?.send(Config.MESSAGE_TYPE_ADMIN, write('ru.dravik.common.AdminMessage', message));

  #start(entry: Promise<void>): Promise<void> {
    this.#entry = entry.finally(() => {
      this.#entry = undefined;
    });
    return this.#entry;
  }

  #enterAgain(): void {
    runInAction(() => {
      this.lobby = null;
      this.isUpToDate = false;
    });
    this.#start(this.#joinPatiently()).catch((e: RoomError) => {
      // First: a lobby that is closed leaves the screen, and the user has to know why.
      this.dependencies.onError({ type: 'LOBBY_ERROR', e });
      this.#close();
    });
  }

  readonly #giveUp = (error: unknown): never => {
    if (this.dependencies.isInternetReachable) this.#close();
    throw error;
  };

  @action #close(): void {
    this.isLobbyAccessible = false;
  }

  /** What fails without a network is tried again once there is one. */
  async #joinPatiently(): Promise<void> {
    for (let attempt = 1; ; attempt++) {
      await when(() => this.dependencies.isInternetReachable);
      try {
        return await this.#join();
      } catch (error) {
        const isRefused = (error as RoomError).code !== 0 || attempt >= MAX_ATTEMPTS;
        if (isRefused && this.dependencies.isInternetReachable) throw error;
        await delay(RETRY_PAUSE);
      }
    }
  }

  async #join(): Promise<void> {
    const { dependencies } = this;
    await when(() => dependencies.client !== null);
    const fields = createJoinFields(dependencies.token);
    const { signal } = new AbortController();
    const room = await orNewVersion(dependencies.client!.joinOrCreate<LobbySchema>('lobby', fields, signal));
    room.onState(this.onState);
    room.onClose(() => this.#enterAgain());
    runInAction(() => {
      this.lobby = room;
      this.isLobbyAccessible = true;
      this.onState(room.state);
    });
  }

  readonly onState = action((state: LobbySchema): void => {
    this.latest = { state };
    this.onlineUsers = state.onlineUsers;
    this.isLoaded = true;
    this.isUpToDate = true;
  });
}
