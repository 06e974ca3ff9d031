import { action, computed, observableRef, runInAction } from 'mobx';
import { bind } from '../../core/utils/bind';
import { Signal } from '../../core/utils/Signal';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import { logEvent } from '../../platform/eventLog';
import { URI } from '../display/URI';
import { type KnowledgeSection, pages } from './KnowledgeSection';

interface KnowledgeDependencies {
  /** Shows the next tip. */
  readonly bumpTip: () => void;
  /** Closes the library and starts the tutorial. */
  readonly startTutorial: () => void;
  readonly showToast: (text: string) => void;
}

export interface KnowledgeContentItem {
  readonly title: string;
  readonly section: KnowledgeSection;
}

const texts = LanguageTranslations;

/** The rules library: knows the open page, loads its article and follows the links between the pages. */
export class KnowledgeModel {
  readonly #dependencies: KnowledgeDependencies;
  @observableRef accessor section: KnowledgeSection = 'CONTENTS';
  /** The texts of the articles loaded so far, by file name. */
  @observableRef private accessor articles: ReadonlyMap<string, string> = new Map();
  /** Tells the window to scroll to an offset, in points. */
  readonly onScrollSignal = new Signal<number>();

  constructor(dependencies: KnowledgeDependencies) {
    this.#dependencies = dependencies;
    bind(
      () => this.currentSectionSource,
      (source) => source !== undefined && void this.#load(source),
    );
  }

  @computed get content(): readonly KnowledgeContentItem[] {
    const articles = (['SIMPLE', 'EXPANDED', 'SCORES_REC', 'SCORES_COMP'] as const).map((section) => ({
      title: texts[pages[section]!.title],
      section,
    }));
    return [{ title: texts.BUTTON_TUTORIAL_TITLE, section: 'INTERACTIVE' }, ...articles];
  }

  get header(): string | undefined {
    const page = pages[this.section];
    return page ? texts[page.header] : texts.KNOWLEDGE_HEADER_CONTENTS;
  }

  get nextSectionTitle(): string | undefined {
    const page = pages[this.section];
    return page && texts[page.next];
  }

  /** The file name of the open article in the current language. */
  get currentSectionSource(): string | undefined {
    const page = pages[this.section];
    return page && texts[page.source];
  }

  /** The text of the open article, or `undefined` until it has been loaded. */
  get currentSectionData(): string | undefined {
    const { currentSectionSource } = this;
    return currentSectionSource && this.articles.get(currentSectionSource);
  }

  @computed get onBack(): (() => void) | undefined {
    return this.section === 'CONTENTS' ? undefined : this.#goBack;
  }

  readonly #goBack = (): void => {
    this.setSection('CONTENTS');
    this.#dependencies.bumpTip();
  };

  readonly setSection = action((section: KnowledgeSection): void => {
    if (section !== 'CONTENTS') {
      logEvent('select_content', { content_type: 'kb_article', item_id: section });
    }
    if (section === 'INTERACTIVE') this.#dependencies.startTutorial();
    this.section = section === 'INTERACTIVE' ? 'CONTENTS' : section;
    this.onScroll(0);
  });

  readonly onClose = (): void => this.setSection('CONTENTS');

  readonly onScroll = (offset: number): void => this.onScrollSignal.emit(offset);

  /** Follows the link below the article. */
  readonly onNext = (): void => {
    const next = pages[this.section]?.nextSection;
    if (next === 'INTERACTIVE') this.#dependencies.startTutorial();
    else if (next) this.setSection(next);
  };

  async #load(source: string): Promise<void> {
    if (this.articles.has(source)) return;
    try {
      const article = await URI.getText(source);
      if (article === undefined) return;
      runInAction(() => {
        this.articles = new Map([...this.articles, [source, article]]);
      });
    } catch (error) {
      console.warn('WARN: an article could not be fetched', error);
      if (this.currentSectionSource !== source) return;
      this.#dependencies.showToast(texts.TOAST_FETCH_FAILED);
      this.setSection('CONTENTS');
    }
  }
}
