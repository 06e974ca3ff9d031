import { action, computed, observableRef } from 'mobx';
import { observableCountdown } from '../../core/utils/TimerUtils';
import { appState, onAppState } from '../../platform/appState';

/** So long has the user just come, in seconds. */
const RETURN_TIME = 2;

/** Whether the user has just opened the app, or come back to it: then nothing moves, and no news are told. */
export class ReturnModel {
  /** The time left of it, while the app is in sight. */
  @observableRef private accessor timeLeft: { get(): number } | undefined;

  constructor() {
    onAppState((state) => this.#setAway(state === 'background'));
    this.#setAway(appState() === 'background');
  }

  /** Undefined while the app is in the background. */
  @computed get isJustReturned(): boolean | undefined {
    return this.timeLeft && this.timeLeft.get() > 0;
  }

  @action #setAway(isAway: boolean): void {
    this.timeLeft = isAway ? undefined : observableCountdown(RETURN_TIME, 100);
  }
}
