import { Client, type Room } from 'colyseus.js';
import type { ClientMessage } from '../../src/common/ClientMessage';
import type { ClientReply } from '../../src/common/ClientReply';
import { Config } from '../../src/common/Config';
import { ConventionData } from '../../src/common/data/ConventionData';
import type { ServerAsk } from '../../src/common/ServerAsk';
import type { ServerMessage } from '../../src/common/ServerMessage';
import { MatchSchema } from '../../src/common/schema/MatchSchema';
import { read } from '../../src/common/TaggedTextReader';
import { write } from '../../src/common/TaggedTextWriter';
import { OptionalBool } from '../../src/common/types/OptionalBool';
import { Convention } from '../../src/core/model/Convention';
import type { ConventionOptions } from '../../src/core/model/convention/ConventionOptions';
import { Offer } from '../../src/core/model/Offer';
import type { RoundState } from '../../src/core/model/RoundState';
import type { RoundStateSerialized } from '../../src/core/object/RoundStateSerialized';
import * as ConventionUtils from '../../src/core/utils/ConventionUtils';
import { randomSeats } from '../../tests/support/randomSeats';
import { RELEASE } from '../release';
import { type BotQuestion, botAnswer } from '../rooms/botAnswer';
import { readRound } from './readRound';

interface PlayerInput {
  /** URL of the server, as in "http://127.0.0.1:4173". */
  readonly url: string;
  readonly token: string;
  /** The player's user id. If it is left out, the player asks the server for it. */
  readonly userId?: number;
  readonly device?: string;
  /** Returns numbers from 0 to 1, by which the player chooses among the answers that the rules allow. */
  readonly random?: () => number;
  /** How likely the player is to bid and to whist, from 0 to 1. */
  readonly bids?: number;
  /** Delay before each answer, in ms. */
  readonly thinkingTime?: number;
  /**
   * Chooses the answer to a question of the server. If it returns `undefined`, the player chooses as usual.
   */
  readonly onAsk?: (
    ask: ServerAsk,
    player: ScriptedPlayer,
  ) => ClientReply | undefined | Promise<ClientReply | undefined>;
  /** Called after each change of the state that the server sends. */
  readonly onState?: (player: ScriptedPlayer) => void;
}

export interface TableChoice {
  readonly convention?: Partial<ConventionOptions>;
  readonly pinCode?: string;
  readonly longMissingMargin?: number;
  readonly league?: string;
  readonly gameSpecials?: number;
}

type UserAsk = Exclude<ServerAsk['type'], 'PING' | 'CLIENT_CONFIRM'>;

/** A player without a screen: sits at a table of a running server and plays whole games there. */
export class ScriptedPlayer {
  readonly #input: PlayerInput;
  readonly #client: Client;
  readonly #seats: ReturnType<typeof randomSeats>;
  readonly #waiting = new Set<() => void>();
  #room?: Room<MatchSchema>;
  #lastAsk = 0;
  #answeredAt?: number;
  userId: number;
  /** How long the server took to react to each answer, in ms. */
  readonly delays: number[] = [];
  /** All messages from the server except pings, the oldest first. */
  readonly messages: ServerMessage[] = [];
  /** Whether the player answers pings. If not, the server soon considers them to be away. */
  isAwake = true;
  /** Whether the player confirms the end of each deal automatically. */
  isPlayingOn = true;

  constructor(input: PlayerInput) {
    this.#input = input;
    this.userId = input.userId ?? 0;
    this.#client = new Client(`${input.url.replace(/^http/, 'ws')}/game`);
    this.#seats = randomSeats(this, input.random ?? Math.random, input.bids ?? 0.5);
  }

