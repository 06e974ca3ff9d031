/*
 * Runs a `GameRunner` and a `RoundContext` from one set of options, so that a chosen deal can be
 * repeated with a chosen course. `start` turns the options into settings, seeds the random source
 * and begins a game; `next` and `replay` go on from there, and all three end in the same private
 * method that plays the deal. The bots are steered by replacing methods of their input provider
 * once, in the constructor. The user's questions can be answered by calls to `answer`, one
 * question per call. Both sides look up the script when they are asked, so a changed script needs
 * no new bench.
 */
import { computed, observableRef, runInAction } from 'mobx';
import { Bid } from '../../src/core/model/Bid';
import { BidReply } from '../../src/core/model/BidReply';
import type { BotLevel } from '../../src/core/model/BotLevel';
import { Offer } from '../../src/core/model/Offer';
import { MT } from '../../src/core/utils/MersenneTwister';
import { delay } from '../../src/core/utils/PromiseUtils';
import * as StateTradeUtils from '../../src/core/utils/StateTradeUtils';
import * as StateTurnUtils from '../../src/core/utils/StateTurnUtils';
import { GameRunner } from '../../src/modules/game/GameRunner';
import { LanguageTranslations } from '../../src/modules/locale/LanguageTranslations';
import { PoolModel } from '../../src/modules/pool/PoolModel';
import type { ConfirmDelay } from '../../src/modules/round/UserInput';
import { join } from '../../src/modules/utils/join';
import { random, setRandomSource } from '../../src/platform/random';
import type { AndroidBackButtonContext } from '../../src/ui/config/AndroidBackButtonContext';
import type { OverlayContext } from '../../src/ui/config/OverlayContext';
import { RoundContext } from '../../src/ui/config/RoundContext';
import type { TableDependencies } from '../../src/ui/config/table/Table';
import type { DisplayModel } from '../../src/ui/display/DisplayModel';
import type { CardScale } from '../../src/ui/round/display/CardScaleModel';
import { names } from './names';
import { randomSeats } from './randomSeats';
import { createSettings } from './settings';

/**
 * How the deal goes. With "bots", the bots bid as usual. With any other value, they bid so that the deal goes
 * as the value says.
 */
export type Script =
  | 'bots'
  | 'user declares'
  | 'user declares, open'
  | 'user whists, open'
  | 'user misere'
  | 'West declares'
  | 'West misere'
  | 'pass';

export interface RoundOptions {
  readonly players: number;
  /** Determines the cards: the same number always gives the same ones. */
  readonly seed: number;
  readonly script: Script;
  readonly level: BotLevel;
  readonly isWheel: boolean;
  readonly confirmDelay: ConfirmDelay;
  /**
   * Whether cards move fast and bots answer without pauses. If this changes later, the bots keep their pace.
   */
  readonly isQuick: boolean;
  readonly cardScale: CardScale;
}

/** Plays whole deals between the user and bots on the real table, without the rest of the app. */
export class RoundBench {
  /**
   * Replaced as a whole and not changed in place, because MobX watches only the reference here.
   */
  @observableRef accessor options: RoundOptions;
  readonly settings = createSettings({ give_up: true, misereCather: 'TOGETHER' });
  readonly game: GameRunner;
  readonly context: RoundContext;

  constructor(
    options: RoundOptions,
    displayModel: DisplayModel,
    shell: Pick<OverlayContext, 'alert'> &
      Pick<AndroidBackButtonContext, 'onBackButton'> &
      Pick<TableDependencies, 'showToast' | 'hideToast'>,
  ) {
    this.options = options;
    const { settings } = this;
    const game = new GameRunner({
      // A getter, so that the game reads the convention from the settings at each access and sees
      // what `start` has changed there.
      get convention() {
        return settings.convention;
      },
      isBot: { West: true, North: true, East: true },
      misereDefenderControlByUser: ['South'],
      dealSpecials: { deal: 0, talon: 0 },
    });
    this.game = game;
    const table = {
      settings,
      displayModel,
      // Looked up at each access, so the names follow a change of locale.
      get names() {
        return names[LanguageTranslations.locale];
      },
      isHurried: options.isQuick,
      // `context` is assigned only after this object is built. The arrow function reads it when
      // the menu is opened, by which time it exists.
      toggleMenu: () => this.context.showRoundLog(),
      togglePool: () => this.showLastTurn(),
    };
    this.context = new RoundContext(join(table, shell, new PoolModel(game), game));
    this.#followScript();
  }

