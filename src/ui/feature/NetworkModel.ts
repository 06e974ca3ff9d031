import { action, computed, observableRef } from 'mobx';
import { type NetworkInfo, onNetwork } from '../../platform/network';
import { retryFailed } from '../utils/Remote';

/** The state of the device's network connection. */
export class NetworkModel {
  @observableRef accessor isConnected = false;
  @observableRef accessor isInternetReachable = false;

  constructor() {
    onNetwork((info) => this.updateNetInfo(info));
  }

  /** Whether data can be loaded from the servers. */
  @computed get canLoadRequests(): boolean {
    return this.isConnected && this.isInternetReachable;
  }

  @action updateNetInfo({ isConnected, isInternetReachable }: NetworkInfo): void {
    this.isConnected = isConnected;
    this.isInternetReachable = isInternetReachable;
    if (this.canLoadRequests) retryFailed();
  }
}
