/*
 * Creates the models around the table from the parts of a finished bench, and the views that show
 * them. The models hold no copies of the round: they ask the bench's game, helper and user input
 * through getters, so they stay right from deal to deal. The pool is created first, as the header
 * and its controls read scores and completion from it. `createTopViews` then binds the header and
 * the callout bubbles to these models for the table to show.
 */
import { PoolModel } from '../src/modules/pool/PoolModel';
import { BidCalloutContainer } from '../src/ui/round/BidCalloutContainer';
import { CalloutContainerModel } from '../src/ui/round/CalloutContainerModel';
import { HeaderControlModel } from '../src/ui/round/header/HeaderControlModel';
import { HeaderModel } from '../src/ui/round/header/HeaderModel';
import { HeaderView } from '../src/ui/round/header/HeaderView';
import { OfferCalloutContainer } from '../src/ui/round/OfferCalloutContainer';
import { SkipRoundModel } from '../src/ui/round/SkipRoundModel';
import { TakeBackModel } from '../src/ui/round/TakeBackModel';
import { ThrobberProgressModel } from '../src/ui/round/ThrobberProgressModel';
import type { RoundBench } from './RoundBench';

/** What stands around the cards of a bench: the header, the bubbles, and the ways to skip and to take back. */
export class RoundTop {
  readonly pool: PoolModel;
  readonly header: HeaderModel;
  readonly control: HeaderControlModel;
  readonly callouts: CalloutContainerModel;
  readonly skip: SkipRoundModel;
  readonly takeBack: TakeBackModel;

  constructor(bench: RoundBench) {
    // These are set on the bench before it creates this object. `bench.top` is not, so nothing in
    // this constructor may read it.
    const { game, helper, dialog, root, hint, scale, userInput, botInput } = bench;
    // The local name is for the getters below, where `this` would be the object literal.
    const pool = new PoolModel({
      get game() {
        return game.game;
      },
    });
    this.pool = pool;
    this.header = new HeaderModel({
      round: helper,
      bots: botInput,
      names: bench.names,
      playerToSide: game.playerToSide,
      sideToPlayer: game.sideToPlayer,
      get isBotPlayer() {
        return helper.isBotPlayer;
      },
      get enabledFor() {
        return userInput.enabledFor;
      },
      get lastScoresBySide() {
        return pool.lastScoresBySide;
      },
      get sumScoresBySide() {
        return pool.sumScoresBySide;
      },
    });
    this.control = new HeaderControlModel({
      round: helper,
      get convention() {
        return game.round.convention;
      },
      // `first_round` holds a player, which the header needs both as a name and as a side.
      get firstMoveName() {
        return bench.playerToName(helper.first_round);
      },
      get firstMoveSide() {
        return game.playerToSide(helper.first_round);
      },
      get passRound() {
        return game.allPassRules.passRound;
      },
      get isGameComplete() {
        return pool.isGameComplete;
      },
      get isReplay() {
        return game.isReplay;
      },
      isHintAllowed: true,
      get isHintEnabled() {
        return hint.isEnabled;
      },
      showHint: () => void hint.show(),
      showMisereLog: () => dialog.showMisereLog(bench.log.misereLog),
      // The bench has no menu and no pool screen, so these two buttons open the log of the round
      // and the last turn instead.
      toggleMenu: () => dialog.showRoundLog(bench.log.roundLog),
      togglePool: () => bench.showLastTurn(),
    });
    this.callouts = new CalloutContainerModel({
      playerToSide: game.playerToSide,
      get numPlayers() {
        return game.round.convention.numPlayers;
      },
      get cardWidth() {
        return scale.cardWidth;
      },
      get cardHeight() {
        return scale.cardHeight;
      },
      // Stays false without the wheel, even while the trade panel is open.
      get isTradeDialogShow() {
        return bench.options.isWheel && dialog.hasDialog('TRADE_PANEL');
      },
    });
    // `showPanel` is handed over as a bare function, so it has to work without the dialog as its
    // `this`. The same goes for the two `root` functions given to the take-back model.
    this.skip = new SkipRoundModel({
      get round() {
        return game.round;
      },
      get isSkipRoundEnabled() {
        return helper.isSkipRoundEnabled;
      },
      showPanel: dialog.showPanel,
    });
    this.takeBack = new TakeBackModel({
      get round() {
        return game.round;
      },
      get userEnabledFor() {
        return userInput.enabledFor;
      },
      isHintAllowed: true,
      sideToPlayer: game.sideToPlayer,
      actualizeClient: root.actualizeClient,
      animateCardIn: root.animateCardIn,
      // Here the mark does reach the round, unlike in the bench's hint model.
      markHint: () => game.round.markHint(),
    });
    // Kept in no field, since nothing calls it later: it reads the progress of the bots and acts
    // through `toggleThrobber`.
    new ThrobberProgressModel({
      get progress() {
        return botInput.progress;
      },
      get isBotInControl() {
        return game.isBotInControl;
      },
      get tableCards() {
        return helper.table_cards;
      },
      toggleThrobber: dialog.toggleThrobber,
    });
  }
}

/** The views to give to a `RoundView`. */
export const createTopViews = ({ top, helper, dialog, root, game, headerDisplay }: RoundBench) => ({
  headerView: (
    <HeaderView header={top.header} control={top.control} display={headerDisplay} dialogs={dialog} />
  ),
  bidView: <BidCalloutContainer callouts={top.callouts} round={helper} dialogs={dialog} table={root} />,
  offerView: (
    <OfferCalloutContainer
      callouts={top.callouts}
      round={helper}
      dialogs={dialog}
      table={root}
      sideToPlayer={game.sideToPlayer}
    />
  ),
});
