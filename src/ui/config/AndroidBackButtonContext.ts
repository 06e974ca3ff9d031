import { once } from '../../core/utils/once';
import { onBackPress } from '../../platform/backButton';
import { BackButtonModel } from '../backbutton/BackButtonModel';
import type { BackHandler } from '../backbutton/BackHandler';

/** After a press or a change of screen or tab, for so many ms a further press waits. */
const DEBOUNCE_TIME = 1000;

interface AndroidBackButtonDependencies {
  /** Goes back a screen when nobody has taken the press. Answers false where there is none. */
  readonly popByBackButton: () => boolean;
}

/** The device's Back button: one press at a time, for the first handler that takes it. */
export class AndroidBackButtonContext {
  readonly dependencies: AndroidBackButtonDependencies;
  #debounce: ReturnType<typeof setTimeout> | undefined;
  #isBackRequested = false;

  constructor(dependencies: AndroidBackButtonDependencies) {
    this.dependencies = dependencies;
    onBackPress(this.press);
  }

  @once get model(): BackButtonModel {
    return new BackButtonModel();
  }

  readonly onBackButton = (handler: BackHandler, last = false): void => {
    this.model.onBackButton(handler, last);
  };

  /** Holds presses for a second. The last of them is then made up for, if a handler takes it. */
  readonly primeDebounce = (): void => {
    clearTimeout(this.#debounce);
    this.#debounce = setTimeout(() => {
      this.#debounce = undefined;
      if (!this.#isBackRequested) return;
      this.#isBackRequested = false;
      this.model.applyCallbacks();
    }, DEBOUNCE_TIME);
  };

  /** Answers false when the press should leave the app. */
  readonly press = (): boolean => {
    if (this.#debounce !== undefined) {
      this.#isBackRequested = true;
      return true;
    }
    this.primeDebounce();
    return this.model.applyCallbacks() || this.dependencies.popByBackButton();
  };
}
