import type { ReactElement } from 'react';
import type { Failure } from '../../../core/utils/AppError';
import { bindWithOldValue } from '../../../core/utils/ObservableUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import type { DataApi } from '../../api/ApiProxy';
import { type CabinetInput, CabinetView } from '../../client/account/CabinetView';
import { ImageUploadHandler, type UploadDependencies } from '../../client/account/ImageUploadHandler';
import { LeadersLeagueTabView } from '../../client/leaders/LeadersLeagueTabView';
import { LeadersModel } from '../../client/leaders/LeadersModel';
import { LeadersView } from '../../client/leaders/LeadersView';
import type { ScreenID } from '../../navigation/ScreenID';
import type { OverlayContext } from '../OverlayContext';
import { ProfileWindow } from './ProfileWindow';

interface CabinetContextDependencies
  extends Omit<CabinetInput, 'navLeaders' | 'navProfile' | 'navSettings'>,
    Omit<UploadDependencies, 'uploadImage' | 'reloadLobby'> {
  readonly api: Pick<DataApi, 'leaders' | 'stats' | 'user'>;
  readonly currentScreen: ScreenID | null;
  /** Lets the user delete their account. */
  readonly requestDelete: () => void;
  readonly enterLobby: () => Promise<void>;
  readonly leaveLobby: () => void;
  /** Opens the settings of the app, without those of the game. */
  readonly openUISettings: () => void;
  readonly onUserProfile: (id: number) => void;
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
}

const texts = LanguageTranslations;

/** The account panel above the list of tables, and the windows that it opens. */
export class CabinetContext {
  readonly dependencies: CabinetContextDependencies;

  constructor(dependencies: CabinetContextDependencies) {
    this.dependencies = dependencies;
    bindWithOldValue(
      () => dependencies.currentScreen,
      (screen, previous) => {
        if (previous === 'CLIENT_MATCH' && screen === 'HOME') this.profile.statsDisplayModel.invalidate();
      },
    );
  }

  @once get view(): ReactElement {
    const { navLeaders, navProfile, dependencies } = this;
    const own = { navLeaders, navProfile, navSettings: dependencies.openUISettings };
    return <CabinetView cabinet={join(own, dependencies)} />;
  }

  @once get imageUploadHandler(): ImageUploadHandler {
    const { dependencies } = this;
    const { api, enterLobby, leaveLobby } = dependencies;
    const reloadLobby = () => {
      leaveLobby();
      return enterLobby();
    };
    return new ImageUploadHandler(join({ uploadImage: api.user.uploadImage, reloadLobby }, dependencies));
  }

  /** The window with the user's own profile. */
  @once get profile(): ProfileWindow {
    const { onUpload: onAvatarPress } = this.imageUploadHandler;
    return new ProfileWindow(join({ isViewedByGuest: false, onAvatarPress }, this.dependencies));
  }

  @once get leadersModel(): LeadersModel {
    return new LeadersModel(this.dependencies.api);
  }

  /**
   * Opens the user's profile. It first shows what is already known, and then the latest data from the server.
   */
  readonly navProfile = (): void => {
    const { invalidateUser, showToast, dismissOverlay } = this.dependencies;
    this.profile.open();
    invalidateUser().catch((error: Failure) => {
      // If the session has ended and the user doesn't sign in again, there is no profile to show.
      if (error.code === 401) dismissOverlay();
      else showToast(texts.LOADING_LABEL_ERROR);
    });
  };

  readonly navLeaders = (): void => {
    const { leadersModel: model, dependencies } = this;
    dependencies.showOverlay({
      id: 'OVERLAY_LEADERS',
      title: texts.HEADER_LEADERS,
      headerContent: <LeadersLeagueTabView model={model} />,
      content: <LeadersView model={model} viewer={dependencies} onPress={dependencies.onUserProfile} />,
      onScroll: { signal: model.scrollSignal, useReturn: false },
    });
    model.invalidate();
    dependencies.invalidateUser().catch(warnStale);
  };
}

const warnStale = (error: unknown): void => console.warn('WARN: the user could not be loaded again', error);