  /** The phase of the deal, the player whose turn it is, and what the user is asked. */
  @computed get stage(): string {
    const { roundHelper, userInput, playerToName } = this.context;
    return `${roundHelper.phase} ${playerToName(roundHelper.current)} ${userInput.enabledFor.type}`;
  }

  /** Starts another deal, or the same one with other options. */
  readonly start = async (options: Partial<RoundOptions> = {}): Promise<void> => {
    // Options that aren't given keep their values, so `start()` without arguments deals the same
    // cards again, while `start({ seed: 2 })` changes only the cards.
    runInAction(() => {
      this.options = { ...this.options, ...options };
    });
    const { players, level, isWheel, isQuick, confirmDelay, cardScale, seed } = this.options;
    // This has to come before `newGame`, since the game takes its convention from these settings.
    // All three bots get the same level.
    this.settings.update({
      numPlayers: players,
      leftStyle: level,
      crossStyle: level,
      rightStyle: level,
      contractPanelStyle: isWheel ? 'BUBBLE' : 'PANEL',
      quickAnimations: isQuick,
      confirmDelay,
      cardScale,
    });
    // A new generator for each start is what makes the seed determine the cards. It must be in
    // place before `newGame`. `next` doesn't seed again, so later deals continue with the same
    // generator.
    setRandomSource(new MT(seed).randomFloat);
    this.game.newGame();
    await this.#play();
  };

  readonly next = async (): Promise<void> => {
    // The finished round goes into the history first, while `game.round` still refers to it.
    this.game.appendHistory(this.game.round);
    this.game.newRound();
    await this.#play();
  };

  readonly replay = async (): Promise<void> => {
    this.game.newReplayRound();
    await this.#play();
  };

  /** Answers for the user: bids as the script says, and plays cards at random. */
  readonly answer = async (): Promise<void> => {
    const { provider } = this.context.userInput;
    const { round } = this.game;
    const { script } = this.options;
    const seats = randomSeats(this.game, random, 1);
    void this.context.dialog.hideDialog('TRADE_REPLY');
    void this.context.dialog.hideDialog('WHIST_TYPE_SELECT');
    void this.context.dialog.hideDialog('OFFER_RESPONSE');
    switch (provider.enabledFor.type) {
      case 'BID': {
        // The user bids only until their own entry in the trade is active, and passes after that.
        // The prefix covers both "user declares" and "user declares, open".
        const isDeclarer = script.startsWith('user declares') && !round.trade[round.current].is_active;
        if (script === 'user misere') provider.triggerBid(Bid.createMisere(round.current));
        else provider.triggerBid(isDeclarer ? await seats.provideBid() : Bid.createPass(round.current));
        return;
      }
      case 'DROP':
        provider.triggerDrop((await seats.provideDrop()).cards);
        return;
      case 'BID_FINAL':
        provider.triggerBidFinal(await seats.provideBidFinal());
        return;
      case 'BID_REPLY':
        provider.triggerBidReply(BidReply.create('whist', round.current));
        return;
      case 'PHASE_SELECT':
        provider.triggerPhaseSelect(true);
        return;
      case 'MOVE':
        provider.triggerMove(await seats.provideMove());
        return;
      case 'OFFER_RESPONSE':
        provider.triggerOfferResponse(false);
        return;
      case 'CONFIRM':
        void this.context.dialog.hideDialog('CONFIRM');
        provider.triggerConfirm();
    }
  };

