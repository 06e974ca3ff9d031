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

/** What a table is told by the game around it. */
export interface TableDependencies {
  /** The deal in play. Whatever is shown and asked follows it. */
  readonly round: RoundState;
  /** It is played once more, for its own sake. */
  readonly isReplay: boolean;
  /** A bot plays the seat to act. */
  readonly isBotInControl: boolean;
  /** All-pass deals in a row, and what their scores are multiplied by. */
  readonly passRound: number;
  readonly passMultiplier: number;
  readonly isGameComplete: boolean | undefined;
  /** Empty where no score is kept. */
  readonly lastScoresBySide: BySide<number>;
  readonly sumScoresBySide: BySide<number>;
  readonly names: BySide<string>;
  readonly playerToSide: (player: Player) => Side | undefined;
  readonly sideToPlayer: (side: Side) => Player;
  readonly settings: SettingsDataProvider;
  readonly displayModel: DisplayModel;
  readonly toggleMenu: () => void;
  /** Without it the table has no score sheet. */
  readonly togglePool?: (() => void) | undefined;
  readonly onBackButton: AndroidBackButtonContext['onBackButton'];
  readonly alert: OverlayContext['alert'];
  readonly showToast: ToastContext['simpleToast'];
  readonly hideToast: ToastContext['hide'];
  /** Hears why a card went back to the hand. */
  readonly onCardFailure?: ((failure: CardFailure) => void) | undefined;
  /** Hears a short touch beside the cards that can be played. */
  readonly onTableTap?: (() => void) | undefined;
}

/** Of a deal that belongs to no game. */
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

/** What the parts of a table read, each value under one name: the deal, the seats, and how the user wants it shown. */
export interface Table extends TableDependencies, DealOnTable, CardSize, TableSettings {
  readonly convention: Convention;
  /** The trick. */
  readonly tableCards: DealOnTable['table_cards'];
  /** What the deal waits for from the user. */
  readonly enabledFor: UserAction;
  readonly userEnabledFor: UserAction;
  /** The name shown at a seat. */
  readonly playerToName: (player: Player) => string;
  /** The bidding panel is a wheel, or else a table. */
  readonly isTradePanelCircle: boolean;
  readonly isHapticsEnabled: boolean;
  /** The hint has a button, and moves can be taken back. */
  readonly isHintAllowed: boolean;
  /** The deal is over, and the scores include it. */
  readonly isScored: boolean;
  /** The seats are shown below the bar. */
  readonly isHeaderShow: boolean;
  /** Of a card on its way, in ms. */
  readonly animTime: number;
}
