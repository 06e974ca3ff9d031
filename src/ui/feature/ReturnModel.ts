import { action, computed, observableRef } from 'mobx';
import { observableCountdown } from '../../core/utils/TimerUtils';
import { appState, onAppState } from '../../platform/appState';

/** How long the app treats a user as having just returned, in seconds. */
const RETURN_TIME = 2;

/**
 * Knows whether the user has just opened the app or returned to it. During that moment, most tabs open
 * without an animation, and the user isn't told about connections that were lost in the meantime.
 */
export class ReturnModel {
  /**
   * For how many more seconds the app treats the user as having just returned. `undefined` while the app is
   * in the background.
   */
  @observableRef private accessor timeLeft: { get(): number } | undefined;

  constructor() {
    onAppState((state) => this.#setAway(state === 'background'));
    this.#setAway(appState() === 'background');
  }

  /** Whether the user has just opened the app or returned to it. `undefined` if it is in the background. */
  @computed get isJustReturned(): boolean | undefined {
    return this.timeLeft && this.timeLeft.get() > 0;
  }

  @action #setAway(isAway: boolean): void {
    this.timeLeft = isAway ? undefined : observableCountdown(RETURN_TIME, 100);
  }
}
