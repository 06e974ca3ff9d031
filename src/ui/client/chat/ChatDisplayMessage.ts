import type { ChatMessage } from '../../../common/data/ChatMessage';
import type { ChatMessageDataStatus } from '../../../common/types/ChatMessageDataStatus';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { UserType } from '../UserType';

const texts = LanguageTranslations;

const STATUS_KEYS = {
  ONLINE: 'CHAT_STATUS_ONLINE',
  AWAY: 'CHAT_STATUS_AWAY',
  OFFLINE: 'CHAT_STATUS_OFFLINE',
  BOT_REPLACED: 'CHAT_STATUS_BOT_REPLACED',
  CHAT_ENABLED: 'CHAT_STATUS_CHAT_ENABLED',
  CHAT_DISABLED: 'CHAT_STATUS_CHAT_DISABLED',
} as const satisfies Record<ChatMessageDataStatus, keyof typeof texts>;

/** A line of the chat, prepared for display. */
export class ChatDisplayMessage {
  constructor(
    readonly chatMessage: ChatMessage,
    /**
     * The author of the chat line, or the player it is about. `UserType.GUEST` if they have left the table,
     * and for announcements.
     */
    readonly user: UserType,
    readonly isSelf: boolean,
  ) {}

  get isText(): boolean {
    return this.chatMessage.data.type === 'TEXT';
  }

  get isStatus(): boolean {
    return this.chatMessage.data.type === 'STATUS';
  }

  get isAnnounce(): boolean {
    return this.chatMessage.data.type === 'ANNOUNCE';
  }

  get username(): string {
    return this.isAnnounce ? texts.CHAT_ANNOUNCE_HEADER : this.user.username;
  }

  /**
   * The text of the chat line. In a status line, the name is enclosed in "|", so that it can be emphasised.
   */
  get message(): string {
    const { data } = this.chatMessage;
    if (data.type === 'TEXT') return data.v;
    if (data.type === 'ANNOUNCE') return texts.CHAT_ANNOUNCE_RESTART_IMMINENT;
    return TextUtils.interpolate(texts[STATUS_KEYS[data.v]], { username: `|${this.username}|` });
  }
}
