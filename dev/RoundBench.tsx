/*
 * Builds a playable round out of the app's own models and drives deals on it. The constructor
 * creates the parts in order of need and links them mostly through getters, so that each part
 * reads the current round, options and user input at the moment it asks. `start`, `next` and
 * `replay` each set up a round in the game runner and then hand over to `#play`, which clears the
 * table, waits for the round runner to finish and offers what to do next. The bots answer through
 * `#createSeats`, where the script may replace their bids and replies.
 */
import { computed, observableRef, runInAction } from 'mobx';
import { Bid } from '../src/core/model/Bid';
import { BidReply } from '../src/core/model/BidReply';
import { Convention } from '../src/core/model/Convention';
import { OfferProvider } from '../src/core/model/OfferProvider';
import { Player } from '../src/core/model/Player';
import { RoundPhase } from '../src/core/model/RoundPhase';
import { join } from '../src/core/utils/join';
import { MT } from '../src/core/utils/MersenneTwister';
import { delay } from '../src/core/utils/PromiseUtils';
import * as StateTradeUtils from '../src/core/utils/StateTradeUtils';
import * as StateTurnUtils from '../src/core/utils/StateTurnUtils';
import { GameRunner } from '../src/modules/game/GameRunner';
import type { Side } from '../src/modules/game/Side';
import { LanguageTranslations } from '../src/modules/locale/LanguageTranslations';
import { AnimationModel } from '../src/modules/round/animation/AnimationModel';
import { BotInput } from '../src/modules/round/BotInput';
import type { BotLevel } from '../src/modules/round/BotLevel';
import { HintModel } from '../src/modules/round/HintModel';
import { ProviderSwitcher } from '../src/modules/round/ProviderSwitcher';
import { OfferProcessor } from '../src/modules/round/processor/OfferProcessor';
import { RunnerProcessor } from '../src/modules/round/processor/RunnerProcessor';
import { CheatHintProvider } from '../src/modules/round/provider/CheatHintProvider';
import { HintProvider } from '../src/modules/round/provider/HintProvider';
import type { IPlayerProvider } from '../src/modules/round/provider/IPlayerProvider';
import { RoundProvider } from '../src/modules/round/provider/RoundProvider';
import { RulesGuard } from '../src/modules/round/provider/RulesGuard';
import { RoundLogModel } from '../src/modules/round/RoundLogModel';
import { RoundRunner } from '../src/modules/round/RoundRunner';
import { RoundStateHelper } from '../src/modules/round/RoundStateHelper';
import { type ConfirmDelay, UserInput } from '../src/modules/round/UserInput';
import { setRandomSource } from '../src/platform/random';
import type { BackHandler } from '../src/ui/backbutton/BackHandler';
import { DialogContext } from '../src/ui/config/DialogContext';
import type { DisplayModel } from '../src/ui/display/DisplayModel';
import { type CardScale, CardScaleModel } from '../src/ui/round/display/CardScaleModel';
import { MakeDropModel } from '../src/ui/round/display/MakeDropModel';
import { MakeMoveModel } from '../src/ui/round/display/MakeMoveModel';
import { RootDisplayModel } from '../src/ui/round/display/RootDisplayModel';
import { RootModel } from '../src/ui/round/display/RootModel';
import { HeaderDisplayModel } from '../src/ui/round/header/HeaderDisplayModel';
import { RoundTop } from './RoundTop';

/** How the other seats bid: as bots do, or so that the deal comes to what is to be seen. */
export type Script = 'bots' | 'user declares' | 'West declares' | 'West misere' | 'pass';

export interface RoundOptions {
  readonly players: number;
  /** The same number gives the same cards. */
  readonly seed: number;
  /**
   * Read anew at each bid and reply of the bots, so it takes effect without building the seats
   * again.
   */
  readonly script: Script;
  readonly level: BotLevel;
  /**
   * Makes the trade panel a circle, and lets the callouts know of the open panel.
   */
  readonly isWheel: boolean;
  readonly confirmDelay: ConfirmDelay;
  /** Cards run and bots answer without pauses; from the start only. */
  readonly isQuick: boolean;
  readonly cardScale: CardScale;
}

/**
 * The names must differ from one another, as the scripted bids recognise West by its name.
 */