  /** Lets the declarer, a bot, offer to take no more tricks. Everybody then sees the declarer's cards. */
  readonly offer = (): void => {
    const {
      requiredOfferAccept,
      remainTricks,
      tricks,
      userPlayer,
      player = userPlayer,
    } = this.context.roundHelper;
    // Signals an offer as if the bot had made it. With 7 tricks left, `turn` is 10 - 7 = 3. The
    // declarer keeps the tricks taken so far. If the deal has no declarer, the default above puts
    // the user in that place.
    this.context.botInput.provider.offerSignal.emit(
      new Offer({
        turn: 10 - remainTricks,
        contract: 0,
        displayContract: tricks[player],
        target: player,
        owner: player,
        requiredAccept: requiredOfferAccept,
      }),
    );
  };

  readonly showLastTurn = (): void => {
    const turn = StateTurnUtils.lastDisplayTurn(this.game.round);
    if (turn) this.context.dialog.showTurnInfo(turn);
  };

  async #play(): Promise<void> {
    const { dialog, start, showRoundLog } = this.context;
    // With any other result the deal didn't reach its end, so no result is shown. The buttons
    // below lead back here through `replay` and `next`.
    if ((await start()) !== 'PHASE_COMPLETE') return;
    dialog.hideAllDialogs();
    dialog.showRoundComplete(
      { label: LanguageTranslations.BUTTON_REPLAY, icon: 'md-refresh', callback: () => void this.replay() },
      { label: LanguageTranslations.BUTTON_LOG, icon: 'md-document-sharp', callback: showRoundLog },
      {
        label: LanguageTranslations.BUTTON_NEXT_ROUND,
        icon: 'md-arrow-forward',
        callback: () => void this.next(),
      },
    );
  }

  /** Lets the bots bid and reply so that the deal goes as the script says. They play cards as usual. */
  #followScript(): void {
    const { provider } = this.context.botInput;
    // The original methods are kept before they are overwritten, because the replacements fall
    // back on them. They are called without the provider as `this`.
    const { provideBid, provideDrop, provideBidFinal, provideBidReply, providePhaseOpen } = provider;
    const { game } = this;
    const seats = randomSeats(game, random);
    const isFree = () => this.options.script !== 'user whists, open';
    Object.assign(provider, {
      // With "user whists, open", the declarer is a bot. It chooses its drop and contract without thinking,
      // because it might give up if it thought about them.
      provideDrop: (signal: AbortSignal) => (isFree() ? provideDrop(signal) : seats.provideDrop()),
      provideBidFinal: (signal: AbortSignal) =>
        isFree() ? provideBidFinal(signal) : seats.provideBidFinal(),
      provideBid: async (signal: AbortSignal) => {
        const { script } = this.options;
        if (script === 'bots') return provideBid(signal);
        await delay(600);
        const { round } = game;
        const isFirst = !round.trade[round.current].is_active;
        // The side that bids in the "West" scripts and in "user whists, open". With two players
        // that is North, otherwise West.
        const opponent = this.options.players === 2 ? 'North' : 'West';
        // The chosen side bids once and then passes; the other bots pass from the start.
        if (game.playerToSide(round.current) !== opponent || !isFirst) return Bid.createPass(round.current);
        if (script === 'West declares' || script === 'user whists, open') {
          return StateTradeUtils.createNextBid(round);
        }
        return script === 'West misere' ? Bid.createMisere(round.current) : Bid.createPass(round.current);
      },
      provideBidReply: async (signal: AbortSignal) => {
        const { script } = this.options;
        const isOpen = script === 'user declares, open';
        // All bots pass here, which leaves the user as the only one to whist. `answer` then
        // replies "whist" and selects `true` for the phase.
        if (script === 'user whists, open') return BidReply.create('pass', game.round.current);
        if (script !== 'user declares' && !isOpen) return provideBidReply(signal);
        await delay(600);
        const { trade_reply, current } = game.round;
        // For an open whist, just one defender may whist. The first bot finds no whist among the
        // replies and says "whist"; the second finds that one and passes. With plain "user
        // declares", both whist.
        const isAlone = isOpen && trade_reply.some((reply) => reply.is_whist);
        return BidReply.create(isAlone ? 'pass' : 'whist', current);
      },
      // For "user declares, open" the result is `true` at once, and the bot's own method isn't
      // called.
      providePhaseOpen: async (signal: AbortSignal) =>
        this.options.script === 'user declares, open' || providePhaseOpen(signal),
    });
  }
}
