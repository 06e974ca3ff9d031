import { action, observableRef, reaction } from 'mobx';
import type { ClientMessage } from '../../../common/ClientMessage';
import type { ServerMessage } from '../../../common/ServerMessage';
import type { Signal } from '../../../core/utils/Signal';

interface PingHandlerInput {
  /**
   * Whether the app is listening to the server's messages. If it isn't, missing pings don't mean that the
   * connection is lost.
   */
  readonly isMessagingEnabled: boolean;
  readonly messageSignal: Signal<ServerMessage>;
  readonly send: (message: ClientMessage) => void;
  /** Called when the connection counts as lost. */
  readonly onLost: () => void;
}

/**
 * What happens when the server has been silent for a while, in ms since its last ping: the connection counts
 * as slow, then the user is told, and finally the app connects again. Usually there is a ping every second.
 */
const SLOW_AFTER = 4000;
const SILENT_AFTER = 5000;
const LOST_AFTER = 8000;

/** Answers the server's pings, and notices if they stop. */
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

  /** Starts all timers again, as if the server had just sent a ping. */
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
