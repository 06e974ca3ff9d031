import type { ClientReply } from '../../src/common/ClientReply';
import type { ServerAsk } from '../../src/common/ServerAsk';
import type { OfferSerialized } from '../../src/core/object/OfferSerialized';
import type { Bots } from './BotPool';
import type { BotAnswer, BotQuestion } from './botAnswer';
import type { Clock } from './Clock';

interface Delegate {
  /** Who is at the table. */
  readonly people: readonly number[];
  ask(user: number, ask: ServerAsk): number | undefined;
}

interface Task {
  readonly user: number;
  readonly resolve: (answer?: BotAnswer) => void;
}

/** A device may be slow or leave; then the server's bots take over, after so many ms. */
const DEVICE_TIMEOUT = 12_000;

/**
 * Has the players' devices think for the bots of their table, which spares the server, but sends them all hands. A
 * device works on one question at a time.
 */
export class DelegatedBots implements Bots {
  readonly #open = new Map<number, Task>();

  constructor(
    private readonly table: Delegate,
    private readonly bots: Bots,
    private readonly clock: Clock,
  ) {}

  async think(question: BotQuestion, signal: AbortSignal): Promise<BotAnswer> {
    return (await this.#ask(question, signal)) ?? this.bots.think(question, signal);
  }

  /** Whether the reply was one to a bot's question. */
  reply(user: number, id: number, reply: ClientReply): boolean {
    const task = this.#open.get(id);
    if (task?.user !== user) return false;
    task.resolve(reply);
    return true;
  }

  /** A bot that concedes does so in place of an answer. The user may have conceded as well, but not at the same time. */
  offer(user: number, { isGiveUp }: OfferSerialized): boolean {
    const task = [...this.#open.values()].find((each) => each.user === user);
    if (!isGiveUp || !task) return false;
    task.resolve('GIVE_UP');
    return true;
  }

  async #ask(question: BotQuestion, signal: AbortSignal): Promise<BotAnswer | undefined> {
    const [user] = this.table.people;
    if (user === undefined || this.#open.size > 0) return undefined;
    const id = this.table.ask(user, toServerAsk(question));
    if (id === undefined) return undefined;
    return new Promise((resolve) => {
      const end = (answer?: BotAnswer) => {
        callOff();
        this.#open.delete(id);
        resolve(answer);
      };
      const callOff = this.clock.after(DEVICE_TIMEOUT, end);
      signal.addEventListener('abort', () => end(), { once: true });
      this.#open.set(id, { user, resolve: end });
    });
  }
}

function toServerAsk({ kind, round, passMultiplier, vote }: BotQuestion): ServerAsk {
  if (kind === 'BID') return { type: 'BOT_BID', round, passMultiplier };
  if (kind === 'OFFER_RESPONSE') return { type: 'BOT_OFFER_RESPONSE', round, offer: vote!.offer };
  return { type: `BOT_${kind}`, round };
}
