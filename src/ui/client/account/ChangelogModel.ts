import { action, observableRef } from 'mobx';
import { noop } from '../../../core/utils/CallbackUtils';
import * as TimeFormatUtils from '../../../core/utils/TimeFormatUtils';
import { readPatiently } from '../../../modules/persistence/readPatiently';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import type { DataApi } from '../../api/ApiProxy';
import { Remote } from '../../utils/Remote';

interface ChangelogDependencies {
  readonly changelog: DataApi['changelog'];
  /** Stores the date of the newest entry of the news that the user has read. */
  readonly storageLastChangelogApi: StorageApi<string>;
}

const DATE = /\d{4}-\d{2}-\d{2}/g;

/** The news about the app, and whether the user has read it. */
export class ChangelogModel {
  readonly #dependencies: ChangelogDependencies;
  /**
   * The date of the newest entry of the news that the user has read. `null` if they have read none,
   * `undefined` until this is loaded.
   */
  @observableRef private accessor seen: string | null | undefined;

  constructor(dependencies: ChangelogDependencies) {
    this.#dependencies = dependencies;
    void readPatiently(dependencies.storageLastChangelogApi)
      .catch(() => null)
      .then(this.#setSeen);
  }

  readonly #latest = new Remote(async () => (await this.#dependencies.changelog.latest()).value);

  /** The news in the current language, and the component that shows it, which is loaded along with it. */
  readonly contents = new Remote(async () => {
    const [{ value }, { default: Markdown }] = await Promise.all([
      this.#dependencies.changelog.list(),
      import('../../components/MarkdownView'),
    ]);
    return { text: value.replace(DATE, writeDate), Markdown };
  });

  get isChangelogHighlighted(): boolean {
    const latest = this.#latest.value;
    return latest !== undefined && this.seen !== undefined && latest !== this.seen;
  }

  /** Loads the news again, because there may be more by now, or the user may have changed the language. */
  readonly refresh = (): void => {
    this.#latest.invalidate();
    this.contents.invalidate();
  };

  /** Call this when the user closes the news. Marks it as read, unless it could not be loaded. */
  readonly markViewed = (): void => {
    const latest = this.#latest.value;
    const { isLoading, error } = this.contents;
    if (latest === undefined || isLoading || error !== undefined) return;
    this.#setSeen(latest);
    this.#dependencies.storageLastChangelogApi.set(latest).catch(noop);
  };

  readonly #setSeen = action((entry: string | null): void => {
    this.seen = entry;
  });
}

/** Turns a date like 2027-01-31 into words. Returns an invalid date unchanged. */
function writeDate(text: string): string {
  const date = new Date(`${text}T00:00`);
  if (Number.isNaN(date.getTime())) return text;
  return TimeFormatUtils.format(date, { year: 'numeric', month: 'long', day: 'numeric' });
}
