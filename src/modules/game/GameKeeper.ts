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
  /** Older games go by their rules. */
  readonly settings: Pick<SettingsDataProvider, 'convention'>;
  readonly isSettingsLoaded: boolean;
  /** What is played from now on may be lost. */
  readonly onSaveFailed: () => void;
}

/** Keeps the offline game on the device: each answer that is written to its deal is stored at once. */
export class GameKeeper {
  readonly dependencies: GameKeeperDependencies;
  readonly storageGameApi: StorageApi<GameStateData>;
  /** Whether a game is in progress is certain from then on. */
  @observableRef accessor isStoredGameKnown = false;
  /** The store has refused again and again, and is taken for an empty one. */
  #isStoreGivenUp = false;
  /** The store refuses, and the user knows it. */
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
    // What could not be stored has another chance.
    onAppState((state) => state === 'background' && this.#save());
  }

  /** What the store holds. Rejects when it does not tell. */
  async findStoredGame(): Promise<'NONE' | 'PLAYABLE' | 'BROKEN'> {
    try {
      await this.storageGameApi.get();
      return 'PLAYABLE';
    } catch (error) {
      if (error instanceof StoreError && !this.#isStoreGivenUp) throw error;
      return (error as AppError).code === 422 ? 'BROKEN' : 'NONE';
    }
  }

  /** Makes the given game the one in progress, or else the one at hand, or the stored one. */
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

  /** The stored game is there before anybody asks for it, unless another one has been begun meanwhile. */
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
        // It is copied aside when another game takes its place.
        console.log('== wiping game state due to inconsistencies ==');
        logEvent('wipe_game_state', {});
      }
    }
    this.#setStoredGameKnown();
  }

  @action #setStoredGameKnown(): void {
    this.isStoredGameKnown = true;
  }

  /** A replay is played for its own sake: what is kept is the deal as it was finished. */
  async #save(): Promise<void> {
    const { game, isReplay } = this.dependencies.runner;
    if (game.isDummy || isReplay) return;
    try {
      await this.storageGameApi.set(SavedGame.create(game));
      this.#isFailureTold = false;
    } catch (error) {
      console.warn('WARN: the game was not stored', error);
      // That another tab holds the game is told elsewhere.
      if (this.#isFailureTold || (error as AppError).code === 423) return;
      this.#isFailureTold = true;
      this.dependencies.onSaveFailed();
    }
  }
}
