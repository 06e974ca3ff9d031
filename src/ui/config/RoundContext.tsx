/*
 * Wires up a table on which deals between a user in the South seat and bots are played and shown.
 * The models are getters that build on demand from `dependencies` and the joined `table`; reading
 * one builds those it needs, so these reads must not form a cycle. Values of the deal are looked
 * up through `dependencies` at the time of use, which lets the same models serve the next deal.
 * The runner puts its questions to the user's and the bots' providers, while the view shows the
 * same models. `start` clears the table before it runs the runner, and `stop` also cancels a start
 * that is still clearing.
 */
import type { ReactNode } from 'react';
import { OfferProvider } from '../../core/model/OfferProvider';
import type { Player } from '../../core/model/Player';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { RoundState } from '../../core/model/RoundState';
import { join } from '../../core/utils/join';
import { once } from '../../core/utils/once';
import * as StateValidateUtils from '../../core/utils/StateValidateUtils';
import type { BySide } from '../../modules/game/BySide';
import type { Side } from '../../modules/game/Side';
import { AnimationModel } from '../../modules/round/animation/AnimationModel';
import { BotInput } from '../../modules/round/BotInput';
import type { BotLevel } from '../../modules/round/BotLevel';
import { HintModel } from '../../modules/round/HintModel';
import { ProviderSwitcher } from '../../modules/round/ProviderSwitcher';
import { OfferProcessor } from '../../modules/round/processor/OfferProcessor';
import { RunnerProcessor } from '../../modules/round/processor/RunnerProcessor';
import { CheatHintProvider } from '../../modules/round/provider/CheatHintProvider';
import { HintProvider } from '../../modules/round/provider/HintProvider';
import { RoundProvider } from '../../modules/round/provider/RoundProvider';
import { RulesGuard } from '../../modules/round/provider/RulesGuard';
import { RoundLogModel } from '../../modules/round/RoundLogModel';
import { RoundRunner } from '../../modules/round/RoundRunner';
import { RoundStateHelper } from '../../modules/round/RoundStateHelper';
import type { RoundStopReason } from '../../modules/round/RoundStopReason';
import { UserInput } from '../../modules/round/UserInput';
import { ValidateModel } from '../../modules/round/ValidateModel';
import type { SettingsDataProvider } from '../../modules/settings/SettingsDataProvider';
import { logEvent } from '../../platform/eventLog';
import { DeckOnTable } from '../display/DeckOnTable';
import type { DisplayModel } from '../display/DisplayModel';
import { BidCalloutContainer } from '../round/BidCalloutContainer';
import { CalloutContainerModel } from '../round/CalloutContainerModel';
import { CardNotices } from '../round/CardNotices';
import { CardScaleModel } from '../round/display/CardScaleModel';
import { MakeDropModel } from '../round/display/MakeDropModel';
import { type CardFailure, MakeMoveModel } from '../round/display/MakeMoveModel';
import { RootDisplayModel } from '../round/display/RootDisplayModel';
import { RootModel } from '../round/display/RootModel';
import { RootView } from '../round/display/RootView';
import { HeaderControlModel } from '../round/header/HeaderControlModel';
import { HeaderDisplayModel } from '../round/header/HeaderDisplayModel';
import { HeaderModel } from '../round/header/HeaderModel';
import { HeaderView } from '../round/header/HeaderView';
import { OfferCalloutContainer } from '../round/OfferCalloutContainer';
import { RoundView } from '../round/RoundView';
import { SkipRoundModel } from '../round/SkipRoundModel';
import { TakeBackModel } from '../round/TakeBackModel';
import { ThrobberProgressModel } from '../round/ThrobberProgressModel';
import type { AndroidBackButtonContext } from './AndroidBackButtonContext';
import { DialogContext } from './DialogContext';
import type { OverlayContext } from './OverlayContext';
import type { ToastContext } from './ToastContext';

/**
 * The context keeps this one object for its whole life and reads it again and again. Its owner
 * must therefore change the values behind its members, above all `round`, rather than expect a new
 * object to be picked up.
 */
