/*
 * Builds the rules window and the models behind it, both created on first use and then kept, so
 * that reopening the window shows the same state. Opening it passes the navigation layer a live
 * view of the library model, which supplies the title and the back arrow. The tips model is shared
 * by the library model, the tips shown in the window and the closing handler.
 */
import { int } from '../../common/json/kinds';
import { StorageKey } from '../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../modules/persistence/StorageProxy';
import { once } from '../../modules/utils/once';
import { KnowledgeModel } from '../knowledge/KnowledgeModel';
import { KnowledgeOverlay } from '../knowledge/KnowledgeOverlay';
import { TipsGroup } from '../knowledge/TipsGroup';
import { TipsModel } from '../knowledge/TipsModel';
import type { AndroidBackButtonContext } from './AndroidBackButtonContext';
import type { NavigationContext } from './NavigationContext';
import type { OverlayContext } from './OverlayContext';
import type { ToastContext } from './ToastContext';

interface KnowledgeDependencies extends Pick<NavigationContext, 'topOverlayID' | 'dismissOverlay'> {
  readonly storage: Pick<StorageProxy, 'api'>;
  readonly showOverlay: OverlayContext['overlay'];
  /** Whether an alert is open. Alerts are above all windows. */
  readonly isAlertOpen: boolean;
  readonly showToast: ToastContext['simpleToast'];
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
  readonly startTutorialGame: (source: 'tutorial_kb') => void;
}

/** The rules library, a window that opens from the main menu. */
export class KnowledgeContext {
  constructor(private readonly dependencies: KnowledgeDependencies) {}

  @once get tipsModel(): TipsModel {
    const { storage } = this.dependencies;
    return new TipsModel({ storageApi: storage.api(StorageKey.KEY_LAST_TIP, int) });
  }

  @once get model(): KnowledgeModel {
    const { dependencies, tipsModel } = this;
    const model = new KnowledgeModel({
      bumpTip: tipsModel.bumpTip,
      showToast: dependencies.showToast,
      startTutorial: async () => {
        // Starting the tutorial waits for this, and doesn't happen if the window fails to close.
        await dependencies.dismissOverlay('OVERLAY_KNOWLEDGE');
        dependencies.startTutorialGame('tutorial_kb');
      },
    });
    // Like the arrow in the window's header, the device's Back leads from an article to the contents.
    const isReading = () => model.onBack !== undefined;
    // Registered here rather than when the window opens, so that repeated openings don't add a
    // second handler.
    dependencies.onBackButton(
      () => {
        // The alert needs its own check, because `topOverlayID` still names this window while an
        // alert covers it.
        const isOnTop = dependencies.topOverlayID === 'OVERLAY_KNOWLEDGE' && !dependencies.isAlertOpen;
        if (!isOnTop || !isReading()) return false;
        model.onBack?.();
        return true;
      },
      false,
      () => Number(isReading()),
    );
    return model;
  }

  readonly showKnowledge = (): void => {
    const { model, tipsModel } = this;
    this.dependencies.showOverlay({
      id: 'OVERLAY_KNOWLEDGE',
      content: <KnowledgeOverlay model={model} tipsGroup={<TipsGroup tips={tipsModel} />} />,
      // Getters, because the title and the arrow change as the user moves between articles. Plain
      // values would stay as they were at opening.
      get title() {
        return model.header;
      },
      get onBack() {
        return model.onBack;
      },
      onScroll: { signal: model.onScrollSignal, useReturn: true },
      onClose: () => {
        model.onClose();
        tipsModel.logTap();
        tipsModel.bumpTip();
      },
    });
  };
}