  get room(): Room<MatchSchema> {
    if (!this.#room) throw new Error('The player sits at no table');
    return this.#room;
  }

  get state(): MatchSchema {
    return this.room.state;
  }

  /** The deal, as far as this player may know it. */
  get round(): RoundState {
    return readRound(this.state);
  }

  get isGameComplete(): boolean {
    return OptionalBool.toOpt(this.state.pool.isGameComplete) === true;
  }

  /**
   * Opens a table and takes a seat there. By default, the table is for three amateurs and has a small pool.
   * Returns the room's id.
   */
  async create({ convention, ...choice }: TableChoice = {}): Promise<string> {
    await this.#learnUserId();
    const rules = new Convention({ ...Convention.createDefault('Sochi'), pool: 1, ...convention });
    await this.#enter(
      this.#client.create(
        'match',
        {
          ...this.#joinOptions,
          convention: ConventionData.write(ConventionUtils.serializeConvention(rules)),
          pinCode: null,
          longMissingMargin: 20_000,
          league: '1',
          gameSpecials: 1,
          ...choice,
        },
        MatchSchema,
      ),
    );
    return this.room.id;
  }

  async join(roomId: string, options: { pinCode?: string; isReconnect?: boolean } = {}): Promise<void> {
    await this.#learnUserId();
    await this.#enter(this.#client.joinById(roomId, { ...this.#joinOptions, ...options }, MatchSchema));
  }

  /** Tells the server that the player is ready for the game or the next deal. */
  confirm = (): void => this.send({ type: 'CONFIRM' });

  send(message: ClientMessage): void {
    this.room.send(Config.MESSAGE_TYPE_DEFAULT, write('ru.dravik.common.ClientMessage', message));
  }

  /** Waits until a condition holds. It is checked whenever something arrives from the server. */
  async until(condition: () => boolean): Promise<void> {
    while (!condition()) await new Promise<void>((resolve) => this.#waiting.add(resolve));
  }

  leave = (): Promise<number> => this.room.leave();

  /** Breaks the connection without saying goodbye. */
  cut(): void {
    const socket = this.room.connection.transport.ws as unknown as { terminate(): void };
    socket.terminate();
  }

  get #joinOptions() {
    const { token, device = token } = this.#input;
    return { token, tokenProvider: 'a', version: RELEASE, device };
  }

  async #enter(request: Promise<Room<MatchSchema>>): Promise<void> {
    const room = await request;
    this.#room = room;
    const hasState = new Promise<void>((resolve) => room.onStateChange(() => resolve()));
    room.onMessage('*', (type, payload) => {
      if (room === this.#room && type === Config.MESSAGE_TYPE_DEFAULT) {
        this.#onMessage(read(String(payload)) as ServerMessage);
      }
      this.#tell();
    });
    room.onStateChange(this.#onState);
    await hasState;
  }

  readonly #onState = (): void => {
    this.#input.onState?.(this);
    this.#tell();
  };

  readonly #tell = (): void => {
    const waiting = [...this.#waiting];
    this.#waiting.clear();
    for (const resolve of waiting) resolve();
  };

  #onMessage(message: ServerMessage): void {
    const isPing = message.type === 'ASK' && message.data.type === 'PING';
    if (this.#answeredAt !== undefined && !isPing) {
      this.delays.push(performance.now() - this.#answeredAt);
      this.#answeredAt = undefined;
    }
    if (message.type === 'PUSH') {
      this.messages.push(message);
      const { data } = message;
      const isEnd = data.type === 'ANIMATION' && data.v.type === 'COMPLETE';
      const isBetweenDeals = data.type === 'RECONNECTED' && this.round.isCompleteConfirmed;
      if ((isEnd || isBetweenDeals) && this.isPlayingOn && !this.isGameComplete) this.confirm();
      return;
    }
    const { data, id } = message;
    if (data.type === 'PING') {
      if (this.isAwake) this.send({ type: 'REPLY', data: { type: 'PONG' }, id });
      return;
    }
    this.messages.push(message);
    if (data.type === 'CLIENT_CONFIRM') return;
    if ('round' in data) {
      void this.#thinkForBot(data, id);
      return;
    }
    this.#lastAsk = id;
    void this.#answer(data, id);
  }

  async #answer(ask: ServerAsk, id: number): Promise<void> {
    const { onAsk, thinkingTime = 0 } = this.#input;
    if (thinkingTime > 0) await new Promise((resolve) => setTimeout(resolve, thinkingTime));
    const reply = (await onAsk?.(ask, this)) ?? (await this.#choose(ask));
    // Only the latest question is answered, as in the app.
    if (id !== this.#lastAsk) return;
    this.#answeredAt = performance.now();
    this.send({ type: 'REPLY', data: reply, id });
  }

  /**
   * Answers a question that the server asks for a bot. This only happens if the players' devices have to
   * think for the bots.
   */
  async #thinkForBot(ask: ServerAsk & { readonly round: RoundStateSerialized }, id: number): Promise<void> {
    const { convention } = this.round;
    const kind = ask.type.slice('BOT_'.length) as BotQuestion['kind'];
    const offer = 'offer' in ask ? Offer.deserialize(ask.offer) : undefined;
    const vote = offer && { offer: offer.serialize(), player: offer.pendingBy[0]! };
    const question = { kind, round: ask.round, convention, passMultiplier: 1, level: 'EASY', vote } as const;
    const data = await botAnswer(question);
    if (data !== 'GIVE_UP') this.send({ type: 'REPLY', data, id });
    else this.send({ type: 'OFFER', offer: Offer.createGiveUp(this.round.current).serialize() });
  }

  async #choose(ask: ServerAsk): Promise<ClientReply> {
    const seats = this.#seats;
    switch (ask.type as UserAsk) {
      case 'CLIENT_BID':
        return { type: 'BID', bid: (await seats.provideBid()).serialize() };
      case 'CLIENT_DROP':
        return { type: 'DROP', cards: (await seats.provideDrop()).cards };
      case 'CLIENT_BID_FINAL':
        return { type: 'BID_FINAL', bid: (await seats.provideBidFinal()).serialize() };
      case 'CLIENT_BID_REPLY':
        return { type: 'BID_REPLY', bid: (await seats.provideBidReply()).serialize() };
      case 'CLIENT_PHASE_OPEN':
        return { type: 'PHASE_OPEN', isOpen: await seats.providePhaseOpen() };
      case 'CLIENT_MOVE': {
        // The question may arrive before the state that it is about. Like the app, wait for this state.
        const { availableCards } = ask as ServerAsk & { type: 'CLIENT_MOVE' };
        await this.until(() => String(this.round.availableMoves) === String(availableCards));
        return { type: 'MOVE', card: (await seats.provideMove()).card };
      }
      case 'CLIENT_OFFER_RESPONSE': {
        const player = this.player;
        return { type: 'OFFER_RESPONSE', r: [{ player, agree: false }] };
      }
      default:
        throw new Error(`Nobody has taught the player to answer ${ask.type}`);
    }
  }

  /** The player's own seat in the deal. */
  get player(): number {
    const { sides, round } = this.state;
    const side = [...sides.keys()].find((each) => sides.get(each)!.id === this.userId);
    return round.players.get(side!)!;
  }

  async #learnUserId(): Promise<void> {
    if (this.userId) return;
    const { url, token } = this.#input;
    const headers = { 'content-type': 'application/json', cookie: `${Config.HEADER_SESSION}=${token}` };
    const response = await fetch(`${url}/user/getUser/`, { method: 'POST', headers, body: '{}' });
    this.userId = ((await response.json()) as { id: number }).id;
  }
}
