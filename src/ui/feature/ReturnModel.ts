import { action, observableRef } from 'mobx';
import { appState, onAppState } from '../../platform/appState';

/** So long has the user just come, in ms. */
const RETURN_TIME = 2000;

/** Whether the user has just opened the app, or come back to it: then nothing moves, and no news are told. */
export class ReturnModel {
  /** Undefined while the app is in the background. */
  @observableRef accessor isJustReturned: boolean | undefined = undefined;
  #timer?: ReturnType<typeof setTimeout>;

  constructor() {
    onAppState((state) => this.#setAway(state === 'background'));
    this.#setAway(appState() === 'background');
  }

  @action #setAway(isAway: boolean): void {
    clearTimeout(this.#timer);
    this.isJustReturned = isAway ? undefined : true;
    if (isAway) return;
    const settle = action(() => {
      this.isJustReturned = false;
    });
    this.#timer = setTimeout(settle, RETURN_TIME);
  }
}
