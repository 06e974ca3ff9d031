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
  /** The user on this device, and everybody at the table. */
  readonly user: UserType;
  readonly users: readonly UserType[];
  readonly chat: readonly ChatMessage[];
  readonly isInMatch: boolean;
  /** News is shown over the table. */
  readonly settingsShowChat: boolean;
  readonly sendChat: (text: string) => void;
  readonly showToast: (text: string) => void;
}

const texts = LanguageTranslations;

/** The talk at a table. It is the server's list; what is sent shows when it comes back. */
export class ChatModel {
  readonly #input: ChatInput;
  @observableRef accessor isChatOpen = false;
  /** The line under way has the focus, and with it the keyboard, where there is one on the screen. */
  @observableRef accessor isTyping = false;
  @observableRef accessor currentMessage = '';
  /** Lines whose bubble the user has closed, or whose time is over. */
  @observableRef accessor removedNotificationMessages: readonly ChatMessage[] = [];

  constructor(input: ChatInput) {
    this.#input = input;
    bind(
      () => this.isTyping && input.isInMatch,
      (isTyping) => !isTyping && this.#close(),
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

  /** What others have just said, and announcements until they are closed. */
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

  /** Whether news is shown, and whether anybody is there to talk with. */
  get chatAvailability(): { readonly notifications: boolean; readonly icon: boolean } {
    return { notifications: this.#input.settingsShowChat, icon: this.otherUsers.length > 0 };
  }

  /** Who is banned from the chat is told so. */
  readonly toggleChat = (isOpen: boolean): void => {
    if (isOpen && this.#input.user.chatBan) this.#input.showToast(texts.CHAT_BLOCKED_TOAST);
    else this.#setOpen(isOpen);
  };

  /** The chat is open for as long as the user types: leaving the line closes it and drops the text. */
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

  /** A bubble goes by itself. */
  readonly #scheduleRemoval = (messages: readonly ChatDisplayMessage[]): void => {
    for (const message of messages.filter(({ isText }) => isText)) {
      setTimeout(() => this.removeNotificationMessage(message), timeLeft(message));
    }
  };

  #close(): void {
    this.setMessage('');
    this.#setOpen(false);
  }

  @action #setOpen(isOpen: boolean): void {
    this.isChatOpen = isOpen;
  }
}

/** For how long a line is still news: like any notice, the longer the more there is to read. The server's clock may be ahead. */
function timeLeft({ chatMessage, message }: ChatDisplayMessage): number {
  const time = readingTime(message);
  return Math.min(chatMessage.created + time - wallNow(), time);
}
