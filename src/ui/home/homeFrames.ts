import { action, computed, observableRef, observableStruct, when } from 'mobx';
import { defer } from '../../core/utils/CallbackUtils';
import { type Frame, frameWithin, heightOf, watchFrame } from '../../platform/viewFrame';

/** What the name of the game and the hand keep clear of: all that a tab says, and all that can be pressed. */
const PARTS = ['caption', 'language', 'energy', 'corner', 'buttons', 'version'] as const;

export type HomePart = (typeof PARTS)[number];
export type PartFrames = Readonly<Partial<Record<HomePart, Frame>>>;

/** Where the parts of the home screen stand. A view tells its place by taking one of `refs`. */
class HomeFrames {
  /** The tab is as large as the window. */
  @observableStruct accessor size = { width: 0, height: 0 };
  /** Within the tab. */
  @observableStruct accessor parts: PartFrames = {};
  /** Without what the bar leaves free at its foot. */
  @observableRef accessor barHeight = 0;
  /** The first picture has the buttons alone, and is there the sooner. The name of the game and the hand follow with the next. */
  @observableRef accessor isFirstDrawn = false;

  constructor() {
    const setFirstDrawn = action(() => void (this.isFirstDrawn = true));
    void when(() => this.size.width > 0).then(() => defer(setFirstDrawn, 2));
  }

  /** As on a phone where the browser enlarges the page. */
  @computed get isNarrow(): boolean {
    return this.size.width > 0 && this.size.width < 320;
  }

  /** A menu that would not fit into the middle of the window stands below what is above it. */
  @computed get isTight(): boolean {
    return this.isNarrow || (this.size.height > 0 && this.size.height < 300);
  }

  readonly #views = new Map<HomePart | 'tab' | 'bar', unknown>();

  readonly refs = {
    tab: this.#watch('tab'),
    bar: this.#watch('bar'),
    caption: this.#watch('caption'),
    language: this.#watch('language'),
    energy: this.#watch('energy'),
    corner: this.#watch('corner'),
    buttons: this.#watch('buttons'),
    version: this.#watch('version'),
  };

  #watch(part: HomePart | 'tab' | 'bar') {
    return (view: unknown) => {
      if (!view) return undefined;
      this.#views.set(part, view);
      const stop = watchFrame(view, this.#measure);
      return () => {
        stop();
        this.#views.delete(part);
      };
    };
  }

  /** All of them: one that grows may have moved the others. */
  readonly #measure = action((): void => {
    const tab = this.#views.get('tab');
    const frame = frameWithin(tab, tab);
    // What was known of a tab that leaves holds until the next one is there.
    if (frame) {
      this.size = { width: frame.width, height: frame.height };
      this.parts = Object.fromEntries(PARTS.map((part) => [part, frameWithin(tab, this.#views.get(part))]));
    }
    this.barHeight = heightOf(this.#views.get('bar')) || this.barHeight;
  });
}

export const homeFrames = new HomeFrames();