interface RoundDependencies {
  /** The deal in play. Whatever is shown and asked follows it. */
  readonly round: RoundState;
  /** It is played once more, for its own sake. */
  readonly isReplay: boolean;
  /** A bot plays the seat to act. */
  readonly isBotInControl: boolean;
  /** Bots answer without pauses. */
  readonly isHurried?: boolean;
  /** All-pass deals in a row, and what their scores are multiplied by. */
  readonly passRound: number;
  readonly passMultiplier: number;
  readonly isGameComplete: boolean | undefined;
  readonly lastScoresBySide: BySide<number>;
  readonly sumScoresBySide: BySide<number>;
  readonly names: BySide<string>;
  /**
   * Undefined for a player who has no side at the table. Callers have to deal with that, as
   * `playerToName` does.
   */
  readonly playerToSide: (player: Player) => Side | undefined;
  readonly sideToPlayer: (side: Side) => Player;
  readonly settings: SettingsDataProvider;
  readonly displayModel: DisplayModel;
  readonly toggleMenu: () => void;
  readonly togglePool: () => void;
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
  readonly alert: OverlayContext['alert'];
  readonly showToast: ToastContext['simpleToast'];
  readonly hideToast: ToastContext['hide'];
}

/**
 * All that plays and shows a deal between the user and bots: the engine with its questions, the card table, the
 * header, the bubbles and the dialogs. They serve every deal, one after the other.
 */
export class RoundContext {
  readonly dependencies: RoundDependencies;
  readonly cardNotices: CardNotices;
  /** How often a deal was started or stopped. */
  #starts = 0;

  constructor(dependencies: RoundDependencies) {
    // Must be set before any getter is read, because the getters take what they need from it. The
    // arrow functions further down are fields and exist already at this point, so `table` and
    // `dialog` can pass them on.
    this.dependencies = dependencies;
    const { dialog, botInput, rootModel } = this;
    this.cardNotices = new CardNotices(join(this.table, { animateHighlight: rootModel.animateHighlight }));
    // The model isn't stored, since nothing here calls it later. It gets the bots' progress as a
    // getter, so it can see each new value, and the function that shows or hides the throbber.
    new ThrobberProgressModel(
      join(this.table, {
        get progress() {
          return botInput.progress;
        },
        toggleThrobber: dialog.toggleThrobber,
      }),
    );
  }

  // What the parts below read, each value under one name.

  @once get roundHelper(): RoundStateHelper {
    // Taken out of `this` beforehand, because inside the getters of the object below `this` would
    // no longer be the context. The other methods do the same for this reason.
    const { dependencies } = this;
    return new RoundStateHelper(
      join(dependencies, {
        get convention() {
          return dependencies.round.convention;
        },
        // The user sits in the South seat. Which player that is gets looked up on each read, so it
        // may differ from deal to deal.
        get userPlayer() {
          return dependencies.sideToPlayer('South');
        },
      }),
    );
  }

  @once get cardScaleModel(): CardScaleModel {
    return new CardScaleModel(this.dependencies.settings);
  }

  /**
   * The common base of nearly all models. Its values are getters, so a changed setting or a new
   * deal shows without building anything anew. Whatever is added here must not read a model that
   * itself needs `table` while the table is being built.
   */
  @once private get table() {
    const { dependencies, roundHelper } = this;
    const { settings } = dependencies;
    const deck = new DeckOnTable(settings);
    // The function puts off reading `userInput`, which is itself built from `table`. Reading it
    // right here would start building the table again before it is done, without end. For the same
    // reason `join` must leave the getters unread.
    const enabledFor = () => this.userInput.enabledFor;
    return join(dependencies, roundHelper, this.cardScaleModel, {
      get convention() {
        return dependencies.round.convention;
      },
      get tableCards() {
        return roundHelper.table_cards;
      },
      /** What the deal waits for from the user. */
      get enabledFor() {
        return enabledFor();
      },
      // The same value as `enabledFor` under a second name, so the two can't differ.
      get userEnabledFor() {
        return enabledFor();
      },
      playerToName: this.playerToName,
      get cardDeck() {
        return deck.cardDeck;
      },
      get suitOrder() {
        return settings.suitOrder;
      },
      get cardSorting() {
        return settings.cardSorting;
      },
      get confirmDelay() {
        return settings.confirmDelay;
      },
      get autoMove() {
        return settings.autoMove;
      },
      get botOffers() {
        return settings.botOffers;
      },
      get contractConfirm() {
        return settings.contractConfirm;
      },
      get isHapticsEnabled() {
        return settings.hapticsResponse;
      },
      get isHintAllowed() {
        return settings.showHint;
      },
      /** Of a card on its way, in ms. */
      get animTime() {
        return settings.quickAnimations ? 70 : 250;
      },
    });
  }

