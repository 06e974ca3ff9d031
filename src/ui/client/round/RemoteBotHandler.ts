import { action, observableRef, when } from 'mobx';
import type { ClientMessage } from '../../../common/ClientMessage';
import type { ClientReply } from '../../../common/ClientReply';
import type { GameLeague } from '../../../common/data/GameLeague';
import type { ServerAsk } from '../../../common/ServerAsk';
import type { ServerMessage } from '../../../common/ServerMessage';
import { botLevelOf } from '../../../common/tableRules';
import type { Convention } from '../../../core/model/Convention';
import { Offer } from '../../../core/model/Offer';
import type { Player } from '../../../core/model/Player';
import type { RoundState } from '../../../core/model/RoundState';
import type { Signal } from '../../../core/utils/Signal';
import * as StatePlayerUtils from '../../../core/utils/StatePlayerUtils';
import * as StateUtils from '../../../core/utils/StateUtils';
import { BotProvider } from '../../../modules/round/provider/BotProvider';
import { CheatHintProvider } from '../../../modules/round/provider/CheatHintProvider';
import { HintProvider } from '../../../modules/round/provider/HintProvider';
import { RulesGuard } from '../../../modules/round/provider/RulesGuard';
import { join } from '../../../modules/utils/join';
import type { UserType } from '../UserType';

interface RemoteBotHandlerInput {
  readonly convention: Convention;
  /** The league of the table, which determines how well the bots play. */
  readonly league: GameLeague;
  /** For each seat in the deal, whether a bot plays it. */
  readonly isBotPlayer: readonly boolean[];
  /** The user to whom a seat belongs, even while a bot plays for them. */
  readonly playerToUser: (player: Player) => UserType | undefined;
  /** Whether there is a deal on the table. */
  readonly isRoundLoaded: boolean;
  readonly messageSignal: Signal<ServerMessage>;
  readonly send: (message: ClientMessage) => void;
}

/** Finds the answers of bots, if the server leaves that to the players' devices. */
export class RemoteBotHandler {
  readonly #input: RemoteBotHandlerInput;
  /** The deal that the current question is about, with all hands. */
  @observableRef accessor round: RoundState = StateUtils.dummyState;
  @observableRef accessor passMultiplier = 1;
  readonly botProvider: BotProvider;
  /** Aborted when the server asks the next question, so that the bot stops thinking about this one. */
  #question = new AbortController();

  constructor(input: RemoteBotHandlerInput) {
    this.#input = input;
    const handler = this;
    const deal = {
      get round() {
        return handler.round;
      },
      get state() {
        return handler.round;
      },
      get passMultiplier() {
        return handler.passMultiplier;
      },
      get botLevel() {
        const player = StatePlayerUtils.getActor(handler.round);
        return botLevelOf(input.league, input.playerToUser(player) !== undefined);
      },
      get isBotPlayer() {
        return input.isBotPlayer;
      },
      botOffers: false,
    };
    const parts = join(deal, { guard: new RulesGuard(deal) });
    this.botProvider = new BotProvider(
      join(deal, { hintProvider: new HintProvider(parts), cheatProvider: new CheatHintProvider(parts) }),
    );
    input.messageSignal.listen((message) => {
      if (message.type === 'ASK' && message.data.type.startsWith('BOT_')) {
        void this.#answer(message.data, message.id);
      }
    });
    this.botProvider.offerSignal.listen((offer) => input.send({ type: 'OFFER', offer: offer.serialize() }));
  }

  get progress(): number {
    return this.botProvider.progress;
  }

  get isProgressComplete(): boolean {
    return this.botProvider.isProgressComplete;
  }

  async #answer(ask: ServerAsk, id: number): Promise<void> {
    // Stops the bot if it is still thinking about an earlier question. Otherwise it would finish that one
    // first.
    this.#question.abort();
    this.#question = new AbortController();
    const { signal } = this.#question;
    try {
      await when(() => this.#input.isRoundLoaded, { signal });
      const data = await this.#think(ask, signal);
      if (data && !signal.aborted) this.#input.send({ type: 'REPLY', data, id });
    } catch (error) {
      if (!signal.aborted) throw error;
    }
  }

  async #think(ask: ServerAsk, signal: AbortSignal): Promise<ClientReply | undefined> {
    if (!('round' in ask)) return undefined;
    this.#setRound(StateUtils.deserialize(ask.round, this.#input.convention), ask);
    const bot = this.botProvider;
    switch (ask.type) {
      case 'BOT_BID':
        return { type: 'BID', bid: (await bot.provideBid(signal)).serialize() };
      case 'BOT_BID_REPLY':
        return { type: 'BID_REPLY', bid: (await bot.provideBidReply(signal)).serialize() };
      case 'BOT_BID_FINAL':
        return { type: 'BID_FINAL', bid: (await bot.provideBidFinal(signal)).serialize() };
      case 'BOT_PHASE_OPEN':
        return { type: 'PHASE_OPEN', isOpen: await bot.providePhaseOpen(signal) };
      case 'BOT_DROP':
        return { type: 'DROP', cards: (await bot.provideDrop(signal)).cards };
      case 'BOT_MOVE':
        return { type: 'MOVE', card: (await bot.provideMove(signal)).card };
      case 'BOT_OFFER_RESPONSE':
        return { type: 'OFFER_RESPONSE', r: await bot.provideOfferResponse(Offer.deserialize(ask.offer)) };
    }
  }

  @action #setRound(round: RoundState, ask: ServerAsk): void {
    this.round = round;
    this.passMultiplier = (ask.type === 'BOT_BID' && ask.passMultiplier) || 1;
  }
}
