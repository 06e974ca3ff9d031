import { action, observableRef } from 'mobx';
import { bind } from '../../core/utils/bind';
import { noop } from '../../core/utils/CallbackUtils';
import { LanguageTranslations, type TextKey } from '../../modules/locale/LanguageTranslations';
import type { StorageApi } from '../../modules/persistence/StorageApi';
import { logEvent } from '../../platform/eventLog';

interface TipsDependencies {
  /** Keeps the counter from one run of the app to the next. */
  readonly storageApi: StorageApi<number>;
}

const NUM_TIPS = 13;

/** The tips of the rules library, one after the other, round and round. */
export class TipsModel {
  /** Only ever grows. */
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

  /** Tells that the library was closed while this tip was shown. */
  readonly logTap = (): void => this.#log('show_tip_tap');

  async #follow(): Promise<void> {
    const { storageApi } = this.dependencies;
    const stored = await storageApi.get().catch(() => 0);
    // The user may have gone on meanwhile.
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
