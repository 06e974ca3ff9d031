import { observable, runInAction } from 'mobx';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ChatMessage } from '../../../common/data/ChatMessage';
import { UserType } from '../UserType';
import { ChatModel } from './ChatModel';

beforeEach(() => void vi.useFakeTimers({ now: 100_000 }));
afterEach(() => void vi.useRealTimers());

const rating = { rating: 0, points: 0, place: 0 };
const anna = new UserType({ id: 1, username: 'Anna', rating });
const boris = new UserType({ id: 2, username: 'Boris', rating });

const BAN = { feature: 'chat', until: 200_000, reason: '' } as const;

const line = (created: number, user: number, data: ChatMessage['data']): ChatMessage => ({
  created,
  user,
  data,
});
const text = (created: number, user = 2) => line(created, user, { type: 'TEXT', v: 'hello' });

function startChat() {
  const input = observable(
    {
      user: anna,
      users: [anna, boris],
      chat: [] as readonly ChatMessage[],
      isInMatch: true,
      settingsShowChat: true,
      sendChat: vi.fn(),
      showToast: vi.fn(),
    },
    {},
    { deep: false },
  );
  const chat = new ChatModel(input);
  const news = () => chat.notificationMessages.map(({ chatMessage }) => chatMessage.created);
  return { chat, input, news };
}

test('shows short lines of others for 4 seconds, long ones for 8, announcements until closed', () => {
  const { chat, input, news } = startChat();
  runInAction(() => {
    input.chat = [
      text(90_000),
      text(98_000),
      text(99_000, 1),
      line(99_500, 2, { type: 'STATUS', v: 'ONLINE' }),
      line(50_000, 2, { type: 'ANNOUNCE', v: { type: 'RESTART_IMMINENT' } }),
      text(130_000),
    ];
  });
  expect(news()).toEqual([98_000, 50_000, 130_000]);
  vi.advanceTimersByTime(2000);
  expect(news()).toEqual([50_000, 130_000]);
  vi.advanceTimersByTime(2000);
  expect(news()).toEqual([50_000]);
  runInAction(() => (input.chat = [...input.chat, line(104_000, 2, { type: 'TEXT', v: 'x'.repeat(160) })]));
  vi.advanceTimersByTime(7999);
  expect(news()).toEqual([50_000, 104_000]);
  vi.advanceTimersByTime(1);
  expect(news()).toEqual([50_000]);
  chat.removeNotificationMessage(chat.notificationMessages[0]!);
  expect(news()).toEqual([]);
});

test('the chat closes when the user stops typing, and drops the unsent text', () => {
  const { chat, input } = startChat();
  chat.toggleChat(true);
  chat.setTyping(true);
  vi.advanceTimersByTime(1);
  chat.setMessage(' \u200b');
  chat.checkAndSend();
  chat.setMessage(' well played ');
  chat.checkAndSend();
  expect(input.sendChat.mock.calls).toEqual([['well played']]);
  chat.setMessage('but');
  chat.setTyping(false);
  vi.advanceTimersByTime(1);
  expect([chat.isChatOpen, chat.currentMessage]).toEqual([false, '']);

  chat.toggleChat(true);
  runInAction(() => (input.user = new UserType({ id: 1, username: 'Anna', rating, banData: [BAN] })));
  vi.advanceTimersByTime(1);
  expect([chat.isChatOpen, input.showToast.mock.calls.length], 'banned while writing').toEqual([false, 1]);
  chat.toggleChat(true);
  expect([chat.isChatOpen, input.showToast.mock.calls.length]).toEqual([false, 2]);
});
