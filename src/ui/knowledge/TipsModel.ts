import { action, observableRef } from 'mobx';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { logEvent } from '../../platform/eventLog';

interface TipsDependencies {
  /** Stores the number of the current tip for the next start of the app. */
  readonly storageApi: StorageApi<number>;
}

const NUM_TIPS = 13;

/** The tips of the rules library. After the last one, they start again. */
export class TipsModel {
  /** The position in the endless series of tips, which repeats after `NUM_TIPS`. */
  @observableRef accessor tipIndex = 0;

  constructor(private readonly dependencies: TipsDependencies) {
    void this.#follow();
  }

  get tip(): string {
    return LanguageTranslations[`TIP_${this.tipIndex % NUM_TIPS}` as TextKey];
  }

  readonly setTipIndex = action((index: number): void => {
    this.tipIndex = index;
  });

  readonly bumpTip = (): void => this.setTipIndex(this.tipIndex + 1);

  /** Logs that the user has closed the library while the current tip was shown. */
  readonly logTap = (): void => this.#log('show_tip_tap');

  async #follow(): Promise<void> {
    const { storageApi } = this.dependencies;
    const stored = await storageApi.get().catch(() => 0);
    // Add the current index, because the user may have moved on to another tip during the loading.
    this.setTipIndex(Math.max(stored, 0) + this.tipIndex);
    bind(
      () => this.tipIndex,
      (index) => {
        this.#log('show_tip');
        storageApi.set(index).catch(noop);
      },
    );
  }

  #log(type: string): void {
    logEvent('select_content', { content_type: type, item_id: String(this.tipIndex) });
  }
}
