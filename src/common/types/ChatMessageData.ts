import type { AdminMessage } from '../AdminMessage';
import type { ChatMessageDataStatus } from './ChatMessageDataStatus';

/** The content of an entry in a table's chat. */
export type ChatMessageData =
  | { readonly type: 'TEXT'; readonly v: string }
  | { readonly type: 'STATUS'; readonly v: ChatMessageDataStatus }
  | { readonly type: 'ANNOUNCE'; readonly v: AdminMessage };
