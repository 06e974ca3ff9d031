import { action, observableRef } from 'mobx';
import type { UserProfileData } from '../../../common/data/AccountData';
import type { DataApi } from '../../api/ApiProxy';
import { wrapThrobber } from '../../utils/ThrobberUtils';
import { UserType } from '../UserType';

interface ProfileDependencies {
  readonly getUser: DataApi['user']['getUser'];
}

/** Loads players for the profile window. */
export class ProfileModel {
  readonly #dependencies: ProfileDependencies;
  /** The player whose profile is open, or `UserType.GUEST` if they could not be loaded. */
  @observableRef accessor user = UserType.GUEST;
  #lastAttempt = 0;

  constructor(dependencies: ProfileDependencies) {
    this.#dependencies = dependencies;
  }

  /** Loads a player. Resolves to false if another player has been requested in the meantime. */
  readonly loadUser = async (id: number): Promise<boolean> => {
    const attempt = ++this.#lastAttempt;
    const profile = await wrapThrobber(this.#dependencies.getUser({ id })).catch(() => undefined);
    if (attempt !== this.#lastAttempt) return false;
    this.#setUser(profile);
    return true;
  };

  @action #setUser(profile: UserProfileData | undefined): void {
    this.user = profile ? UserType.ofProfile(profile) : UserType.GUEST;
  }
}
