import { action, observableRef } from 'mobx';
import type { ToastContent } from '../components/ToastContent';

export interface ToastEntry {
  readonly content: ToastContent;
  readonly key: string;
}

/** A text up to this length is read in the shorter time. */
const SHORT_TEXT = 50;

/** In ms. */
const SHORT_TEXT_TIME = 4000;
const LONG_TEXT_TIME = 8000;
const COMPONENT_TIME = 12_000;

function timeOf(content: ToastContent): number {
  if (content.type === 'CComponent') return COMPONENT_TIME;
  return content.text.length <= SHORT_TEXT ? SHORT_TEXT_TIME : LONG_TEXT_TIME;
}

/** The notices on show, the oldest first. Each goes when its time is over. */
export class ToastModel {
  @observableRef accessor toastData: readonly ToastEntry[] = [];

  #count = 0;

  @action appendToast(content: ToastContent): void {
    const key = `toast_${++this.#count}`;
    this.toastData = [...this.toastData, { content, key }];
    setTimeout(() => this.removeToast(key), timeOf(content));
  }

  @action removeToast(key: string): void {
    this.toastData = this.toastData.filter((toast) => toast.key !== key);
  }

  @action removeAll(): void {
    this.toastData = [];
  }
}