const NAMES: Record<Side, string> = { South: 'You', West: 'Anna', North: 'Boris', East: 'Clara' };

/** Whole deals between the user and bots on the real table, without the game around them. */
export class RoundBench {
  /**
   * Replaced as a whole by `start` and not changed inside, so readers have to go through this
   * field to see new options.
   */
  @observableRef accessor options: RoundOptions;
  /**
   * Filled by the dialog context through `onBackButton`, in the order of registration.
   */
  readonly backHandlers: BackHandler[] = [];

  readonly game: GameRunner;
  readonly helper: RoundStateHelper;
  readonly scale: CardScaleModel;
  readonly dialog: DialogContext;
  readonly headerDisplay: HeaderDisplayModel;
  readonly area: RootDisplayModel;
  readonly dropModel: MakeDropModel;
  readonly userInput: UserInput;
  readonly root: RootModel;
  readonly botInput: BotInput;
  readonly hint: HintModel;
  readonly log: RoundLogModel;
  readonly offerProvider: OfferProvider;
  readonly top: RoundTop;
  readonly names = NAMES;
  /**
   * Created last in the constructor, because it takes the root, the user input, the bots and the
   * top.
   */
  readonly #runner: RoundRunner;

  constructor(options: RoundOptions, display: DisplayModel) {
    this.options = options;
    // Getters in the object literals below have the literal as their `this`, so they reach the
    // bench by this name. Arrow functions there can still use `this`.
    const bench = this;
    this.game = new GameRunner({
      // Builds a new convention at each read, so the number of players follows the current
      // options. The fields after the spread win over the defaults.
      get convention() {
        return new Convention({
          ...Convention.createDefault('Sochi'),
          numPlayers: bench.options.players,
          give_up: true,
        });
      },
      isBot: { West: true, North: true, East: true },
      misereDefenderControlByUser: ['South'],
      dealSpecials: { deal: 0, talon: 0 },
    });
    const { game } = this;
    // The getters follow the game from round to round, while the plain fields are fixed when the
    // bench is built. With `isQuick` the animation time is 70, otherwise 250, and a later `start`
    // does not alter it.
    const common = {
      get round() {
        return game.round;
      },
      get convention() {
        return game.round.convention;
      },
      // The user sits at South in each deal; which player that is gets looked up at every read.
      get userPlayer() {
        return game.sideToPlayer('South');
      },
      get isReplay() {
        return game.isReplay;
      },
      get isBotInControl() {
        return game.isBotInControl;
      },
      get passRound() {
        return game.allPassRules.passRound;
      },
      get passMultiplier() {
        return game.allPassRules.multiplier;
      },
      sideToPlayer: game.sideToPlayer,
      playerToSide: game.playerToSide,
      playerToName: this.playerToName,
      names: NAMES,
      suitOrder: 'ORDER_0213',
      cardSorting: 'ASCENDING',
      cardDeck: 'DECK_DEFAULT',
      isHapticsEnabled: true,
      isBotCheater: false,
      autoMove: false,
      animTime: options.isQuick ? 70 : 250,
    } as const;
    this.helper = new RoundStateHelper(common);
    // The parts below that need both the game's state and the helper's view of it take this one
    // object.
    const table = join(common, this.helper);
    this.scale = new CardScaleModel(options);

    this.dialog = new DialogContext(
      join(table, this.scale, {
        get screenMin() {
          return display.screenMin;
        },
        get isTradePanelCircle() {
          return bench.options.isWheel;
        },
        // `root` is created further down and itself needs this dialog, so it is looked up only
        // when the call comes.
        toggleLongPress: (isOn: boolean) => this.root.toggleLongPress(isOn),
        onBackButton: (handler: BackHandler) => void this.backHandlers.push(handler),
      }),
    );
    const { dialog } = this;
    this.headerDisplay = new HeaderDisplayModel({
      // Relies on the order of the phases: the header is hidden during the trade and at
      // `TRADE_COMPLETE` itself, and shows from the next phase on.
      get isHeaderShow() {
        return bench.helper.phase > RoundPhase.TRADE_COMPLETE;
      },
    });
    this.area = new RootDisplayModel(
      join(this.scale, dialog, {
        get headerTotalHeight() {
          return bench.headerDisplay.headerTotalHeight;
        },
      }),
    );
    this.dropModel = new MakeDropModel(join(this.scale, this.area));

    // One guard serves the user's input and both hint providers, so all of them go by the same
    // rules and the same round.
    const guard = new RulesGuard({
      get state() {
        return game.round;
      },
    });
    this.userInput = new UserInput(
      join(table, dialog, {
        guardOption: guard,
        get confirmDelay() {
          return bench.options.confirmDelay;
        },
        get dropCards() {
          return bench.dropModel.dropCards;
        },
        isGiveUpAllowed: true,
        clearDropCards: () => this.dropModel.clearDropCards(),
        // `top` does not exist yet, and its constructor needs the user input, so the arrow
        // function puts the lookup off until the user skips.
        skipRound: () => this.top.skip.skipRound(),
      }),
    );
    const { userInput } = this;
    this.root = new RootModel(
      join(table, this.area, {
        dropModel: this.dropModel,
        moveModel: new MakeMoveModel(userInput),
        cardScaleModel: this.scale,
        get tableCards() {
          return bench.helper.table_cards;
        },
        get userEnabledFor() {
          return userInput.enabledFor;
        },
        get hasDialogOpen() {
          return dialog.hasDialogOpen;
        },
      }),
    );

    // Both providers are shared by the bots and by the user's hints.
    const hintProvider = new HintProvider(join(common, { guard }));
    const cheatProvider = new CheatHintProvider(join(common, { guard }));
    this.botInput = new BotInput(
      join(table, {
        hintProvider,
        cheatProvider,
        // Gives one entry for each player, all with the same level, so a changed option reaches
        // the bots at their next read.
        get botLevelByPlayer() {
          return Player.ALL.map(() => bench.options.level);
        },
        botOffers: true,
        isHurried: options.isQuick,
      }),
    );
    this.hint = new HintModel(
      join(table, dialog, {
        hintProvider,
        cheatProvider,
        get enabledFor() {
          return userInput.enabledFor;
        },
        // Showing a hint leaves no mark on the round from here.
        markHint: () => {},
      }),
    );
    this.log = new RoundLogModel(
      join(table, {
        // `bench.top` is set a few steps later, so this must not be read before the constructor
        // has got there.
        get lastScoresBySide() {
          return bench.top.pool.lastScoresBySide;
        },
      }),
    );
    this.offerProvider = new OfferProvider(
      join(table, {
        get userEnabledFor() {
          return userInput.enabledFor;
        },
      }),
    );
    // Takes the finished parts from the bench in its own constructor, so it must come after all
    // the models above and before the runner, which uses its callouts and its skip model.
    this.top = new RoundTop(this);
    this.#runner = this.#createRunner(common);
  }

