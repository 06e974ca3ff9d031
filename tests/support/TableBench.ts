import { computed, observableRef, runInAction } from 'mobx';
import { Bid } from '../../src/core/model/Bid';
import { BidReply } from '../../src/core/model/BidReply';
import type { Card } from '../../src/core/model/Card';
import { Convention } from '../../src/core/model/Convention';
import type { Player } from '../../src/core/model/Player';
import { RoundPhase } from '../../src/core/model/RoundPhase';
import { join } from '../../src/core/utils/join';
import { MT } from '../../src/core/utils/MersenneTwister';
import { delay } from '../../src/core/utils/PromiseUtils';
import * as StateTradeUtils from '../../src/core/utils/StateTradeUtils';
import type { Side } from '../../src/modules/game/Side';
import * as RoundUtils from '../../src/modules/game/utils/RoundUtils';
import { AnimationModel } from '../../src/modules/round/animation/AnimationModel';
import { IllegalMove } from '../../src/modules/round/IllegalMove';
import { OfferProcessor } from '../../src/modules/round/processor/OfferProcessor';
import { RunnerProcessor } from '../../src/modules/round/processor/RunnerProcessor';
import type { IPlayerProvider } from '../../src/modules/round/provider/IPlayerProvider';
import { RoundProvider } from '../../src/modules/round/provider/RoundProvider';
import { UserProvider } from '../../src/modules/round/provider/UserProvider';
import { RoundRunner } from '../../src/modules/round/RoundRunner';
import { RoundStateHelper } from '../../src/modules/round/RoundStateHelper';
import { CardScaleModel } from '../../src/ui/round/display/CardScaleModel';
import { MakeDropModel } from '../../src/ui/round/display/MakeDropModel';
import { type CardFailure, MakeMoveModel } from '../../src/ui/round/display/MakeMoveModel';
import { RootDisplayModel } from '../../src/ui/round/display/RootDisplayModel';
import { RootModel, type RootModelInput } from '../../src/ui/round/display/RootModel';
import { dealAtRandom } from './dealAtRandom';
import { randomSeats } from './randomSeats';

/** What a deal comes to. "South" and "West" declare against open or closed whist. */
export type Script = 'South' | 'West' | 'West open' | 'pass';

export interface TableOptions {
  readonly players: number;
  readonly deal: number;
  readonly script: Script;
  /** The user plays his cards himself. */
  readonly isManual: boolean;
  readonly isQuick: boolean;
  readonly isReplay: boolean;
  /** Between the answers of the seats, in ms. */
  readonly pace: number;
  readonly scale: CardScaleModel['cardScale'];
  readonly sorting: RootModelInput['cardSorting'];
  readonly order: RootModelInput['suitOrder'];
  readonly deck: RootModelInput['cardDeck'];
}

/** Deals by a script on a card table, with no more around it than it needs. */
export class TableBench {
  @observableRef accessor options: TableOptions;
  @observableRef accessor round;
  /** What the user was told last. */
  @observableRef accessor failure = '';

  readonly user: UserProvider;
  readonly cardScaleModel: CardScaleModel;
  readonly display: RootDisplayModel;
  readonly dropModel: MakeDropModel;
  readonly helper: RoundStateHelper;
  readonly root: RootModel;
  readonly #runner: RoundRunner;

  constructor(options: TableOptions) {
    this.options = options;
    this.round = this.#deal();
    const bench = this;
    this.user = new UserProvider({
      autoMove: false,
      get userPlayer() {
        return bench.userPlayer;
      },
    });
    this.cardScaleModel = new CardScaleModel({
      get cardScale() {
        return bench.options.scale;
      },
    });
    this.display = new RootDisplayModel(
      join({ headerTotalHeight: 40, panelDialogBump: 0 }, this.cardScaleModel),
    );
    this.dropModel = new MakeDropModel(join(this.cardScaleModel, this.display));
    this.helper = new RoundStateHelper({
      get round() {
        return bench.round;
      },
      get convention() {
        return bench.round.convention;
      },
      get userPlayer() {
        return bench.userPlayer;
      },
      get isReplay() {
        return bench.options.isReplay;
      },
      sideToPlayer: (side) => RoundUtils.toPlayer(side, bench.options.players, bench.options.deal),
      playerToSide: this.#toSide,
    });
    this.root = this.#createRoot();
    this.#runner = this.#createRunner();
  }

  get userPlayer(): Player {
    return RoundUtils.toPlayer('South', this.options.players, this.options.deal);
  }

  /** The user acts for the seat whose turn it is: also for his partner, when their cards lie open. */
  @computed get isUsersTurn(): boolean {
    const { current, player, is_cards_open } = this.round;
    const isPartners = is_cards_open && player !== this.userPlayer && current !== player;
    return this.options.isManual && (current === this.userPlayer || isPartners);
  }

  /** Two cards wait to be laid away, or taken back. */
  get isDropAsked(): boolean {
    return this.user.enabledFor.type === 'DROP' && this.dropModel.dropCards.length === 2;
  }

