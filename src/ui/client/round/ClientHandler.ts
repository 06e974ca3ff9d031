import { reaction, when } from 'mobx';
import type { ClientMessage } from '../../../common/ClientMessage';
import type { ClientReply } from '../../../common/ClientReply';
import type { ServerAsk } from '../../../common/ServerAsk';
import type { ServerMessage } from '../../../common/ServerMessage';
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

interface ClientHandlerInput {
  readonly isInMatch: boolean;
  /** The deal that is shown. */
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
  /** Clears the table. */
  readonly resetRoot: () => Promise<unknown>;
  readonly playAnimation: (id: AnimationID) => Promise<unknown>;
  readonly onRoundComplete: () => void;
  /** The table has missed what happened meanwhile. */
  readonly onReconnect: () => Promise<unknown>;
}

/** Who need not confirm still sees it for so long, in ms. */
const FORCED_CONFIRM = 250;

/** Plays on the table what the server tells, and puts the server's questions to the user. */
export class ClientHandler {
  readonly #input: ClientHandlerInput;
  /** What waits until there is a deal, and until the user has seen what was before. */
  #queue: ServerMessage[] = [];
  /** Ends with the table. */
  #match = new AbortController();
  /** Ends with the next question: only the newest is answered. */
  #question = new AbortController();
  /** Each movement begins when the one before has ended. */
  #movement: Promise<unknown> = Promise.resolve();
  /** Ends with what is on the table: then the movements left have nothing to move. */
  #deal = new AbortController();

  constructor(input: ClientHandlerInput) {
    this.#input = input;
    reaction(
      () => input.isInMatch,
      (isInMatch) => (isInMatch ? this.#enter() : this.#match.abort()),
      { fireImmediately: true },
    );
  }

  #enter(): void {
    const { confirmation, messageSignal, userProvider, send } = this.#input;
    confirmation.reset();
    this.#queue = [];
    this.#layOut(Promise.resolve());
    this.#match = new AbortController();
    const stops = [
      messageSignal.listen(this.#receive),
      userProvider.offerSignal.listen((offer) => send({ type: 'OFFER', offer: offer.serialize() })),
      // Not at once: it may be a new deal that has ended the wait, and that comes in place of what was kept.
      reaction(
        () => this.#isReady,
        () => afterStep(this.#flush),
      ),
    ];
    this.#match.signal.addEventListener('abort', () => {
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
    if (message.type === 'ASK') {
      if (message.data.type === 'CLIENT_CONFIRM') void this.#confirm();
      else if (message.data.type.startsWith('CLIENT_')) void this.#answer(message.data, message.id);
    } else if (message.data.type === 'ANIMATION') {
      this.#play(message.data.v);
    } else if (message.data.type === 'RECONNECTED') {
      this.#layOut(this.#input.onReconnect());
    }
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

  /** The table stands still until the user has seen it. The server does not wait for that. */
  async #confirm(): Promise<void> {
    const { confirmation, userProvider } = this.#input;
    const { signal } = this.#match;
    confirmation.setConfirm(false);
    const seen = new AbortController();
    // A deal that begins or ends has gone past it.
    const stop = when(
      () => confirmation.isUserConfirmedRound,
      () => seen.abort(),
    );
    const abort = () => seen.abort();
    signal.addEventListener('abort', abort);
    await (confirmation.isConfirmForced ? delay(FORCED_CONFIRM) : userProvider.provideConfirm(seen.signal));
    // The screen has to see that this question is over before the same one comes again.
    await new Promise<void>(afterStep);
    stop();
    signal.removeEventListener('abort', abort);
    if (!seen.signal.aborted) confirmation.setConfirm(true);
  }

  async #answer(ask: ServerAsk, id: number): Promise<void> {
    this.#question.abort();
    this.#question = new AbortController();
    const { signal } = this.#question;
    try {
      const data = await this.#ask(ask, signal);
      if (data && !signal.aborted) this.#input.send({ type: 'REPLY', data, id });
    } catch (error) {
      if (!signal.aborted) throw error;
    }
  }

  async #ask(ask: ServerAsk, signal: AbortSignal): Promise<ClientReply | undefined> {
    const { userProvider } = this.#input;
    switch (ask.type) {
      case 'CLIENT_BID':
        return { type: 'BID', bid: (await userProvider.provideBid(signal)).serialize() };
      case 'CLIENT_BID_REPLY':
        return { type: 'BID_REPLY', bid: (await userProvider.provideBidReply(signal)).serialize() };
      case 'CLIENT_BID_FINAL':
        await when(() => this.#input.isDropSet, { signal });
        return { type: 'BID_FINAL', bid: (await userProvider.provideBidFinal(signal)).serialize() };
      case 'CLIENT_PHASE_OPEN':
        return { type: 'PHASE_OPEN', isOpen: await userProvider.providePhaseOpen(signal) };
      case 'CLIENT_DROP':
        return { type: 'DROP', cards: (await userProvider.provideDrop(signal)).cards };
      case 'CLIENT_MOVE': {
        const { availableCards } = ask;
        // The user sees the deal as the server does before he plays.
        await when(() => ArrayUtils.isEqual(this.#input.round.availableMoves, availableCards), { signal });
        const { card } = await userProvider.provideMove(signal);
        if (availableCards.includes(card)) return { type: 'MOVE', card };
        throw new Error(`${Card.toString(card)} is not in availableMoves ${availableCards}`);
      }
      case 'CLIENT_OFFER_RESPONSE': {
        const r = await userProvider.provideOfferResponse(Offer.deserialize(ask.offer), signal);
        return { type: 'OFFER_RESPONSE', r };
      }
      default:
        return undefined;
    }
  }
}
