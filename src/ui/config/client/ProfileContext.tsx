import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { pick } from '../../../modules/utils/pick';
import type { DataApi } from '../../api/ApiProxy';
import { ProfileModel } from '../../client/profile/ProfileModel';
import type { UserType } from '../../client/UserType';
import type { OverlayContext } from '../OverlayContext';
import { ProfileWindow } from './ProfileWindow';

interface ProfileContextDependencies extends Pick<OverlayContext, 'alert'> {
  /** The user of this device, who may be a guest. */
  readonly user: UserType;
  readonly api: Pick<DataApi, 'user' | 'stats'>;
  /** Opens the user's own profile, which offers more than those of others. */
  readonly openOwnProfile: () => void;
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
}

/** The window with the profile of another player. */
export class ProfileContext {
  readonly dependencies: ProfileContextDependencies;

  constructor(dependencies: ProfileContextDependencies) {
    this.dependencies = dependencies;
  }

  @once get model(): ProfileModel {
    return new ProfileModel(this.dependencies.api.user);
  }

  @once get window(): ProfileWindow {
    const { model, dependencies } = this;
    return new ProfileWindow(
      join(pick(model, 'user'), pick(dependencies, 'api', 'alert', 'showOverlay', 'dismissOverlay'), {
        get isViewedByGuest() {
          return dependencies.user.isGuest;
        },
      }),
    );
  }

  /** Loads and opens a player's profile. If several are chosen quickly, only the last one opens. */
  readonly onUserProfile = async (id: number): Promise<void> => {
    const { user, openOwnProfile } = this.dependencies;
    if (id === user.id) openOwnProfile();
    else if (await this.model.loadUser(id)) this.window.open();
  };
}