  /** Another deal, or the same with other options. */
  readonly start = async (options: Partial<TableOptions> = {}): Promise<void> => {
    this.#runner.stop();
    this.user.clear();
    runInAction(() => {
      this.options = { ...this.options, ...options };
      this.round = this.#deal();
    });
    await this.root.animateReset();
    await this.#runner.start();
  };

  readonly set = (options: Partial<TableOptions>): void => {
    runInAction(() => {
      this.options = { ...this.options, ...options };
    });
  };

  /** The last card of the trick goes back to the hand. */
  readonly takeBack = async (): Promise<void> => {
    if (this.round.table_cards.length === 0) return;
    this.#runner.stop();
    this.user.clear();
    this.round.popCard();
    await this.root.actualizeClient(true);
    await this.#runner.run();
  };

  readonly confirmDrop = (): void => this.user.triggerDrop(this.dropModel.dropCards);

  readonly makeMove = (card: Card): IllegalMove | undefined => {
    const { availableMoves, current } = this.round;
    if (!availableMoves.includes(card)) return new IllegalMove(card, availableMoves);
    this.user.triggerMove({ card, owner: current });
    return undefined;
  };

  readonly #toSide = (player: Player): Side | undefined =>
    RoundUtils.toSide(player, this.options.players, this.options.deal);

  #deal() {
    const { players, deal } = this.options;
    const random = new MT(deal + 11).randomFloat;
    const convention = new Convention({ ...Convention.createDefault('Sochi'), numPlayers: players });
    return dealAtRandom(convention, random, deal);
  }

  #createRoot(): RootModel {
    const bench = this;
    const { helper, user, display, dropModel, cardScaleModel } = this;
    const own = {
      dropModel,
      cardScaleModel,
      moveModel: new MakeMoveModel({ makeMove: this.makeMove }),
      playerToSide: this.#toSide,
      onCardFailure: ({ message }: CardFailure) => {
        runInAction(() => {
          this.failure = message;
        });
        this.root.animateHighlight(this.round.availableMoves);
        setTimeout(() => this.root.animateHighlight([]), 3000);
      },
      isHapticsEnabled: true,
      get hasDialogOpen() {
        return bench.isDropAsked;
      },
      get tableCards() {
        return helper.table_cards;
      },
      get userEnabledFor() {
        return user.enabledFor;
      },
      get isReplay() {
        return bench.options.isReplay;
      },
      get suitOrder() {
        return bench.options.order;
      },
      get cardSorting() {
        return bench.options.sorting;
      },
      get cardDeck() {
        return bench.options.deck;
      },
      get animTime() {
        return bench.options.isQuick ? 70 : 250;
      },
      get isBotInControl() {
        return !bench.isUsersTurn;
      },
    };
    return new RootModel(join(own, display, helper));
  }

  #createRunner(): RoundRunner {
    const bench = this;
    const { root } = this;
    const seats = this.#createSeats();
    const table = {
      get round() {
        return bench.round;
      },
      get isBotInControl() {
        return !bench.isUsersTurn;
      },
      isBotCheater: false,
      collectConfirms: this.#confirm,
      playAnimation: new AnimationModel({
        ...root,
        animateBidShow: async () => {},
        animateBidHide: async () => {},
      }).playAnimation,
      provideOfferResponses: [seats.provideOfferResponse],
    };
    return new RoundRunner(
      join(table, {
        providerSwitcher: seats,
        roundProvider: new RoundProvider(table),
        runnerProcessor: new RunnerProcessor(table),
        offerProcessor: new OfferProcessor(table),
      }),
    );
  }

  readonly #confirm = async (): Promise<void> => {
    const { user, options } = this;
    const seen = user.provideConfirm();
    setTimeout(() => user.enabledFor.type === 'CONFIRM' && user.triggerConfirm(), options.pace);
    await seen;
  };

  #createSeats(): IPlayerProvider {
    const { user } = this;
    const random = new MT(5).randomFloat;
    const seats = randomSeats(this, random);
    const isDeclarer = () => this.options.script.startsWith(this.#toSide(this.round.current) ?? '-');
    const think = <T>(answer: () => Promise<T>) => delay(this.options.pace).then(answer);
    return {
      ...seats,
      provideBid: async () => {
        const bid = StateTradeUtils.createNextBid(this.round);
        return isDeclarer() && !this.round.trade_highest.some((made) => made.bc > 0)
          ? bid
          : Bid.createPass(this.round.current);
      },
      provideBidReply: async () => BidReply.create('whist', this.round.current),
      providePhaseOpen: async () => this.options.script === 'West open',
      provideDrop: () => (this.isUsersTurn ? user.provideDrop() : think(seats.provideDrop)),
      provideMove: () => (this.isUsersTurn ? user.provideMove() : think(seats.provideMove)),
    };
  }

  /** For who watches from outside. */
  get stage(): string {
    return `${RoundPhase.toString(this.round.phase)} ${this.user.enabledFor.type}`;
  }
}
