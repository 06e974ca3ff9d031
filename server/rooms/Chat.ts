import { ChatMessage } from '../../src/common/data/ChatMessage';
import { MAX_CHAT_LINE } from '../../src/common/tableRules';
import type { ChatMessageData } from '../../src/common/types/ChatMessageData';
import * as StringUtils from '../../src/core/utils/StringUtils';
import type { PlayersApi } from '../data/PlayersApi';
import * as limits from '../limits';
import type { Clock } from './Clock';

interface ChatInput {
  readonly players: PlayersApi;
  readonly clock: Clock;
}

/** What is said at a table, and what the server tells of its people. */
export class Chat {
  /** Texts of `ChatMessage`, the oldest first. */
  readonly lines: string[] = [];

  /** Each line is sent by itself: the players' tables take one at a time. */
  constructor(
    private readonly input: ChatInput,
    private readonly onLine: () => void,
  ) {}

  /** About a user, or from the server to all. */
  tell(data: ChatMessageData, user = 0): void {
    const created = this.#nextMoment;
    if (data.type === 'STATUS') this.#forgetStatus(user);
    // Not one by one: all that is left is sent anew.
    if (this.lines.length >= limits.KEPT_CHAT_LINES) this.lines.splice(0, limits.KEPT_CHAT_LINES / 4);
    this.lines.push(ChatMessage.write({ created, data, user }));
    this.onLine();
  }

  /** No two lines have the same one: the players' tables take equal lines for one. */
  get #nextMoment(): number {
    const last = this.lines.at(-1);
    return Math.max(this.input.clock.now(), last ? ChatMessage.parse(last).created + 1 : 0);
  }

  /** Of the comings and goings since somebody has last said a word the newest of each user is told. */
  #forgetStatus(user: number): void {
    for (let index = this.lines.length - 1; index >= 0; index--) {
      const line = ChatMessage.parse(this.lines[index]!);
      if (line.data.type !== 'STATUS') return;
      if (line.user === user) this.lines.splice(index, 1);
    }
  }

  /** A user's own words; none of one who may not use the chat. */
  say(user: number, text: string): void {
    const v = limitLineBreaks(StringUtils.trimInvisible(text)).slice(0, MAX_CHAT_LINE);
    const isBanned = this.input.players.byId(user)?.bans.some(({ feature }) => feature === 'chat');
    if (v && !isBanned) this.tell({ type: 'TEXT', v }, user);
  }
}

/** So many line breaks stay, and the others become blanks: nobody's words fill the screens of the others. */
const MAX_LINE_BREAKS = 4;

function limitLineBreaks(text: string): string {
  let breaks = 0;
  return text.replace(/\r\n|[\n\v\f\r\x85\u2028\u2029]/g, () => (++breaks <= MAX_LINE_BREAKS ? '\n' : ' '));
}
