import { action, observableRef } from 'mobx';
import { noop } from '../../../core/utils/CallbackUtils';
import * as TimeFormatUtils from '../../../core/utils/TimeFormatUtils';
import { readPatiently } from '../../../modules/persistence/readPatiently';
import type { StorageApi } from '../../../modules/persistence/StorageApi';
import type { DataApi } from '../../api/ApiProxy';
import { Remote } from '../../utils/Remote';

interface ChangelogDependencies {
  readonly changelog: DataApi['changelog'];
  /** The newest entry that the user has seen. */
  readonly storageLastChangelogApi: StorageApi<string>;
}

const DATE = /\d{4}-\d{2}-\d{2}/g;

/** What is new in the app, and whether the user knows it. */
export class ChangelogModel {
  readonly #dependencies: ChangelogDependencies;
  /** Null for none; undefined until the store has told. */
  @observableRef private accessor seen: string | null | undefined;

  constructor(dependencies: ChangelogDependencies) {
    this.#dependencies = dependencies;
    void readPatiently(dependencies.storageLastChangelogApi)
      .catch(() => null)
      .then(this.#setSeen);
  }

  readonly #latest = new Remote(async () => (await this.#dependencies.changelog.latest()).value);

  /** The news in the language of the moment, and what draws them. */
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

  /** There may be other news by now, or another language. */
  readonly refresh = (): void => {
    this.#latest.invalidate();
    this.contents.invalidate();
  };

  /** The user has closed the news; those that have not come are still new. */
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

/** In words; a date that is none stays as it is. */
function writeDate(text: string): string {
  const date = new Date(`${text}T00:00`);
  if (Number.isNaN(date.getTime())) return text;
  return TimeFormatUtils.format(date, { year: 'numeric', month: 'long', day: 'numeric' });
}
