import { computed, observableRef, runInAction } from 'mobx';
import { Bid } from '../../src/core/model/Bid';
import { BidReply } from '../../src/core/model/BidReply';
import { Convention } from '../../src/core/model/Convention';
import type { Player } from '../../src/core/model/Player';
import { RoundPhase } from '../../src/core/model/RoundPhase';
import { noop } from '../../src/core/utils/CallbackUtils';
import { MT } from '../../src/core/utils/MersenneTwister';
import { delay } from '../../src/core/utils/PromiseUtils';
import * as StateTradeUtils from '../../src/core/utils/StateTradeUtils';
import type { Side } from '../../src/modules/game/Side';
import * as RoundUtils from '../../src/modules/game/utils/RoundUtils';
import type { Settings } from '../../src/modules/settings/Settings';
import { LocalRoundContext } from '../../src/ui/config/table/LocalRoundContext';
import { DisplayModel } from '../../src/ui/display/DisplayModel';
import type { CardFailure } from '../../src/ui/round/display/MakeMoveModel';
import { dealAtRandom } from './dealAtRandom';
import { randomSeats } from './randomSeats';
import { createSettings } from './settings';

/** Who is the declarer, and whether the whist is open. With "pass", the deal is all-pass. */
export type Script = 'South' | 'West' | 'West open' | 'pass';

export interface TableOptions {
  readonly players: number;
  readonly deal: number;
  readonly script: Script;
  /** The user plays by hand. Otherwise the script also plays for them. */
  readonly isManual: boolean;
  readonly isQuick: boolean;
  readonly isReplay: boolean;
  /** How long the script waits before it plays a card or confirms something, in ms. */
  readonly pace: number;
  readonly scale: Settings['cardScale'];
  readonly sorting: Settings['cardSorting'];
  readonly order: Settings['suitOrder'];
  readonly deck: Settings['cardDeck'];
}

/** The user only chooses the drop and plays cards. The script does everything else. */
class ScriptedTable extends LocalRoundContext {
  protected readonly questions = { isGiveUpAllowed: false, skipRound: noop };

  constructor(readonly bench: TableBench) {
    super(bench);
    const seats = this.#createSeats();
    const { provideDrop, provideMove, ...others } = seats;
    Object.assign(this.userInput.provider, others);
    Object.assign(this.botInput.provider, seats);
  }

  protected override get differences() {
    return { isHeaderShow: false };
  }

  override readonly collectConfirms = async (): Promise<void> => {
    const user = this.userInput.provider;
    const seen = user.provideConfirm();
    setTimeout(() => user.enabledFor.type === 'CONFIRM' && user.triggerConfirm(), this.bench.options.pace);
    await seen;
  };

  #createSeats() {
    const { bench } = this;
    const random = new MT(5).randomFloat;
    const { provideDrop, provideMove, provideBidFinal } = randomSeats(bench, random);
    const isDeclarer = () => bench.options.script.startsWith(bench.playerToSide(bench.round.current) ?? '-');
    const think = <T>(answer: () => Promise<T>) => delay(bench.options.pace).then(answer);
    return {
      provideBid: async () => {
        const bid = StateTradeUtils.createNextBid(bench.round);
        return isDeclarer() && !bench.round.trade_highest.some((made) => made.bc > 0)
          ? bid
          : Bid.createPass(bench.round.current);
      },
      provideBidFinal,
      provideBidReply: async () => BidReply.create('whist', bench.round.current),
      providePhaseOpen: async () => bench.options.script === 'West open',
      provideDrop: () => think(provideDrop),
      provideMove: () => think(provideMove),
    };
  }
}

/** Plays scripted deals on the card table, without the rest of the app. */
export class TableBench {
  @observableRef accessor options: TableOptions;
  @observableRef accessor round;
  /** Why the last card that the user wrongly tried to play was refused. */
  @observableRef accessor failure = '';

  readonly settings = createSettings({ confirmDelay: 'TAP', autoMove: false });
  readonly displayModel = new DisplayModel();
  readonly passRound = 1;
  readonly passMultiplier = 1;
  readonly isGameComplete = false;
  readonly lastScoresBySide = {};
  readonly sumScoresBySide = {};
  readonly names = {};
  readonly toggleMenu = noop;
  readonly onBackButton = noop;
  readonly alert = noop;
  readonly showToast = noop;
  readonly hideToast = noop;
  readonly context: ScriptedTable;

  constructor(options: TableOptions) {
    this.options = options;
    this.#follow(options);
    this.round = this.#deal();
    this.context = new ScriptedTable(this);
  }

  get user() {
    return this.context.userInput.provider;
  }

  get display() {
    return this.context.rootDisplay;
  }

  get dropModel() {
    return this.context.dropModel;
  }

  get helper() {
    return this.context.roundHelper;
  }

  get root() {
    return this.context.rootModel;
  }

  get isReplay(): boolean {
    return this.options.isReplay;
  }

  /**
   * Whether the test plays for the seat whose turn it is. If `isManual` is set, it leaves two seats to the
   * user: their own and, if cards lie face up, their partner's.
   */
  @computed get isBotInControl(): boolean {
    const { current, player, is_cards_open } = this.round;
    const user = this.sideToPlayer('South');
    const isPartners = is_cards_open && player !== user && current !== player;
    return !this.options.isManual || !(current === user || isPartners);
  }

  /** The user has put two cards aside, and can confirm this or take them back. */
  get isDropAsked(): boolean {
    return this.context.dialog.hasDialog('DROP_CONFIRM');
  }

  /** The phase of the deal and the expected answer, to be shown on the page. */
  get stage(): string {
    return `${RoundPhase.toString(this.round.phase)} ${this.user.enabledFor.type}`;
  }

  /** Starts another deal, or the same one with other options. */
  readonly start = async (options?: Partial<TableOptions>): Promise<void> => {
    this.context.stop();
    if (options) this.set(options);
    runInAction(() => {
      this.round = this.#deal();
    });
    await this.context.start();
  };

  readonly set = (options: Partial<TableOptions>): void =>
    runInAction(() => {
      this.options = { ...this.options, ...options };
      this.#follow(this.options);
    });

  /** Returns the last card of the current trick to its hand. */
  readonly takeBack = async (): Promise<void> => {
    if (this.round.table_cards.length === 0) return;
    this.context.stop();
    this.user.clear();
    this.round.popCard();
    await this.root.actualizeClient(true);
    await this.context.runner.run();
  };

  readonly confirmDrop = (): void => {
    void this.context.dialog.hideDialog('DROP_CONFIRM');
    this.user.triggerDrop(this.dropModel.dropCards);
  };

  readonly onCardFailure = ({ message }: CardFailure): void => {
    runInAction(() => {
      this.failure = message;
    });
    this.root.animateHighlight(this.round.availableMoves);
    setTimeout(() => this.root.animateHighlight([]), 3000);
  };

  readonly sideToPlayer = (side: Side): Player =>
    RoundUtils.toPlayer(side, this.options.players, this.options.deal);

  readonly playerToSide = (player: Player): Side | undefined =>
    RoundUtils.toSide(player, this.options.players, this.options.deal);

  #follow({ scale, sorting, order, deck, isQuick }: TableOptions): void {
    this.settings.update({
      cardScale: scale,
      cardSorting: sorting,
      suitOrder: order,
      cardDeck: deck,
      quickAnimations: isQuick,
    });
  }

  #deal() {
    const { players, deal } = this.options;
    const random = new MT(deal + 11).randomFloat;
    const convention = new Convention({ ...Convention.createDefault('Sochi'), numPlayers: players });
    return dealAtRandom(convention, random, deal);
  }
}