  // The table and its dialogs.

  @once get dialog(): DialogContext {
    const { settings, displayModel } = this.dependencies;
    return new DialogContext(
      join(this.table, {
        get screenMin() {
          return displayModel.screenMin;
        },
        get isTradePanelCircle() {
          return settings.contractPanelStyle === 'BUBBLE';
        },
        toggleLongPress: this.toggleLongPress,
      }),
    );
  }

  @once get headerDisplayModel(): HeaderDisplayModel {
    const { roundHelper } = this;
    return new HeaderDisplayModel({
      get isHeaderShow() {
        // Relies on the numeric order of the phases. The comparison is strict: at TRADE_COMPLETE
        // itself the header is still hidden, and it appears with the phase after it.
        return roundHelper.phase > RoundPhase.TRADE_COMPLETE;
      },
    });
  }

  @once get rootDisplay(): RootDisplayModel {
    return new RootDisplayModel(join(this.table, this.dialog, this.headerDisplayModel));
  }

  @once get dropModel(): MakeDropModel {
    return new MakeDropModel(join(this.table, this.rootDisplay));
  }

  /**
   * Building this also builds `userInput`, for the move model. So `userInput` and what it reads
   * must not read `rootModel` while they are being built.
   */
  @once get rootModel(): RootModel {
    return new RootModel(
      join(this.table, this.rootDisplay, this.dialog, {
        dropModel: this.dropModel,
        moveModel: new MakeMoveModel(this.userInput),
        cardScaleModel: this.cardScaleModel,
        // `cardNotices` is set only after the constructor has read `rootModel`, so it is still
        // undefined when this object is made. The function looks it up when a card fails.
        onCardFailure: (failure: CardFailure) => this.cardNotices.onCardFailure(failure),
      }),
    );
  }

  @once get calloutModel(): CalloutContainerModel {
    const { dependencies, dialog } = this;
    return new CalloutContainerModel(
      join(this.table, {
        get numPlayers() {
          return dependencies.round.convention.numPlayers;
        },
        // True only if both conditions hold. With another panel style it stays false even while
        // the TRADE_PANEL dialog is open.
        get isTradeDialogShow() {
          return dependencies.settings.contractPanelStyle === 'BUBBLE' && dialog.hasDialog('TRADE_PANEL');
        },
      }),
    );
  }

  /**
   * The user input, the runner's round provider and `reset` have to share one instance. With
   * separate ones, `reset` would clear the rejection on a model that the others don't use.
   */
  @once get skipRoundModel(): SkipRoundModel {
    return new SkipRoundModel(join(this.table, this.dialog));
  }

  @once get takeBackModel(): TakeBackModel {
    const { actualizeClient, animateCardIn } = this.rootModel;
    // The turn is read when the function is called, not when the model is built, so the log names
    // the turn of that moment: turn 7 is logged as '7'.
    const markHint = () => this.#markHint('take_back', String(this.dependencies.round.turn));
    return new TakeBackModel(join(this.table, { actualizeClient, animateCardIn, markHint }));
  }

  // Who answers the questions of the deal.

  @once get rulesGuard(): RulesGuard {
    const { dependencies } = this;
    return new RulesGuard({
      // The guard has to judge the deal now in play. A plain property would tie it to the first
      // one.
      get state() {
        return dependencies.round;
      },
    });
  }

  @once get hintProvider(): HintProvider {
    return new HintProvider(join(this.dependencies, { guard: this.rulesGuard }));
  }

  @once get cheatProvider(): CheatHintProvider {
    return new CheatHintProvider(join(this.dependencies, { guard: this.rulesGuard }));
  }

  @once get validateModel(): ValidateModel {
    // The two functions are taken off the provider, so they must work without `this`. The wrappers
    // below call them with no arguments, whatever the validation passes.
    const { provideBid, provideBidFinal } = this.hintProvider;
    return new ValidateModel(
      join(this.table, { provideBid: () => provideBid(), provideBidFinal: () => provideBidFinal() }),
    );
  }

