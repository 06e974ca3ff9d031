import { action, computed, observableRef, observableStruct, when } from 'mobx';
import { defer } from '../../core/utils/CallbackUtils';
import { type Frame, frameWithin, heightOf, watchFrame } from '../../platform/viewFrame';

/** The texts and buttons of a tab. The name of the game and the hand of cards must not cover them. */
const PARTS = ['caption', 'language', 'energy', 'corner', 'buttons', 'version'] as const;

export type HomePart = (typeof PARTS)[number];
export type PartFrames = Readonly<Partial<Record<HomePart, Frame>>>;

/** Measures the parts of the home screen. Each part must have one of `refs` as its `ref`. */
class HomeFrames {
  /** The size of the tab, which fills the window. */
  @observableStruct accessor size = { width: 0, height: 0 };
  /** The positions of the parts within the tab. */
  @observableStruct accessor parts: PartFrames = {};
  /** The height of the tab bar without the free space at its lower edge, in points. */
  @observableRef accessor barHeight = 0;
  /**
   * Whether the buttons have been drawn. The name of the game and the hand follow only then, so that the
   * buttons appear sooner.
   */
  @observableRef accessor isFirstDrawn = false;

  constructor() {
    const setFirstDrawn = action(() => void (this.isFirstDrawn = true));
    void when(() => this.size.width > 0).then(() => defer(setFirstDrawn, 2));
  }

  /** Whether the window is very narrow, as on a phone if the user has enlarged the page. */
  @computed get isNarrow(): boolean {
    return this.size.width > 0 && this.size.width < 320;
  }

  /**
   * Whether the window is too small for a menu in its middle. The menu is then below the other parts of the
   * tab.
   */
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

  /** Measures all parts of the home screen, because a change of one may have moved the others. */
  readonly #measure = action((): void => {
    const tab = this.#views.get('tab');
    const frame = frameWithin(tab, tab);
    // While one tab replaces another, keep the last measurements.
    if (frame) {
      this.size = { width: frame.width, height: frame.height };
      this.parts = Object.fromEntries(PARTS.map((part) => [part, frameWithin(tab, this.#views.get(part))]));
    }
    this.barHeight = heightOf(this.#views.get('bar')) || this.barHeight;
  });
}

export const homeFrames = new HomeFrames();
