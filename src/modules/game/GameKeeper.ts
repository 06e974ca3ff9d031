import { action, observableRef, when } from 'mobx';
import type { AppError } from '../../core/utils/AppError';
import { bind } from '../../core/utils/bind';
import { onAppState } from '../../platform/appState';
import { logEvent } from '../../platform/eventLog';
import { type GameStateData, noGame } from '../persistence/data/GameStateData';
import { readPatiently } from '../persistence/readPatiently';
import type { StorageApi } from '../persistence/StorageApi';
import { StorageKey } from '../persistence/StorageKey';
import type { StorageProxy } from '../persistence/StorageProxy';
import { StoreError } from '../persistence/StoreError';
import type { SettingsDataProvider } from '../settings/SettingsDataProvider';
import type { GameRunner } from './GameRunner';
import * as SavedGame from './SavedGame';

interface GameKeeperDependencies {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly runner: GameRunner;
  /** Older saved games don't contain the rules, so those of the settings apply. */
  readonly settings: Pick<SettingsDataProvider, 'convention'>;
  readonly isSettingsLoaded: boolean;
  /** Called when the game can't be saved any more, so that the user can be warned. */
  readonly onSaveFailed: () => void;
}

/** Saves the offline game on the device after every change of its deal, and restores it. */
export class GameKeeper {
  readonly dependencies: GameKeeperDependencies;
  readonly storageGameApi: StorageApi<GameStateData>;
  /** The app has looked for a saved game. Before that, nobody knows whether there is one to continue. */
  @observableRef accessor isStoredGameKnown = false;
  /** All attempts to read the saved game have failed. Later failures count as if nothing were saved. */
  #isStoreGivenUp = false;
  /** The user has been warned that the game can't be saved. */
  #isFailureTold = false;

  constructor(dependencies: GameKeeperDependencies) {
    this.dependencies = dependencies;
    this.storageGameApi = dependencies.storage.api(
      StorageKey.KEY_GAME_STATE,
      SavedGame.playable(() => dependencies.settings.convention),
    );
    const { runner } = dependencies;
    void this.#loadSilently();
    bind(
      () => ({ game: runner.game, history: runner.roundHistory, deal: runner.isReplay || runner.round.now }),
      () => void this.#save(),
    );
    // Saves the game again when the user leaves the app, in case an earlier attempt has failed.
    onAppState((state) => state === 'background' && this.#save());
  }

  /**
   * Finds out whether there is a saved game that can be continued. Rejects if the storage can't be read,
   * unless the app has already given it up.
   */
  async findStoredGame(): Promise<'NONE' | 'PLAYABLE' | 'BROKEN'> {
    try {
      await this.storageGameApi.get();
      return 'PLAYABLE';
    } catch (error) {
      if (error instanceof StoreError && !this.#isStoreGivenUp) throw error;
      return (error as AppError).code === 422 ? 'BROKEN' : 'NONE';
    }
  }

  /** Continues the first of these games that exists: the given one, the one in memory, the saved one. */
  async restore(given?: GameStateData): Promise<void> {
    const { dependencies } = this;
    const { runner } = dependencies;
    await when(() => dependencies.isSettingsLoaded);
    const atHand = runner.isGameInProgress ? SavedGame.create(runner.game) : undefined;
    runner.loadGame(given ?? atHand ?? (await this.storageGameApi.get()));
  }

  async forget(): Promise<void> {
    await this.storageGameApi.set(noGame);
  }

  /** Loads the saved game before it is needed, unless another one has been started in the meantime. */
  async #loadSilently(): Promise<void> {
    const { dependencies } = this;
    const { runner } = dependencies;
    await when(() => dependencies.isSettingsLoaded);
    try {
      const record = await readPatiently(this.storageGameApi);
      if (!runner.isGameInProgress) runner.loadGame(record);
    } catch (error) {
      this.#isStoreGivenUp = error instanceof StoreError;
      if ((error as AppError).code === 422) {
        // The log says "wiping", but the broken record stays in the storage. Even when another game replaces
        // it, a copy is kept.
        console.log('== wiping game state due to inconsistencies ==');
        logEvent('wipe_game_state', {});
      }
    }
    this.#setStoredGameKnown();
  }

  @action #setStoredGameKnown(): void {
    this.isStoredGameKnown = true;
  }

  /** Saves the game. A replay is not saved: the record keeps the deal as it was finished. */
  async #save(): Promise<void> {
    const { game, isReplay } = this.dependencies.runner;
    if (game.isDummy || isReplay) return;
    try {
      await this.storageGameApi.set(SavedGame.create(game));
      this.#isFailureTold = false;
    } catch (error) {
      console.warn('WARN: the game was not stored', error);
      // Code 423 means that another browser tab holds the game. A separate alert tells the user about that.
      if (this.#isFailureTold || (error as AppError).code === 423) return;
      this.#isFailureTold = true;
      this.dependencies.onSaveFailed();
    }
  }
}
