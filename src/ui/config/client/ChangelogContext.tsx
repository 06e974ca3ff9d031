import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import { once } from '../../../modules/utils/once';
import type { DataApi } from '../../api/ApiProxy';
import { ChangelogModel } from '../../client/account/ChangelogModel';
import { ChangelogOverlay } from '../../client/account/ChangelogOverlay';
import type { OverlayContext } from '../OverlayContext';

interface ChangelogContextDependencies {
  readonly api: Pick<DataApi, 'changelog'>;
  readonly storageLastChangelogApi: StorageApi<string>;
  readonly showOverlay: OverlayContext['overlay'];
}

/** The window with the news about the app, and whether the user has read it. */
export class ChangelogContext {
  readonly dependencies: ChangelogContextDependencies;

  constructor(dependencies: ChangelogContextDependencies) {
    this.dependencies = dependencies;
  }

  @once get model(): ChangelogModel {
    const { api, storageLastChangelogApi } = this.dependencies;
    return new ChangelogModel({ changelog: api.changelog, storageLastChangelogApi });
  }

  get isChangelogHighlighted(): boolean {
    return this.model.isChangelogHighlighted;
  }

  readonly showChangelogOverlay = (): void => {
    const { model, dependencies } = this;
    model.refresh();
    dependencies.showOverlay({
      id: 'OVERLAY_CHANGELOG',
      title: LanguageTranslations.TAB_MULTIPLAYER_CHANGELOG,
      content: <ChangelogOverlay model={model} />,
      onClose: model.markViewed,
    });
  };
}
