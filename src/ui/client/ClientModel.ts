import { action, computed, computedStruct, observableRef } from 'mobx';
import type { BanData, UserProfileData } from '../../common/data/AccountData';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import { delay } from '../../core/utils/PromiseUtils';
import { Signal } from '../../core/utils/Signal';
import { createRoomClient, type RoomClient } from '../../platform/rooms';
import type { ApiProxy } from '../api/ApiProxy';
import { roomsAddress } from '../api/addresses';
import { isSessionRefused } from '../api/isSessionRefused';
import type { ServerClock } from '../api/ServerClock';
import type { NetworkModel } from '../feature/NetworkModel';
import type { ScreenID } from '../navigation/ScreenID';
import { CLIENT_SCREEN } from '../navigation/ScreenKind';
import type { ConnectionState } from './ConnectionState';
import { UserType } from './UserType';

interface ClientDependencies
  extends Pick<NetworkModel, 'isConnected' | 'isInternetReachable'>,
    Pick<ApiProxy['user'], 'logEntry' | 'getBan'> {
  readonly currentScreen: ScreenID | null;
  /** The session token, or `null` if nobody is signed in. */
  readonly token: string | null;
  /** The host of the game server, or `undefined` until it is known which environment to use. */
  readonly game_host: string | undefined;
  readonly serverClock: Pick<ServerClock, 'toDevice'>;
  readonly hideToast: () => void;
}

/** Pause before another attempt to load the user's bans, in ms. */
const BANS_RETRY_PAUSE = 30_000;

/** The user who plays online, the client for the rooms, and the state of the connection. */
export class ClientModel {
  readonly dependencies: ClientDependencies;
  @observableRef accessor user = UserType.GUEST;
  /** Whether an error is being shown. Further errors are ignored until it is closed. */
  @observableRef accessor isInError = false;
  /** Whether the app is trying to get back to its table after losing the connection. */
  @observableRef accessor isReconnect = false;
  /** Whether the game server takes long to answer. */
  @observableRef accessor isSlow = false;
  /** Emits a table's id when the user taps a notification about that table. */
  readonly joinRoomSignal = new Signal<string>();
  /** Number of the latest request for the user's bans. Answers to earlier ones are ignored. */
  #lastBansAttempt = 0;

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

  /** Whether the Back button leaves the table from the current screen. */
  @computed get isInClientQuittableScreen(): boolean {
    const { currentScreen } = this.dependencies;
    return currentScreen === 'CLIENT_MATCH' || currentScreen === 'CLIENT_POOL';
  }

  /** Enters the rooms of the game server. `null` until its host is known. */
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

  /** Sets the signed-in user, or updates them with a newly loaded profile. */
  readonly setUser = action((profile: UserProfileData): void => {
    // The user may have signed out while the profile was being loaded.
    if (!this.isTokenSet) return;
    const isNew = profile.id !== this.user.id;
    const banData = isNew ? [] : this.user.banData;
    this.user = UserType.ofProfile(profile, { banData, isSelf: true, isOnline: true, isInRoom: true });
    if (isNew) this.dependencies.logEntry().catch(noop);
    void this.loadBans();
  });

  /**
   * Loads the user's bans, and tries again if this fails. The rest of the app doesn't wait for the bans,
   * because the server enforces them anyway. Call this if the user may have been banned in the meantime.
   */
  readonly loadBans = async (): Promise<void> => {
    const attempt = ++this.#lastBansAttempt;
    try {
      const { getBan, serverClock } = this.dependencies;
      const bans = (await getBan()).map((ban) => ({ ...ban, until: serverClock.toDevice(ban.until) }));
      if (attempt === this.#lastBansAttempt) this.#setBans(bans);
    } catch (error) {
      if (isSessionRefused(error)) return;
      await delay(BANS_RETRY_PAUSE);
      if (attempt === this.#lastBansAttempt) void this.loadBans();
    }
  };

  @action #setBans(banData: readonly BanData[]): void {
    this.user = new UserType({ ...this.user, banData, isSelf: true });
  }

  readonly clearUser = action((): void => {
    this.#lastBansAttempt++;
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
