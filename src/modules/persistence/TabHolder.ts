import { observableRef, runInAction } from 'mobx';
import { holdInTab, reloadTab } from '../../platform/tabLock';

/**
 * Of several open tabs one alone holds the stored game and writes it. A tab that finds the game held elsewhere
 * offers to take it over, and so does one from which it was taken.
 */
export class TabHolder {
  /** Another tab holds the game, and this one writes nothing. */
  @observableRef accessor isElsewhere = false;

  /** Settled once it is known which tab holds the game. */
  readonly claimed = this.#claim();

  async #claim(): Promise<void> {
    const isHeld = await this.#hold(false);
    if (!isHeld) this.#stopWriting();
  }

  /**
   * Takes the game away from the other tab and starts anew: what this tab has in memory is older than what the
   * other one has stored, so that nothing of it may be written on the way out.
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
