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

/** After so many ms without a ping the connection counts as slow, the user is told, and it counts as lost. */
const SLOW_AFTER = 4000;
const SILENT_AFTER = 5000;
const LOST_AFTER = 8000;

/** Answers the server's pings, and tells when they fail to come. */
export class PingHandler {
  readonly #input: PingHandlerInput;
  @observableRef accessor isDelayed = false;
  @observableRef accessor isSilent = false;
  #timers: readonly ReturnType<typeof setTimeout>[] = [];

  constructor(input: PingHandlerInput) {
    this.#input = input;
    input.messageSignal.listen((message) => {
      if (message.type !== 'ASK' || message.data.type !== 'PING') return;
      this.restart();
      input.send({ type: 'REPLY', data: { type: 'PONG' }, id: message.id });
    });
    reaction(
      () => input.isMessagingEnabled,
      (isEnabled) => isEnabled && this.restart(),
      { fireImmediately: true },
    );
  }

  /** The server's silence begins now. */
  @action restart(): void {
    for (const timer of this.#timers) clearTimeout(timer);
    this.isDelayed = false;
    this.isSilent = false;
    this.#timers = [
      setTimeout(
        action(() => (this.isDelayed = true)),
        SLOW_AFTER,
      ),
      setTimeout(
        action(() => (this.isSilent = true)),
        SILENT_AFTER,
      ),
      setTimeout(() => this.#input.isMessagingEnabled && this.#input.onLost(), LOST_AFTER),
    ];
  }
}
