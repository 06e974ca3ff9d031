import type { ReactNode } from 'react';

/** What a notice shows: a text or a view. */
export type ToastContent =
  | { readonly type: 'CText'; readonly text: string }
  | { readonly type: 'CComponent'; readonly component: ReactNode };
