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
  /** Of the session; null while nobody is signed in. */
  readonly token: string | null;
  /** Of the game server; nothing until the environment is known. */
  readonly game_host: string | undefined;
  readonly serverClock: Pick<ServerClock, 'toDevice'>;
  readonly hideToast: () => void;
}

/** After so many ms the user's bans are asked for anew. */
const BANS_RETRY_PAUSE = 30_000;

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
  /** Counts the questions for the bans: only the last one is of use. */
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

  /** Signs a user in, or takes over news about him. */
  readonly setUser = action((profile: UserProfileData): void => {
    // He may have signed out while his record was on its way.
    if (!this.isTokenSet) return;
    const isNew = profile.id !== this.user.id;
    this.#show(profile, isNew ? [] : this.user.banData);
    if (isNew) this.dependencies.logEntry().catch(noop);
    void this.#loadBans(profile);
  });

  @action #show(profile: UserProfileData, banData: readonly BanData[]): void {
    this.user = UserType.ofProfile(profile, { banData, isSelf: true, isOnline: true, isInRoom: true });
  }

  /** The screens follow later, and the server keeps to a ban in any case: nobody waits for the answer. */
  async #loadBans(profile: UserProfileData): Promise<void> {
    const attempt = ++this.#lastBansAttempt;
    try {
      const { getBan, serverClock } = this.dependencies;
      const bans = (await getBan()).map((ban) => ({ ...ban, until: serverClock.toDevice(ban.until) }));
      if (attempt === this.#lastBansAttempt) this.#show(profile, bans);
    } catch (error) {
      if (isSessionRefused(error)) return;
      await delay(BANS_RETRY_PAUSE);
      if (attempt === this.#lastBansAttempt) void this.#loadBans(profile);
    }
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
