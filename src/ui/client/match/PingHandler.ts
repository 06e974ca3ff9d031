import { action, observableRef, reaction } from 'mobx';
import type { ClientMessage } from '../../../common/ClientMessage';
import type { ServerMessage } from '../../../common/ServerMessage';
import type { Signal } from '../../../core/utils/Signal';

interface PingHandlerInput {
  /** Messages flow, so that the server's silence means something. */
  readonly isMessagingEnabled: boolean;
  readonly messageSignal: Signal<ServerMessage>;
  readonly send: (message: ClientMessage) => void;
  /** The connection is dead. */
  readonly onLost: () => void;
}

/** After so many ms without a ping the connection counts as slow, and then as lost. */
const SLOW = 4000;
const LOST = 8000;

/** Answers the server's pings, and tells when they fail to come. */
export class PingHandler {
  readonly #input: PingHandlerInput;
  @observableRef accessor isDelayed = false;
  #slow?: ReturnType<typeof setTimeout>;
  #lost?: ReturnType<typeof setTimeout>;

  constructor(input: PingHandlerInput) {
    this.#input = input;
    input.messageSignal.listen((message) => {
      if (message.type !== 'ASK' || message.data.type !== 'PING') return;
      this.#restart();
      input.send({ type: 'REPLY', data: { type: 'PONG' }, id: message.id });
    });
    reaction(
      () => input.isMessagingEnabled,
      (isEnabled) => (isEnabled ? this.#restart() : clearTimeout(this.#lost)),
      { fireImmediately: true },
    );
  }

  #restart(): void {
    clearTimeout(this.#slow);
    clearTimeout(this.#lost);
    this.#setDelayed(false);
    this.#slow = setTimeout(() => this.#setDelayed(true), SLOW);
    if (this.#input.isMessagingEnabled) this.#lost = setTimeout(this.#input.onLost, LOST);
  }

  @action #setDelayed(isDelayed: boolean): void {
    this.isDelayed = isDelayed;
  }
}