  /** The seat that the deal waits for, and what for. */
  @computed get stage(): string {
    const { current, phase } = this.helper;
    return `${phase} ${this.playerToName(current)} ${this.userInput.enabledFor.type}`;
  }

  /**
   * Field initialisers run before the constructor body, so this function is ready when `common`
   * takes it, and `game` is read only on a call. A player without a side gets the name of North,
   * "Boris".
   */
  readonly playerToName = (player: Player): string => NAMES[this.game.playerToSide(player) ?? 'North'];

  /** Another deal, or the same cards with other options. */
  readonly start = async (options: Partial<RoundOptions> = {}): Promise<void> => {
    // The old deal has to end before its game is replaced. Its `#play` then goes on with the
    // reason for the stop, and opens the final dialog only for `PHASE_COMPLETE`.
    this.#runner.stop();
    this.userInput.clear();
    runInAction(() => {
      // Options that are not given keep their values: `start({ seed: 5 })` changes the cards but
      // not the script. This comes before `newGame`, so that the new game sees the new number of
      // players.
      this.options = { ...this.options, ...options };
    });
    // A fresh generator for each start makes the cards repeat for the same seed. It must be in
    // place before `newGame` draws from it. `next` does not seed again, so it continues the
    // sequence.
    const generator = new MT(this.options.seed);
    setRandomSource(() => generator.randomFloat());
    this.game.newGame();
    await this.#play();
  };

  readonly next = async (): Promise<void> => {
    // The finished round goes into the history while `game.round` still refers to it, that is,
    // before `newRound`.
    this.game.appendHistory(this.game.round);
    this.game.newRound();
    await this.#play();
  };

