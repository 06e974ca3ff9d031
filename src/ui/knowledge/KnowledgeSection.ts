import type { TextKey } from '../../modules/locale/LanguageTranslations';

/** The pages of the rules library. INTERACTIVE isn't a page, but a link to the tutorial. */
export type KnowledgeSection =
  'CONTENTS' | 'INTERACTIVE' | 'SIMPLE' | 'EXPANDED' | 'SCORES_REC' | 'SCORES_COMP';

interface Page {
  readonly header: TextKey;
  /** The article's title in the table of contents. */
  readonly title: TextKey;
  /** The key of the text that contains the file name of the article. */
  readonly source: TextKey;
  /** The label of the link below the article, and the page to which it leads. */
  readonly next: TextKey;
  readonly nextSection: KnowledgeSection;
}

export const pages: Readonly<Partial<Record<KnowledgeSection, Page>>> = {
  SIMPLE: {
    header: 'KNOWLEDGE_HEADER_SIMPLE',
    title: 'KNOWLEDGE_TITLE_SIMPLE',
    source: 'KNOWLEDGE_SIMPLE',
    next: 'KNOWLEDGE_HEADER_EXPANDED',
    nextSection: 'EXPANDED',
  },
  EXPANDED: {
    header: 'KNOWLEDGE_HEADER_EXPANDED',
    title: 'KNOWLEDGE_TITLE_EXPANDED',
    source: 'KNOWLEDGE_EXPANDED',
    next: 'KNOWLEDGE_PLAY_PRACTICE',
    nextSection: 'INTERACTIVE',
  },
  SCORES_REC: {
    header: 'KNOWLEDGE_HEADER_SCORES_REC',
    title: 'KNOWLEDGE_TITLE_SCORES_REC',
    source: 'KNOWLEDGE_SCORES_REC',
    next: 'KNOWLEDGE_HEADER_SCORES_COMP',
    nextSection: 'SCORES_COMP',
  },
  SCORES_COMP: {
    header: 'KNOWLEDGE_HEADER_SCORES_COMP',
    title: 'KNOWLEDGE_TITLE_SCORES_COMP',
    source: 'KNOWLEDGE_SCORES_COMP',
    next: 'KNOWLEDGE_BACK',
    nextSection: 'CONTENTS',
  },
};
