import { observableRef, runInAction } from 'mobx';
import { holdInTab, reloadTab } from '../../platform/tabLock';

/**
 * Makes sure that only one of several open browser tabs writes to the store: the one that "holds the game".
 * Any other tab asks the user whether to continue there instead.
 */
export class TabHolder {
  /** Whether another tab holds the game. If so, this tab must not write anything. */
  @observableRef accessor isElsewhere = false;

  /** Resolves once it is known whether another tab holds the game. */
  readonly claimed = this.#claim();

  async #claim(): Promise<void> {
    const isHeld = await this.#hold(false);
    if (!isHeld) this.#stopWriting();
  }

  /**
   * Makes this tab the one that holds the game, and reloads it, because its data in memory is out of date.
   * Until the tab has been reloaded, `isElsewhere` stays true, so that no outdated data is written.
   */
  takeOver = async (): Promise<void> => {
    await this.#hold(true);
    reloadTab();
  };

  #hold(isForced: boolean): Promise<boolean> {
    return holdInTab('dravik', isForced, () => this.#stopWriting());
  }

  #stopWriting(): void {
    runInAction(() => {
      this.isElsewhere = true;
    });
  }
}
