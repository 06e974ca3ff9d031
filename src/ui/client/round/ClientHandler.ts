import { reaction, when } from 'mobx';
import type { ClientMessage } from '../../../common/ClientMessage';
import type { ClientReply } from '../../../common/ClientReply';
import type { ServerAsk } from '../../../common/ServerAsk';
import type { ServerMessage } from '../../../common/ServerMessage';
import type { ServerPush } from '../../../common/ServerPush';
import type { AnimationID } from '../../../core/model/AnimationID';
import { Card } from '../../../core/model/Card';
import { Offer } from '../../../core/model/Offer';
import * as ArrayUtils from '../../../core/utils/ArrayUtils';
import { delay } from '../../../core/utils/PromiseUtils';
import type { Signal } from '../../../core/utils/Signal';
import type { UserProvider } from '../../../modules/round/provider/UserProvider';
import { afterStep } from '../../../platform/afterStep';
import type { ConnectionError } from '../ConnectionError';
import { isTurningPoint } from './RoundBuilder';

type Data = ServerPush | ServerAsk;

/**
 * The types of messages that `ClientHandler` queues and carries out. Errors are reported without waiting in
 * the queue. `RemoteBotHandler` answers the questions to bots, and `PingHandler` the pings.
 */
type Handled = Exclude<Data['type'], 'ERROR' | 'PING' | `BOT_${string}`>;

/** `id` is the number of the question to answer, or 0 if the message isn't a question. */
type Handler<Data> = (data: Data, id: number) => unknown;

interface ClientHandlerInput {
  readonly isInMatch: boolean;
  /** The deal on the screen. It can be behind the one on the server. */
  readonly round: {
    readonly isRoundLoaded: boolean;
    readonly availableMoves: readonly Card[];
  };
  readonly isDropSet: boolean;
  readonly confirmation: {
    readonly isUserConfirmedRound: boolean;
    readonly isConfirmForced: boolean;
    readonly setConfirm: (isConfirmed: boolean) => void;
    readonly reset: () => void;
  };
  readonly userProvider: UserProvider;
  readonly messageSignal: Signal<ServerMessage>;
  readonly send: (message: ClientMessage) => void;
  readonly onError: (error: ConnectionError) => void;
  /** Removes all cards and dialogs from the table. */
  readonly resetRoot: () => Promise<unknown>;
  readonly playAnimation: (id: AnimationID) => Promise<unknown>;
  readonly onRoundComplete: () => void;
  /** Brings the table up to date after the app has connected again. */
  readonly onReconnect: () => Promise<unknown>;
}

/** How long the bids stay visible for a defender who has passed and therefore needn't confirm them, in ms. */
const FORCED_CONFIRM_TIME = 250;

/**
 * Carries out the server's messages about a deal: it shows the movements on the table, one after the other,
 * and puts the questions to the user. While the user has to confirm something, such as a finished trick,
 * later messages wait.
 */
export class ClientHandler {
  readonly #input: ClientHandlerInput;
  /**
   * Messages from the server that have to wait, because there is no deal yet or the user still has to confirm
   * something.
   */
  #queue: ServerMessage[] = [];
  /** Aborted when the user leaves the table. */
  #table = new AbortController();
  /**
   * Aborted when the server asks the next question, because the user then no longer has to answer this one.
   */
  #question = new AbortController();
  /** Resolves when the table has shown all movements received so far. Each new movement waits for this. */
  #movement: Promise<unknown> = Promise.resolve();
  /**
   * Aborted when the table is cleared or laid out again. Movements that haven't begun by then are skipped,
   * because their cards are no longer there.
   */
  #deal = new AbortController();

