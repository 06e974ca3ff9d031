import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { join } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { pick } from '../../../modules/utils/pick';
import type { DataApi } from '../../api/ApiProxy';
import { type ProfileInput, ProfileOverlayView } from '../../client/profile/ProfileOverlayView';
import { StatsDisplayModel } from '../../client/profile/StatsDisplayModel';
import { type SectionInfo, SectionsModel } from '../../stats/chart/SectionsModel';
import type { OverlayContext } from '../OverlayContext';

interface ProfileWindowDependencies
  extends Pick<ProfileInput, 'user' | 'isViewedByGuest' | 'onAvatarPress' | 'requestDelete'>,
    Pick<OverlayContext, 'alert'> {
  readonly api: Pick<DataApi, 'stats'>;
  readonly showOverlay: OverlayContext['overlay'];
  readonly dismissOverlay: OverlayContext['dismiss'];
}

const texts = LanguageTranslations;

/** A window with a player's profile and statistics. */
export class ProfileWindow {
  readonly dependencies: ProfileWindowDependencies;

  constructor(dependencies: ProfileWindowDependencies) {
    this.dependencies = dependencies;
  }

  @once get statsDisplayModel(): StatsDisplayModel {
    const { dependencies } = this;
    return new StatsDisplayModel(join({ stats: dependencies.api.stats }, pick(dependencies, 'user')));
  }

  @once get sectionsModel(): SectionsModel {
    return new SectionsModel(join({ isClientMode: true }, this.statsDisplayModel, this.dependencies));
  }

  readonly open = (): void => {
    const { statsDisplayModel: stats, sectionsModel: sections, showInfo, dependencies } = this;
    dependencies.showOverlay({
      id: 'OVERLAY_PROFILE',
      title: texts.HEADER_PROFILE,
      content: <ProfileOverlayView profile={join({ stats, sections, showInfo }, dependencies)} />,
    });
  };

  readonly showInfo = ({ label, text }: SectionInfo): void =>
    this.dependencies.alert({ title: label, text, okButton: { label: texts.BUTTON_CLOSE } });
}
