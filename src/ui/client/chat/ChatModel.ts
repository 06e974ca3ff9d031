import { action, computed, observableRef } from 'mobx';
import type { ChatMessage } from '../../../common/data/ChatMessage';
import { bind } from '../../../core/utils/bind';
import * as StringUtils from '../../../core/utils/StringUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { wallNow } from '../../../platform/clock';
import { readingTime } from '../../toast/ToastModel';
import { UserType } from '../UserType';
import { ChatDisplayMessage } from './ChatDisplayMessage';

export interface ChatInput {
  /** The user on this device. */
  readonly user: UserType;
  readonly users: readonly UserType[];
  readonly chat: readonly ChatMessage[];
  readonly isInMatch: boolean;
  /** Whether new chat lines are shown above the table while the chat is closed. */
  readonly settingsShowChat: boolean;
  readonly sendChat: (text: string) => void;
  readonly showToast: (text: string) => void;
}

const texts = LanguageTranslations;

/** The chat at a table. A line that the user sends appears when the server has sent it back. */
export class ChatModel {
  readonly #input: ChatInput;
  @observableRef accessor isChatOpen = false;
  /** Whether the text field has the focus. */
  @observableRef accessor isTyping = false;
  @observableRef accessor currentMessage = '';
  /** Chat lines no longer shown above the table, because the user has closed them or their time is over. */
  @observableRef accessor removedNotificationMessages: readonly ChatMessage[] = [];

  constructor(input: ChatInput) {
    this.#input = input;
    bind(
      () => this.isTyping && input.isInMatch,
      (isTyping) => !isTyping && this.#close(),
    );
    // The user may be banned while the chat is open.
    bind(
      () => this.isChatOpen && input.user.chatBan !== undefined,
      (isBanned) => isBanned && this.#refuse(),
    );
    bind(() => this.notificationMessages, this.#scheduleRemoval);
  }

  @computed get otherUsers(): readonly UserType[] {
    const { user, users } = this.#input;
    return users.filter(({ id }) => id !== user.id);
  }

  @computed get displayMessages(): readonly ChatDisplayMessage[] {
    const { user, users, chat } = this.#input;
    return chat.map((line) => {
      const author = users.find(({ id }) => id === line.user) ?? UserType.GUEST;
      return new ChatDisplayMessage(line, author, line.user === user.id);
    });
  }

  /**
   * The chat lines to show above the table: recent ones of other players, and announcements until they are
   * closed.
   */
  @computed get notificationMessages(): readonly ChatDisplayMessage[] {
    return this.displayMessages.filter(
      (message) =>
        !message.isStatus &&
        !message.isSelf &&
        (message.isAnnounce || timeLeft(message) > 0) &&
        !this.removedNotificationMessages.includes(message.chatMessage),
    );
  }

  get headerLabel(): string {
    const users = this.otherUsers.map(({ username }) => username).join(', ');
    return TextUtils.interpolate(texts.CHAT_USERS_HEADER, { users });
  }

  /** Whether to show new chat lines above the table, and whether to show the chat's icon. */
  get chatAvailability(): { readonly notifications: boolean; readonly icon: boolean } {
    return { notifications: this.#input.settingsShowChat, icon: this.otherUsers.length > 0 };
  }

  /** Opens or closes the chat. A user who is banned from it is told so instead. */
  readonly toggleChat = (isOpen: boolean): void => {
    if (isOpen && this.#input.user.chatBan) this.#refuse();
    else this.#setOpen(isOpen);
  };

  /** Call this when the text field gets or loses the focus. Losing it closes the chat and drops the text. */
  readonly setTyping = action((isTyping: boolean): void => {
    this.isTyping = isTyping;
  });

  readonly setMessage = action((text: string): void => {
    this.currentMessage = text;
  });

  readonly removeNotificationMessage = action(({ chatMessage }: ChatDisplayMessage): void => {
    if (this.removedNotificationMessages.includes(chatMessage)) return;
    this.removedNotificationMessages = [...this.removedNotificationMessages, chatMessage];
  });

  readonly checkAndSend = (): void => {
    const text = StringUtils.trimInvisible(this.currentMessage);
    if (text) this.#input.sendChat(text);
    this.setMessage('');
  };

  /**
   * Hides each chat line above the table when its time is over. Announcements stay until the user closes
   * them.
   */
  readonly #scheduleRemoval = (messages: readonly ChatDisplayMessage[]): void => {
    for (const message of messages.filter(({ isText }) => isText)) {
      setTimeout(() => this.removeNotificationMessage(message), timeLeft(message));
    }
  };

  #refuse(): void {
    this.#close();
    this.#input.showToast(texts.CHAT_BLOCKED_TOAST);
  }

  #close(): void {
    this.setMessage('');
    this.#setOpen(false);
  }

  @action #setOpen(isOpen: boolean): void {
    this.isChatOpen = isOpen;
  }
}

/**
 * How much longer to show a chat line above the table, in ms. This is never more than the time needed to read
 * it, even if the clocks of the server and the device differ.
 */
function timeLeft({ chatMessage, message }: ChatDisplayMessage): number {
  const time = readingTime(message);
  return Math.min(chatMessage.created + time - wallNow(), time);
}
