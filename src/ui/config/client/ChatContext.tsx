import type { ReactNode } from 'react';
import { bind } from '../../../core/utils/bind';
import { once } from '../../../modules/utils/once';
import { ChatActiveView, widthBeside } from '../../client/chat/ChatActiveView';
import { type ChatInput, ChatModel } from '../../client/chat/ChatModel';
import { ChatNotificationsView } from '../../client/chat/ChatNotificationsView';
import type { DisplayModel } from '../../display/DisplayModel';
import type { NavigationContext } from '../NavigationContext';

interface ChatDependencies
  extends ChatInput,
    Pick<NavigationContext, 'registerComponent' | 'showChat' | 'dismissChat'> {
  readonly displayModel: DisplayModel;
  /** The height that the table's header covers, in points. */
  readonly headerTotalHeight: number;
}

/** The chat at an online table. */
export class ChatContext {
  readonly dependencies: ChatDependencies;

  constructor(dependencies: ChatDependencies) {
    this.dependencies = dependencies;
    const { model } = this;
    const view = <ChatActiveView model={model} display={dependencies.displayModel} />;
    dependencies.registerComponent('OVERLAY_CHAT', view);
    bind(
      () => model.isChatOpen,
      (isOpen) => void (isOpen ? dependencies.showChat() : dependencies.dismissChat()),
    );
  }

  @once get model(): ChatModel {
    return new ChatModel(this.dependencies);
  }

  /** New chat lines, which are shown above the table while the chat is closed. */
  @once get chatView(): ReactNode {
    return <ChatNotificationsView model={this.model} header={this.dependencies} />;
  }

  /** The width that the chat leaves for the table, in points. */
  get tableWidth(): number {
    const { screenWidth } = this.dependencies.displayModel;
    return this.model.isChatOpen ? screenWidth - widthBeside(screenWidth) : screenWidth;
  }

  get chatAvailability(): ChatModel['chatAvailability'] {
    return this.model.chatAvailability;
  }

  readonly openChat = (): void => this.model.toggleChat(true);
}
