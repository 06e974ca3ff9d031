import { action, observableRef, when } from 'mobx';
import type { ToastContent } from '../components/ToastContent';

/** What removes a notice early: the next step of the deal, or a condition that has become true. */
export type ToastEnd = 'NEXT_STEP' | (() => boolean);

export interface ToastEntry {
  readonly content: ToastContent;
  readonly key: string;
  /** Whether the notice is about the current step of the deal, so that the next step removes it. */
  readonly isOfStep: boolean;
}

/** Notices with up to this many characters are shown for the shorter time. */
const SHORT_TEXT = 50;

/** How long notices are shown, in ms. */
const SHORT_TEXT_TIME = 4000;
const LONG_TEXT_TIME = 8000;
const COMPONENT_TIME = 12_000;

/** How long a notice with this text is shown, in ms. */
export const readingTime = (text: string): number =>
  text.length <= SHORT_TEXT ? SHORT_TEXT_TIME : LONG_TEXT_TIME;

const timeOf = (content: ToastContent): number =>
  content.type === 'CComponent' ? COMPONENT_TIME : readingTime(content.text);

const isSameText = (one: ToastContent, other: ToastContent) =>
  one.type === 'CText' && other.type === 'CText' && one.text === other.text;

/** The notices ("toasts") on the screen, oldest first. Each disappears when its time is over. */
export class ToastModel {
  @observableRef accessor toastData: readonly ToastEntry[] = [];

  #count = 0;

  /**
   * Shows a notice. If the same text is already there, it is replaced, so that a user who taps a wrong card
   * five times sees one notice and not five.
   */
  @action appendToast(content: ToastContent, until?: ToastEnd): void {
    const key = `toast_${++this.#count}`;
    const others = this.toastData.filter((toast) => !isSameText(toast.content, content));
    this.toastData = [...others, { content, key, isOfStep: until === 'NEXT_STEP' }];
    const remove = () => this.removeToast(key);
    const stop = typeof until === 'function' ? when(until, remove) : undefined;
    setTimeout(() => {
      stop?.();
      remove();
    }, timeOf(content));
  }

  @action removeToast(key: string): void {
    this.toastData = this.toastData.filter((toast) => toast.key !== key);
  }

  @action removeComponents(): void {
    this.toastData = this.toastData.filter(({ content }) => content.type !== 'CComponent');
  }

  @action removeOfStep(): void {
    this.toastData = this.toastData.filter(({ isOfStep }) => !isOfStep);
  }
}