  @once get userInput(): UserInput {
    const { dependencies, dropModel, validateModel, skipRoundModel } = this;
    return new UserInput(
      join(this.table, this.dialog, {
        guardOption: this.rulesGuard,
        // Read on each access, because the user may choose other cards to drop until the question
        // is answered.
        get dropCards() {
          return dropModel.dropCards;
        },
        clearDropCards: dropModel.clearDropCards,
        get isGiveUpAllowed() {
          return dependencies.round.convention.give_up;
        },
        skipRound: skipRoundModel.skipRound,
        validateUserBid: validateModel.validateUserBid,
        validateUserOffer: validateModel.validateUserOffer,
      }),
    );
  }

  @once get botInput(): BotInput {
    const { dependencies, hintProvider, cheatProvider } = this;
    const { settings } = dependencies;
    return new BotInput(
      join(this.table, {
        hintProvider,
        cheatProvider,
        get botLevelByPlayer() {
          // Built anew on each read, so a new bot style or another seating counts from the next
          // read on. The index is the player: if West is player 1, `leftStyle` goes to slot 1. The
          // user's slot isn't filled.
          const levels: BotLevel[] = [];
          levels[dependencies.sideToPlayer('West')] = settings.leftStyle;
          levels[dependencies.sideToPlayer('North')] = settings.crossStyle;
          levels[dependencies.sideToPlayer('East')] = settings.rightStyle;
          return levels;
        },
      }),
    );
  }

  @once get offerProvider(): OfferProvider {
    return new OfferProvider(this.table);
  }

  @once get hintModel(): HintModel {
    const { hintProvider, cheatProvider } = this;
    const markHint = () => this.#markHint('hint_use', RoundPhase.toString(this.dependencies.round.phase));
    return new HintModel(join(this.table, this.dialog, { hintProvider, cheatProvider, markHint }));
  }

  @once get roundLogModel(): RoundLogModel {
    return new RoundLogModel(this.table);
  }

  @once get runner(): RoundRunner {
    const { dependencies, userInput, botInput, rootModel, calloutModel } = this;
    const { provider: userProvider } = userInput;
    const { provider: botProvider } = botInput;
    // Shared by the runner and both processors, so that they use the same confirmations,
    // animations and offer responses. The spread for the animations copies only the own properties
    // of the two models, with their values at this moment. Functions needed there must be own
    // properties, not prototype methods, and on equal names the callout model wins.
    const parts = join(dependencies, {
      collectConfirms: this.collectConfirms,
      playAnimation: new AnimationModel({ ...rootModel, ...calloutModel }).playAnimation,
      provideOfferResponses: [userProvider.provideOfferResponse, botProvider.provideOfferResponse],
    });
    // The switcher receives both providers under separate names, while the runner learns through a
    // getter whether the bots cheat, so a change of level is seen without a new runner.
    return new RoundRunner(
      join(parts, {
        get isBotCheater() {
          return botInput.isBotCheater;
        },
        providerSwitcher: new ProviderSwitcher(join(dependencies, { userProvider, botProvider })),
        roundProvider: new RoundProvider(join(dependencies, this.skipRoundModel)),
        runnerProcessor: new RunnerProcessor(parts),
        offerProcessor: new OfferProcessor(parts),
      }),
    );
  }

  // What is seen.

  @once get headerModel(): HeaderModel {
    return new HeaderModel(join({ round: this.roundHelper, bots: this.botInput }, this.table));
  }

  @once get headerControlModel(): HeaderControlModel {
    const { dependencies, roundHelper, hintModel, playerToName } = this;
    return new HeaderControlModel(
      join({ round: roundHelper }, this.table, {
        get firstMoveName() {
          return playerToName(roundHelper.first_round);
        },
        // May be undefined, as `playerToSide` knows no side for some players. The name above is
        // never undefined, because `playerToName` has fallbacks.
        get firstMoveSide() {
          return dependencies.playerToSide(roundHelper.first_round);
        },
        get isHintEnabled() {
          return hintModel.isEnabled;
        },
        showHint: () => {
          // The notice on a refused card would lie over the hint's button.
          dependencies.hideToast();
          void hintModel.show();
        },
        // An arrow function, so `this` is still the context here, unlike in the getters above. The
        // log is fetched at the call and thus shows the deal as it stands then.
        showMisereLog: () => this.dialog.showMisereLog(this.roundLogModel.misereLog),
      }),
    );
  }

