import { action, observableRef, when } from 'mobx';
import type { ToastContent } from '../components/ToastContent';

/** What takes a notice away before its time: the next step of the deal, or that what it tells is no longer so. */
export type ToastEnd = 'NEXT_STEP' | (() => boolean);

export interface ToastEntry {
  readonly content: ToastContent;
  readonly key: string;
  /** It is about this step of the deal: the next one takes it away. */
  readonly isOfStep: boolean;
}

/** A text up to this length is read in the shorter time. */
const SHORT_TEXT = 50;

/** In ms. */
const SHORT_TEXT_TIME = 4000;
const LONG_TEXT_TIME = 8000;
const COMPONENT_TIME = 12_000;

/** So long a text stands, in ms. */
export const readingTime = (text: string): number =>
  text.length <= SHORT_TEXT ? SHORT_TEXT_TIME : LONG_TEXT_TIME;

const timeOf = (content: ToastContent): number =>
  content.type === 'CComponent' ? COMPONENT_TIME : readingTime(content.text);

const isSameText = (one: ToastContent, other: ToastContent) =>
  one.type === 'CText' && other.type === 'CText' && one.text === other.text;

/** The notices on show, the oldest first. Each goes when its time is over. */
export class ToastModel {
  @observableRef accessor toastData: readonly ToastEntry[] = [];

  #count = 0;

  /** A text that is still there moves to the end: somebody who taps a card five times is told once. */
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