  /** What to do for each type of message. */
  readonly #handlers: { readonly [Type in Handled]: Handler<Data & { readonly type: Type }> } = {
    ANIMATION: ({ v }) => this.#play(v),
    RECONNECTED: () => this.#layOut(this.#input.onReconnect()),
    CLIENT_CONFIRM: () => this.#confirm(),
    CLIENT_BID: this.#ask(async (user, signal) => {
      const bid = await user.provideBid(signal);
      return { type: 'BID', bid: bid.serialize() };
    }),
    CLIENT_BID_REPLY: this.#ask(async (user, signal) => {
      const bid = await user.provideBidReply(signal);
      return { type: 'BID_REPLY', bid: bid.serialize() };
    }),
    CLIENT_BID_FINAL: this.#ask(async (user, signal) => {
      await when(() => this.#input.isDropSet, { signal });
      const bid = await user.provideBidFinal(signal);
      return { type: 'BID_FINAL', bid: bid.serialize() };
    }),
    CLIENT_PHASE_OPEN: this.#ask(async (user, signal) => {
      return { type: 'PHASE_OPEN', isOpen: await user.providePhaseOpen(signal) };
    }),
    CLIENT_DROP: this.#ask(async (user, signal) => {
      const { cards } = await user.provideDrop(signal);
      return { type: 'DROP', cards };
    }),
    CLIENT_MOVE: this.#ask(async (user, signal, { availableCards }) => {
      // The deal on the screen may be behind the one on the server. The user can only play when it has caught
      // up.
      await when(() => ArrayUtils.isEqual(this.#input.round.availableMoves, availableCards), { signal });
      const { card } = await user.provideMove(signal);
      if (availableCards.includes(card)) return { type: 'MOVE', card };
      throw new Error(`${Card.toString(card)} is not in availableMoves ${availableCards}`);
    }),
    CLIENT_OFFER_RESPONSE: this.#ask(async (user, signal, { offer }) => {
      return { type: 'OFFER_RESPONSE', r: await user.provideOfferResponse(Offer.deserialize(offer), signal) };
    }),
  };

  constructor(input: ClientHandlerInput) {
    this.#input = input;
    reaction(
      () => input.isInMatch,
      (isInMatch) => (isInMatch ? this.#enter() : this.#table.abort()),
      { fireImmediately: true },
    );
  }

  #enter(): void {
    const { confirmation, messageSignal, userProvider, send } = this.#input;
    confirmation.reset();
    this.#queue = [];
    this.#layOut(Promise.resolve());
    this.#table = new AbortController();
    const stops = [
      messageSignal.listen(this.#receive),
      userProvider.offerSignal.listen((offer) => send({ type: 'OFFER', offer: offer.serialize() })),
      // Waits a moment before carrying out the queue. When a new deal begins, `#isReady` becomes true just
      // before the messages about the old deal are removed from the queue.
      reaction(
        () => this.#isReady,
        () => afterStep(this.#flush),
      ),
    ];
    this.#table.signal.addEventListener('abort', () => {
      this.#question.abort();
      this.#deal.abort();
      for (const stop of stops) stop();
    });
  }

  get #isReady(): boolean {
    const { round, confirmation } = this.#input;
    return round.isRoundLoaded && confirmation.isUserConfirmedRound;
  }

  readonly #receive = (message: ServerMessage): void => {
    if (message.type === 'PUSH' && message.data.type === 'ERROR') {
      this.#input.onError({ type: 'SERVER_MESSAGE', m: message.data.e });
      return;
    }
    if (isTurningPoint(message)) this.#queue = [];
    this.#queue.push(message);
    this.#flush();
  };

  readonly #flush = (): void => {
    while (this.#isReady && this.#queue.length > 0) this.#onMessage(this.#queue.shift()!);
  };

  #onMessage(message: ServerMessage): void {
    const handle = this.#handlers[message.data.type as Handled] as Handler<Data> | undefined;
    handle?.(message.data, message.type === 'ASK' ? message.id : 0);
  }

  #layOut(movement: Promise<unknown>): void {
    this.#deal.abort();
    this.#deal = new AbortController();
    this.#movement = movement;
  }

  #play(id: AnimationID): void {
    const { resetRoot, playAnimation, onRoundComplete } = this.#input;
    if (id.type === 'START') this.#layOut(resetRoot());
    const { signal } = this.#deal;
    this.#movement = this.#movement.then(async () => {
      if (signal.aborted) return;
      await playAnimation(id);
      if (id.type === 'COMPLETE' && !signal.aborted) onRoundComplete();
    });
  }

  /**
   * Keeps the table as it is until the user has confirmed what they see. The server doesn't wait for that.
   */
  async #confirm(): Promise<void> {
    const { confirmation, userProvider } = this.#input;
    const { signal } = this.#table;
    confirmation.setConfirm(false);
    const seen = new AbortController();
    // If a deal begins or ends, or the app connects again, before the user has confirmed, the user is no
    // longer asked.
    const stop = when(
      () => confirmation.isUserConfirmedRound,
      () => seen.abort(),
    );
    const abort = () => seen.abort();
    signal.addEventListener('abort', abort);
    await (confirmation.isConfirmForced
      ? delay(FORCED_CONFIRM_TIME)
      : userProvider.provideConfirm(seen.signal));
    // The next confirmation may be requested immediately. This pause lets the screen notice that the last one
    // is over.
    await new Promise<void>(afterStep);
    stop();
    signal.removeEventListener('abort', abort);
    if (!seen.signal.aborted) confirmation.setConfirm(true);
  }

  /** Returns a handler that puts a question to the user and sends the answer. */
  #ask<Ask>(
    provide: (user: UserProvider, signal: AbortSignal, ask: Ask) => Promise<ClientReply>,
  ): Handler<Ask> {
    return async (ask, id) => {
      const { userProvider, send } = this.#input;
      this.#question.abort();
      this.#question = new AbortController();
      const { signal } = this.#question;
      try {
        const data = await provide(userProvider, signal, ask);
        if (!signal.aborted) send({ type: 'REPLY', data, id });
      } catch (error) {
        if (!signal.aborted) throw error;
      }
    };
  }
}