  /**
   * The parts of the view get the models themselves and not values taken from a deal, so the same
   * element can stay in place when the next deal begins.
   */
  @once get view(): ReactNode {
    const { dependencies, roundHelper: round, calloutModel: callouts, rootModel: root, dialog } = this;
    return (
      <RoundView
        round={round}
        dialogs={dialog}
        headerView={
          <HeaderView
            header={this.headerModel}
            control={this.headerControlModel}
            display={this.headerDisplayModel}
            dialogs={dialog}
          />
        }
        rootView={<RootView root={root} display={this.rootDisplay} dialogs={dialog} />}
        bidView={<BidCalloutContainer callouts={callouts} round={round} dialogs={dialog} table={root} />}
        offerView={
          <OfferCalloutContainer
            callouts={callouts}
            round={round}
            dialogs={dialog}
            table={root}
            sideToPlayer={dependencies.sideToPlayer}
          />
        }
      />
    );
  }

  // What the game does with the deal.

  /** Plays the deal from where it stands. */
  readonly start = async (): Promise<RoundStopReason> => {
    // The number identifies this call. Suppose it becomes 1 and `stop` raises the counter to 2
    // while the table is being cleared: then 1 no longer matches 2, the runner isn't started, and
    // the result is 'TERMINATED'. A second `start` cancels a waiting first one in the same way.
    this.#starts++;
    const start = this.#starts;
    this.userInput.clear();
    // An invalid deal rejects the promise before the table is touched. The counter has already
    // been raised by then, so an earlier start that is still waiting is cancelled even so.
    const error = StateValidateUtils.validateCreated(this.dependencies.round);
    if (error) throw error;
    await this.reset();
    // The table may have been left while it was cleared.
    return start === this.#starts ? this.runner.start() : 'TERMINATED';
  };

  /** Ends what `start` has begun. */
  readonly stop = (): void => {
    // Both steps are needed. The counter cancels a start that is still waiting for `reset`, when
    // the runner isn't going yet, and `runner.stop` ends one that is already playing.
    this.#starts++;
    this.runner.stop();
  };

  /** Clears away what is left of the last deal. */
  readonly reset = async (): Promise<void> => {
    // The rest waits for the animation. If that fails, the rejection flag and the dialogs stay as
    // they are, and `start` fails with it.
    await this.rootModel.animateReset();
    this.skipRoundModel.setRejectThisRound(false);
    this.dialog.hideAllDialogs();
  };

  readonly showRoundLog = (): void => this.dialog.showRoundLog(this.roundLogModel.roundLog);

  /** Done when the user has seen what happened, where he must, and the bots have paused. */
  readonly collectConfirms = (): Promise<unknown> => {
    // Both are asked at once, so the wait is as long as the slower one: a bot pause of 1 second
    // and a user who takes 3 seconds make 3, not 4. If no confirmation is required, the first
    // entry is `false`, which `Promise.all` takes as done. A failure of either one rejects the
    // whole.
    const user = this.userInput.provider;
    return Promise.all([
      this.roundHelper.isConfirmRequired && user.provideConfirm(),
      this.botInput.provider.provideConfirm(),
    ]);
  };

  /**
   * `dialog` receives this function and is itself needed to build `rootModel`. Looking the model
   * up only at the call keeps the two from requiring each other while they are built.
   */
  readonly toggleLongPress = (isPressed: boolean): void => this.rootModel.toggleLongPress(isPressed);

  /**
   * A player without a side is given North's name, and a missing name becomes an empty string, so
   * callers can always show the result.
   */
  readonly playerToName = (player: Player): string => {
    const { playerToSide, names } = this.dependencies;
    return names[playerToSide(player) ?? 'North'] ?? '';
  };

  /** A deal with help counts as such, unless it is a replay. */
  #markHint(event: 'hint_use' | 'take_back', item: string): void {
    // In a replay the deal stays unmarked, but the event is logged all the same.
    const { round, isReplay } = this.dependencies;
    if (!isReplay) round.markHint();
    logEvent(event, { item_id: item });
  }
}
