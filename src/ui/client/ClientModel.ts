import { action, computed, computedStruct, observableRef, runInAction } from 'mobx';
import type { UserProfileData } from '../../common/data/AccountData';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import { withTimeout } from '../../core/utils/PromiseUtils';
import { Signal } from '../../core/utils/Signal';
import { createRoomClient, type RoomClient } from '../../platform/rooms';
import type { ApiProxy } from '../api/ApiProxy';
import { roomsAddress } from '../api/addresses';
import type { NetworkModel } from '../feature/NetworkModel';
import type { ScreenID } from '../navigation/ScreenID';
import { CLIENT_SCREEN } from '../navigation/ScreenKind';
import type { ConnectionState } from './ConnectionState';
import { UserType } from './UserType';

interface ClientDependencies
  extends Pick<NetworkModel, 'isConnected' | 'isInternetReachable'>,
    Pick<ApiProxy['user'], 'logEntry' | 'getBan'> {
  readonly currentScreen: ScreenID | null;
  /** Of the session; null while nobody is signed in. */
  readonly token: string | null;
  /** Of the game server; nothing until the environment is known. */
  readonly game_host: string | undefined;
  readonly hideToast: () => void;
}

/** Who plays online, by which server, and how the connection stands. All of online play reads it. */
export class ClientModel {
  readonly dependencies: ClientDependencies;
  @observableRef accessor user = UserType.GUEST;
  /** An error is being told; others that come meanwhile are not. */
  @observableRef accessor isInError = false;
  /** The match's room is being entered again. */
  @observableRef accessor isReconnect = false;
  /** The game server answers late. */
  @observableRef accessor isSlow = false;
  /** Rooms that a notification asks to open. */
  readonly joinRoomSignal = new Signal<string>();
  #isSessionEntryLogged = false;
  /** Counts the people: what was asked about one who has gone is of no use. */
  #session = 0;

  constructor(dependencies: ClientDependencies) {
    this.dependencies = dependencies;
    bind(
      () => dependencies.currentScreen,
      () => this.isInClientScreen && dependencies.hideToast(),
    );
  }

  @computed get isTokenSet(): boolean {
    return this.dependencies.token !== null;
  }

  @computed get isAuthed(): boolean {
    return !this.user.isGuest && this.isTokenSet;
  }

  @computed get isInClientScreen(): boolean {
    return CLIENT_SCREEN.includes(this.dependencies.currentScreen!);
  }

  /** The button Back leaves the match from here. */
  @computed get isInClientQuittableScreen(): boolean {
    const { currentScreen } = this.dependencies;
    return currentScreen === 'CLIENT_MATCH' || currentScreen === 'CLIENT_POOL';
  }

  /** The way to the rooms; null until the host is known. */
  @computed({ keepAlive: true }) get client(): RoomClient | null {
    const { game_host } = this.dependencies;
    return game_host === undefined ? null : createRoomClient(roomsAddress(game_host));
  }

  @computedStruct get connectionState(): ConnectionState {
    const { isConnected, isInternetReachable } = this.dependencies;
    if (this.isReconnect) return { type: isConnected && isInternetReachable ? 'RECONNECT' : 'DISCONNECTED' };
    if (!isConnected) return { type: 'DISCONNECTED' };
    return isInternetReachable
      ? { type: 'CONNECTED', isSlow: this.isSlow }
      : { type: 'INTERNET_NOT_REACHABLE' };
  }

  /** Signs a user in, or takes over news about him. Rejects when his bans cannot be learned. */
  readonly setUser = async (profile: UserProfileData): Promise<void> => {
    const session = this.#session;
    const { logEntry, getBan } = this.dependencies;
    if (!this.#isSessionEntryLogged) logEntry().catch(noop);
    const banData = await withTimeout(getBan());
    if (session !== this.#session) return;
    this.#isSessionEntryLogged = true;
    const here = { isSelf: true, isOnline: true, isInRoom: true };
    runInAction(() => {
      this.user = UserType.ofProfile(profile, { banData, ...here });
    });
  };

  readonly clearUser = action((): void => {
    this.#session++;
    this.#isSessionEntryLogged = false;
    this.user = UserType.GUEST;
  });

  readonly setIsReconnect = action((isReconnect: boolean): void => {
    this.isReconnect = isReconnect;
  });

  readonly setIsConnectionSlow = action((isSlow: boolean): void => {
    this.isSlow = isSlow;
  });

  readonly setIsInError = action((isInError: boolean): void => {
    this.isInError = isInError;
  });

  readonly triggerJoinRoom = this.joinRoomSignal.emit;
}
