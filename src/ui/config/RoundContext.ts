/*
 * Extends a local round with help for the user: hints, taking back a card and skipping the rest of
 * a deal. The hint, take-back and skip models are built on the inherited `table`, and the first
 * two report through `#markHint`, which marks the deal and logs the event. The give-up rule and
 * the bot levels are read from `dependencies` on access, so they follow the current deal and
 * settings.
 */
import type { BotLevel } from '../../core/model/BotLevel';
import { RoundPhase } from '../../core/model/RoundPhase';
import { HintModel } from '../../modules/round/HintModel';
import { RoundProvider } from '../../modules/round/provider/RoundProvider';
import { join } from '../../modules/utils/join';
import { once } from '../../modules/utils/once';
import { logEvent } from '../../platform/eventLog';
import { CardNotices } from '../round/CardNotices';
import type { CardFailure } from '../round/display/MakeMoveModel';
import type { HeaderControlInput } from '../round/header/HeaderControlModel';
import { SkipRoundModel } from '../round/SkipRoundModel';
import { TakeBackModel } from '../round/TakeBackModel';
import { LocalRoundContext, type LocalRoundDependencies } from './table/LocalRoundContext';
import type { Table } from './table/Table';
import type { Questions } from './table/TableContext';

/**
 * The table of the offline game. Here the user can get hints, take back cards, make offers and skip the rest
 * of a deal.
 */
export class RoundContext extends LocalRoundContext {
  readonly cardNotices: CardNotices;

  constructor(dependencies: LocalRoundDependencies) {
    super(dependencies);
    // The value is dropped. The line matters only for what reading `turnNotices` sets off, so it
    // isn't dead code.
    void this.turnNotices;
    this.cardNotices = new CardNotices(
      join(this.table, {
        animateHighlight: this.rootModel.animateHighlight,
        onRepeatedFailure: this.playLog.onCardFailure,
      }),
    );
  }

  protected get questions(): Questions {
    const { rulesGuard, skipRoundModel, validateModel, dependencies } = this;
    return {
      guardOption: rulesGuard,
      // A getter, because the convention belongs to the deal. A plain value would keep the rule of
      // the deal that was current when this object was made.
      get isGiveUpAllowed() {
        return dependencies.round.convention.give_up;
      },
      skipRound: skipRoundModel.skipRound,
      validateUserBid: validateModel.validateUserBid,
      validateUserOffer: validateModel.validateUserOffer,
    };
  }

  protected override get differences(): Partial<Table> {
    // The arrow function looks up `cardNotices` only when a card fails. The field is still unset
    // while the base constructor runs, so passing its method directly could fail there.
    return { onCardFailure: (failure: CardFailure) => this.cardNotices.onCardFailure(failure) };
  }

  protected override get headerControls(): Partial<HeaderControlInput> {
    const { hintModel, dependencies } = this;
    return {
      get isHintEnabled() {
        return hintModel.isEnabled;
      },
      showHint: () => {
        // Notices are removed first. One about a refused card could cover the button that closes the hint.
        dependencies.hideToast();
        void hintModel.show();
      },
    };
  }

  protected override get botLevelByPlayer(): readonly (BotLevel | undefined)[] {
    const { settings, sideToPlayer } = this.dependencies;
    // The array is indexed by player, not by side. If West, North and East are players 1, 2 and 3,
    // slot 0 stays empty and reads as undefined, which marks the user's own seat.
    const levels: BotLevel[] = [];
    levels[sideToPlayer('West')] = settings.leftStyle;
    levels[sideToPlayer('North')] = settings.crossStyle;
    levels[sideToPlayer('East')] = settings.rightStyle;
    return levels;
  }

  protected override get offerResponses() {
    // The user's response function comes first, then the bots'. Both are passed without their
    // provider, so they must work without `this`.
    return [this.userInput, this.botInput].map(({ provider }) => provider.provideOfferResponse);
  }

  @once override get roundProvider(): RoundProvider {
    return new RoundProvider(join(this.table, this.skipRoundModel));
  }

  @once get skipRoundModel(): SkipRoundModel {
    return new SkipRoundModel(join(this.table, this.dialog));
  }

  @once get takeBackModel(): TakeBackModel {
    const { actualizeClient, animateCardIn } = this.rootModel;
    const markHint = () => this.#markHint('take_back', String(this.dependencies.round.turn));
    return new TakeBackModel(join(this.table, { actualizeClient, animateCardIn, markHint }));
  }

  @once get hintModel(): HintModel {
    const { hintProvider, cheatProvider } = this;
    const markHint = () => this.#markHint('hint_use', RoundPhase.toString(this.dependencies.round.phase));
    return new HintModel(join(this.table, this.dialog, { hintProvider, cheatProvider, markHint }));
  }

  /** Marks the deal as one in which the user got help, unless it is a replay. */
  #markHint(event: 'hint_use' | 'take_back', item: string): void {
    const { round, isReplay } = this.dependencies;
    if (!isReplay) round.markHint();
    logEvent(event, { item_id: item });
  }
}