  readonly replay = async (): Promise<void> => {
    // Unlike `next`, this adds nothing to the history first.
    this.game.newReplayRound();
    await this.#play();
  };

  readonly showLastTurn = (): void => {
    const turn = StateTurnUtils.lastDisplayTurn(this.game.round);
    // Before there is a turn to show, the call does nothing.
    if (turn) this.dialog.showTurnInfo(turn);
  };

  async #play(): Promise<void> {
    // The runner starts only after the table has been reset, so the new deal does not run into
    // that animation.
    await this.root.animateReset();
    this.dialog.hideAllDialogs();
    // A refusal to skip holds for one deal only, so the flag is cleared for each.
    this.top.skip.setRejectThisRound(false);
    const reason = await this.#runner.start();
    // A deal that ended for another reason leaves no dialog behind, which keeps its buttons off
    // the deal that follows.
    if (reason !== 'PHASE_COMPLETE') return;
    this.dialog.hideAllDialogs();
    this.dialog.showRoundComplete(
      { label: LanguageTranslations.BUTTON_REPLAY, icon: 'md-refresh', callback: () => void this.replay() },
      {
        label: LanguageTranslations.BUTTON_LOG,
        icon: 'md-document-sharp',
        callback: () => this.dialog.showRoundLog(this.log.roundLog),
      },
      {
        label: LanguageTranslations.BUTTON_NEXT_ROUND,
        icon: 'md-arrow-forward',
        callback: () => void this.next(),
      },
    );
  }

  #createRunner(common: object & Pick<GameRunner, 'round' | 'isBotInControl'>): RoundRunner {
    const { root, userInput, helper, game, top } = this;
    const seats = this.#createSeats();
    // When the user need not confirm, the first entry is plain `false`, which `Promise.all`
    // accepts at once, so only the bots are waited for.
    const collectConfirms = () =>
      Promise.all([helper.isConfirmRequired && userInput.provider.provideConfirm(), seats.provideConfirm()]);
    // The round runner and both processors get the same confirmations, animation and offer
    // responses. The user's response provider stands before that of the bots.
    const parts = join(common, {
      isBotCheater: false,
      collectConfirms,
      playAnimation: new AnimationModel({ ...root, ...top.callouts }).playAnimation,
      provideOfferResponses: [userInput.provider.provideOfferResponse, seats.provideOfferResponse],
    });
    return new RoundRunner(
      join(parts, {
        providerSwitcher: new ProviderSwitcher({
          userProvider: userInput.provider,
          botProvider: seats,
          // Read on demand, as control may pass between the user and the bots during a deal.
          get isBotInControl() {
            return game.isBotInControl;
          },
        }),
        roundProvider: new RoundProvider(join(common, top.skip)),
        runnerProcessor: new RunnerProcessor(parts),
        offerProcessor: new OfferProcessor(parts),
      }),
    );
  }

  /** The bots, with their bids by the script. */
  #createSeats(): IPlayerProvider {
    const { provider } = this.botInput;
    const { game } = this;
    // The spread comes first, so the two methods below replace those of the bots, and everything
    // else is still answered by the bots.
    return {
      ...provider,
      // With "West declares", West makes the next possible bid on its first turn and passes from
      // then on, while the others pass at once. "West misere" works the same way with a misere.
      // "user declares" and "pass" reach the last line too, where each bot passes.
      provideBid: async (signal) => {
        const { script } = this.options;
        if (script === 'bots') return provider.provideBid(signal);
        await delay(600);
        // Taken after the pause, so the bid is made for the round as it is then.
        const { round } = game;
        // A seat whose entry in the trade is not active yet is at its first bid.
        const isFirst = !round.trade[round.current].is_active;
        if (this.playerToName(round.current) !== NAMES.West || !isFirst) return Bid.createPass(round.current);
        if (script === 'West declares') return StateTradeUtils.createNextBid(round);
        return script === 'West misere' ? Bid.createMisere(round.current) : Bid.createPass(round.current);
      },
      provideBidReply: async (signal) => {
        // Only "user declares" fixes the replies: each bot answers with a whist, so the user's
        // contract gets played. Under the other scripts the bots decide.
        if (this.options.script !== 'user declares') return provider.provideBidReply(signal);
        await delay(600);
        return BidReply.create('whist', game.round.current);
      },
    };
  }
}
