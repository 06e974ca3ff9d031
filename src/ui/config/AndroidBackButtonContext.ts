import { action, observableRef } from 'mobx';
import { bind } from '../../core/utils/bind';
import { once } from '../../modules/utils/once';
import { afterStep } from '../../platform/afterStep';
import { onBackPress } from '../../platform/backButton';
import { BackButtonModel } from '../backbutton/BackButtonModel';
import type { BackHandler } from '../backbutton/BackHandler';

/** How long presses of Back are delayed after another press, or after a screen or tab has opened, in ms. */
const DEBOUNCE_TIME = 1000;

interface AndroidBackButtonDependencies {
  /**
   * Number of screens and windows above the first one. `undefined` while there are none and the home screen
   * has no tab.
   */
  readonly numOpen: number | undefined;
  /**
   * Closes the top screen after a press of Back that no handler has accepted. Returns false if only the first
   * screen is open.
   */
  readonly popByBackButton: () => boolean;
}

/** Passes each press of the device's Back button to the first handler that accepts it, one at a time. */
export class AndroidBackButtonContext {
  readonly dependencies: AndroidBackButtonDependencies;
  #debounce: ReturnType<typeof setTimeout> | undefined;
  /** Number of presses of Back that are being delayed. */
  @observableRef accessor numHeld = 0;

  constructor(dependencies: AndroidBackButtonDependencies) {
    this.dependencies = dependencies;
    bind(() => this.numOpen, onBackPress(this.press));
  }

  @once get model(): BackButtonModel {
    return new BackButtonModel();
  }

  /** Number of open screens, drawers and so on that the delayed presses of Back won't close. */
  get numOpen(): number | undefined {
    const { numOpen } = this.dependencies;
    return numOpen === undefined ? undefined : Math.max(0, numOpen + this.model.numOpen - this.numHeld);
  }

  /**
   * Registers a handler for the Back button. If it closes drawers, dialogs or tabs, `countOpen` must return
   * how many of them are open. Otherwise Back might leave the app instead.
   */
  readonly onBackButton = (handler: BackHandler, last = false, countOpen?: () => number): void => {
    this.model.onBackButton(handler, last, countOpen);
  };

  /** Delays presses of Back from now until `DEBOUNCE_TIME` has passed. */
  readonly primeDebounce = (): void => {
    clearTimeout(this.#debounce);
    this.#debounce = setTimeout(() => {
      this.#debounce = undefined;
      this.#runHeldPress();
    }, DEBOUNCE_TIME);
  };

  readonly press = action((): void => {
    if (this.#debounce !== undefined) {
      this.numHeld++;
      return;
    }
    this.primeDebounce();
    this.#act();
  });

  #act(): void {
    this.model.applyCallbacks() || this.dependencies.popByBackButton();
  }

  /**
   * Carries out the delayed presses of Back, one after the other. If one of them opens a screen or tab, the
   * rest are delayed again.
   */
  readonly #runHeldPress = action((): void => {
    if (this.numHeld === 0 || this.#debounce !== undefined) return;
    this.numHeld--;
    this.#act();
    afterStep(this.#runHeldPress);
  });
}
