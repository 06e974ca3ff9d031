import { when } from 'mobx';
import { RoundPhase } from '../../../core/model/RoundPhase';
import { bind } from '../../../core/utils/bind';
import { noop } from '../../../core/utils/CallbackUtils';
import { join, vary } from '../../../modules/utils/join';
import { once } from '../../../modules/utils/once';
import { RootDisplayModel } from '../../round/display/RootDisplayModel';
import type { HeaderControlInput } from '../../round/header/HeaderControlModel';
import { liftForWords } from '../../tutorial/placeOfWords';
import { TutorialRoundHandler } from '../../tutorial/TutorialRoundHandler';
import { LocalRoundContext, type LocalRoundDependencies } from '../table/LocalRoundContext';
import type { Table } from '../table/Table';
import type { Questions } from '../table/TableContext';

interface TutorialRoundDependencies extends LocalRoundDependencies {
  /** Whether the user has finished the introduction. Nobody plays before that. */
  readonly isIntroConfirmed: boolean;
  readonly tutorialWarning: (text: string) => void;
}

/**
 * The table of the tutorial. It overrides some settings, such as the kind of bidding panel. It accepts only
 * the answers that the lesson asks for.
 */
export class TutorialRoundContext extends LocalRoundContext {
  constructor(override readonly dependencies: TutorialRoundDependencies) {
    super(dependencies);
    bind(
      () => this.dropModel.dropCards,
      (cards) => this.tutorialHandler.validateDrop(cards),
    );
  }

  @once get tutorialHandler(): TutorialRoundHandler {
    return new TutorialRoundHandler({
      tutorialWarning: this.dependencies.tutorialWarning,
      clearDropCards: () => this.dropModel.clearDropCards(),
    });
  }

  /** Moves the cards up to make room for the mentor's words. */
  @once override get rootDisplay(): RootDisplayModel {
    const { table, dialog, headerDisplayModel, roundHelper, cardScaleModel, dependencies } = this;
    const { tutorialHandler } = this;
    const differences = {
      get panelDialogBump() {
        // The mentor is silent until he asks for the first bid.
        const isSilent =
          roundHelper.phase === RoundPhase.TRADE_START && tutorialHandler.currentBlock.type !== 'BID';
        const lift = isSilent ? 0 : liftForWords({ roundHelper, cardScaleModel, dependencies });
        return Math.max(dialog.panelDialogBump, lift);
      },
    };
    return new RootDisplayModel(vary(join(table, dialog, headerDisplayModel), differences));
  }

  protected get questions(): Questions {
    const { validateUserBid, validateUserBidPass } = this.tutorialHandler;
    return {
      guardOption: this.rulesGuard,
      isGiveUpAllowed: false,
      skipRound: noop,
      validateUserBid,
      validateUserBidPass,
    };
  }

  protected override get differences(): Partial<Table> {
    const { tutorialHandler, roundHelper } = this;
    return {
      isTradePanelCircle: true,
      confirmDelay: 'TAP',
      autoMove: false,
      botOffers: false,
      onCardFailure: tutorialHandler.onCardFailure,
      get availableMoves() {
        return tutorialHandler.availableMoves ?? roundHelper.availableMoves;
      },
      /**
       * The button for hints only appears after the deal, when the mentor mentions it. It can't be pressed.
       */
      get isHintAllowed() {
        return roundHelper.phase === RoundPhase.COMPLETE;
      },
    };
  }

  protected override get headerControls(): Partial<HeaderControlInput> {
    return { isHintEnabled: false, showHint: noop };
  }

  protected override whenDealt(): Promise<void> {
    return when(() => this.dependencies.isIntroConfirmed);
  }
}
