import { action, observableRef } from 'mobx';
import { bind } from '../../core/utils/bind';
import { once } from '../../modules/utils/once';
import { afterStep } from '../../platform/afterStep';
import { onBackPress } from '../../platform/backButton';
import { BackButtonModel } from '../backbutton/BackButtonModel';
import type { BackHandler } from '../backbutton/BackHandler';

/** After a press or a change of screen or tab, for so many ms a further press waits. */
const DEBOUNCE_TIME = 1000;

interface AndroidBackButtonDependencies {
  /** The screens and windows above the first screen. Nothing while the app has not chosen what it opens with. */
  readonly numOpen: number | undefined;
  /** Goes back a screen when nobody has taken the press. Answers false where there is none. */
  readonly popByBackButton: () => boolean;
}

/** The device's Back button: one press at a time, for the first handler that takes it. */
export class AndroidBackButtonContext {
  readonly dependencies: AndroidBackButtonDependencies;
  #debounce: ReturnType<typeof setTimeout> | undefined;
  /** The presses that wait. */
  @observableRef accessor numHeld = 0;

  constructor(dependencies: AndroidBackButtonDependencies) {
    this.dependencies = dependencies;
    bind(() => this.numOpen, onBackPress(this.press));
  }

  @once get model(): BackButtonModel {
    return new BackButtonModel();
  }

  /** What is open and stays so once the presses that wait have acted: each a press of Back will close. */
  get numOpen(): number | undefined {
    const { numOpen } = this.dependencies;
    return numOpen === undefined ? undefined : Math.max(0, numOpen + this.model.numOpen - this.numHeld);
  }

  /**
   * Screens and windows are counted where they are shown. Whoever opens something else that Back closes, a drawer
   * say, tells by `countOpen` how many there are: with nothing open, Back leaves the app.
   */
  readonly onBackButton = (handler: BackHandler, last = false, countOpen?: () => number): void => {
    this.model.onBackButton(handler, last, countOpen);
  };

  /** Holds presses for a second. */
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

  /** Each press that waited acts in a step of its own, until one has changed the screen. */
  readonly #runHeldPress = action((): void => {
    if (this.numHeld === 0 || this.#debounce !== undefined) return;
    this.numHeld--;
    this.#act();
    afterStep(this.#runHeldPress);
  });
}
