import type { Convention } from '../../../core/model/Convention';
import type { Player } from '../../../core/model/Player';
import type { RoundState } from '../../../core/model/RoundState';
import type { UserAction } from '../../../core/model/UserAction';
import type { BySide } from '../../../modules/game/BySide';
import type { Side } from '../../../modules/game/Side';
import type { RoundStateHelper } from '../../../modules/round/RoundStateHelper';
import type { Settings } from '../../../modules/settings/Settings';
import type { SettingsDataProvider } from '../../../modules/settings/SettingsDataProvider';
import type { DisplayModel } from '../../display/DisplayModel';
import type { CardScaleModel } from '../../round/display/CardScaleModel';
import type { CardFailure } from '../../round/display/MakeMoveModel';
import type { AndroidBackButtonContext } from '../AndroidBackButtonContext';
import type { OverlayContext } from '../OverlayContext';
import type { ToastContext } from '../ToastContext';

/** What a table needs from the game that it belongs to. */
export interface TableDependencies {
  /** The current deal. When the next one replaces it, everything on the table is updated. */
  readonly round: RoundState;
  /** Whether the deal is being played again, which doesn't change the scores. */
  readonly isReplay: boolean;
  /** Whether somebody other than the user has to act next: a bot or, online, maybe another person. */
  readonly isBotInControl: boolean;
  /** The position of this deal in the series of all-pass deals if everybody passes, starting at 1. */
  readonly passRound: number;
  /** The factor for the scores of this deal if everybody passes. */
  readonly passMultiplier: number;
  /** Whether the game is over. `undefined` if that isn't known yet. */
  readonly isGameComplete: boolean | undefined;
  /** How much the last deal has changed each score. Empty if the table keeps no scores. */
  readonly lastScoresBySide: BySide<number>;
  /** The current scores. Empty if the table keeps none. */
  readonly sumScoresBySide: BySide<number>;
  readonly names: BySide<string>;
  readonly playerToSide: (player: Player) => Side | undefined;
  /** Returns 3 for a side that doesn't play in this deal: it is empty, or its player sits out. */
  readonly sideToPlayer: (side: Side) => Player;
  readonly settings: SettingsDataProvider;
  readonly displayModel: DisplayModel;
  readonly toggleMenu: () => void;
  /** Opens or closes the score sheet. `undefined` if the table has none. */
  readonly togglePool?: (() => void) | undefined;
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
  readonly alert: OverlayContext['alert'];
  readonly showToast: ToastContext['simpleToast'];
  readonly hideToast: ToastContext['hide'];
  /** Called when a card that the user wanted to play goes back to their hand, with the reason. */
  readonly onCardFailure?: ((failure: CardFailure) => void) | undefined;
  /** Called when the user taps the table, except on a card that can be played. */
  readonly onTableTap?: (() => void) | undefined;
}

/** The values for a deal that doesn't belong to a game. */
export const SINGLE_DEAL = {
  isReplay: false,
  passRound: 1,
  passMultiplier: 1,
  isGameComplete: false,
  lastScoresBySide: {},
  sumScoresBySide: {},
} satisfies Partial<TableDependencies>;

type DealOnTable = Pick<RoundStateHelper, keyof RoundStateHelper>;
type CardSize = Pick<CardScaleModel, 'cardWidth' | 'cardHeight'>;
type TableSettings = Pick<
  Settings,
  'suitOrder' | 'cardSorting' | 'cardDeck' | 'confirmDelay' | 'autoMove' | 'botOffers' | 'contractConfirm'
>;

/** All values that the parts of a table read: the deal, the players, and the user's settings. */
export interface Table extends TableDependencies, DealOnTable, CardSize, TableSettings {
  readonly convention: Convention;
  /** The cards of the trick in progress. */
  readonly tableCards: DealOnTable['table_cards'];
  /** What the deal is waiting for the user to do. */
  readonly enabledFor: UserAction;
  /** Equal to `enabledFor`. Some parts of the table know it by this name. */
  readonly userEnabledFor: UserAction;
  /** Returns the name that is shown at a seat. */
  readonly playerToName: (player: Player) => string;
  /** Whether users choose their bids on a wheel instead of rows of buttons. */
  readonly isTradePanelCircle: boolean;
  readonly isHapticsEnabled: boolean;
  /** Whether the user may ask for hints and take cards back. */
  readonly isHintAllowed: boolean;
  /** Whether the deal is over, and the scores include it. */
  readonly isScored: boolean;
  /** Whether the strip with the players is visible below the header bar. */
  readonly isHeaderShow: boolean;
  /** How long a card takes to move to its place, in ms. */
  readonly animTime: number;
}
