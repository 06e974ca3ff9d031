import { computed } from 'mobx';
import type { Convention } from '../../../core/model/Convention';
import { Player } from '../../../core/model/Player';
import { RoundPhase } from '../../../core/model/RoundPhase';
import type { Side } from '../../../modules/game/Side';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { RoundStateHelper } from '../../../modules/round/RoundStateHelper';
import type { HeaderButton, HeaderTitle } from '../../components/HeaderGroup';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import { HeaderAccessory } from './HeaderAccessory';
import { HeaderBidView } from './HeaderBidView';

export interface HeaderControlInput {
  readonly round: Pick<
    RoundStateHelper,
    | 'isRoundLoaded'
    | 'phase'
    | 'player'
    | 'userPlayer'
    | 'nextBid'
    | 'first_round'
    | 'isBothWhist'
    | 'turn'
    | 'table_cards'
  >;
  readonly convention: Pick<Convention, 'first_move_open'>;
  /** The name of the player who leads to the first trick. */
  readonly firstMoveName: string;
  readonly firstMoveSide: Side | undefined;
  /** The position of this deal in a series of all-pass deals, starting at 1. */
  readonly passRound: number;
  /** Whether the game is over. `undefined` if that isn't known yet. */
  readonly isGameComplete: boolean | undefined;
  readonly toggleMenu: () => void;
  readonly showMisereLog: () => void;
  /** Opens or closes the score sheet. `undefined` if the table has none. */
  readonly togglePool?: (() => void) | undefined;

  readonly isReplay: boolean;
  /** Whether there may be a button for hints. `isHintEnabled` says whether it works at the moment. */
  readonly isHintAllowed: boolean;
  readonly isHintEnabled?: boolean;
  readonly showHint?: (() => void) | undefined;

  // The following values only exist at online tables.
  /** There is no deal on the table yet. */
  readonly isGathering?: boolean;
  readonly isReconnect?: boolean;
  readonly isSlowConnection?: boolean;
  /**
   * `icon`: whether to show the chat button, because somebody else is at the table. `notifications`: whether
   * new chat lines are shown above the table.
   */
  readonly chatAvailability?: { readonly notifications: boolean; readonly icon: boolean };
  readonly openChat?: (() => void) | undefined;
}

interface HeaderConfig {
  readonly title: HeaderTitle;
  readonly titleSecondary?: HeaderTitle | undefined;
  readonly left: readonly HeaderButton[];
  readonly right: readonly HeaderButton[];
}

const WHITE = 'white';

/** The title and the buttons of the header above the table. */
export class HeaderControlModel {
  readonly input: HeaderControlInput;

  constructor(input: HeaderControlInput) {
    this.input = input;
  }

  get headerConfig(): HeaderConfig {
    return {
      title: { text: this.title, color: WHITE, accessoryRight: <HeaderAccessory input={this.input} /> },
      titleSecondary: this.titleSecondary,
      left: this.leftButtons,
      right: this.rightButtons,
    };
  }

  @computed get title(): string {
    const { firstMoveName, passRound } = this.input;
    return TextUtils.interpolate(this.phaseToString(), { name: firstMoveName, passRound });
  }

  /** Returns the title for the phase of the deal. It may still have placeholders. */
  phaseToString(): string {
    const { round, firstMoveSide, isGameComplete, isGathering } = this.input;
    const { phase } = round;
    if (isGathering) return LanguageTranslations.HEADER_START_GAME;
    if (this.#isUsersDrop) return LanguageTranslations.LABEL_DROP;
    if (phase <= RoundPhase.TRADE_COMPLETE) {
      return firstMoveSide === 'South'
        ? LanguageTranslations.HEADER_PHASE_TRADE_YOUR
        : LanguageTranslations.HEADER_PHASE_TRADE;
    }
    if (this.#isLeadAwaited) return LanguageTranslations.HEADER_PHASE_WHIST_UNKNOWN;
    switch (phase) {
      case RoundPhase.WHIST_OPEN:
        return LanguageTranslations.HEADER_PHASE_WHIST_OPEN;
      case RoundPhase.WHIST_CLOSED:
        return round.isBothWhist
          ? LanguageTranslations.HEADER_PHASE_WHIST_CLOSED_BOTH_WHIST
          : LanguageTranslations.HEADER_PHASE_WHIST_CLOSED;
      case RoundPhase.MISERE:
        return LanguageTranslations.HEADER_PHASE_MISERE;
      case RoundPhase.PASSOUT:
        return LanguageTranslations.HEADER_PHASE_PASSOUT;
      case RoundPhase.COMPLETE:
        return isGameComplete
          ? LanguageTranslations.HEADER_GAME_COMPLETE
          : LanguageTranslations.HEADER_PHASE_COMPLETE;
      default:
        throw new Error(`phase not found: ${phase}`);
    }
  }

  /**
   * The second line of the title. It tells users that they sit out the deal. After the bidding, it tells the
   * user who has won it which contract is the lowest possible one.
   */
  get titleSecondary(): HeaderTitle | undefined {
    const { isRoundLoaded, phase, nextBid, userPlayer } = this.input.round;
    if (userPlayer === Player.TALON && isRoundLoaded && phase < RoundPhase.COMPLETE) {
      return { text: LanguageTranslations.HEADER_SITS_OUT, color: WHITE };
    }
    const isChoosing = phase > RoundPhase.TRADE_CYCLE_COMPLETE && phase < RoundPhase.TRADE_REPLY_CYCLE_START;
    if (!isChoosing || !nextBid.is_active || nextBid.owner !== userPlayer) return undefined;
    return {
      text: LanguageTranslations.HEADER_PHASE_TRADE_MIN_ORDER,
      color: Colors.hairline,
      accessoryRight: <HeaderBidView bid={nextBid} />,
    };
  }

  get leftButtons(): readonly HeaderButton[] {
    const { toggleMenu, showMisereLog, round } = this.input;
    const menu: HeaderButton = {
      callback: toggleMenu,
      icon: { name: 'menu', family: 'IONICONS' },
      color: WHITE,
      testID: 'ICON_MENU',
    };
    if (round.phase !== RoundPhase.MISERE || round.player === round.userPlayer) return [menu];
    const log: HeaderButton = {
      callback: showMisereLog,
      icon: { name: 'cards', family: 'MATERIALCOMMUNITYICONS' },
      color: WHITE,
      label: LanguageTranslations.MISERE_LOG_HEADER,
    };
    return [menu, log];
  }

  get rightButtons(): readonly HeaderButton[] {
    const {
      chatAvailability,
      openChat,
      isHintAllowed,
      isHintEnabled = false,
      showHint,
      togglePool,
    } = this.input;
    const buttons: HeaderButton[] = [];
    if (chatAvailability?.icon && openChat) {
      buttons.push({
        callback: openChat,
        icon: { name: 'chat', family: 'ENTYPO' },
        color: chatAvailability.notifications ? Colors.onDark : Styles.withOpacity(Colors.onDark, 0.3),
      });
    }
    if (isHintAllowed && showHint) {
      buttons.push({
        callback: showHint,
        icon: { name: 'message-processing', family: 'MATERIALCOMMUNITYICONS' },
        color: WHITE,
        isEnabled: isHintEnabled,
        label: LanguageTranslations.SETTINGS_SHOWHINT_INFO_HEADER,
      });
    }
    if (togglePool) {
      buttons.push({
        callback: togglePool,
        icon: { name: 'clipboard-outline', family: 'MATERIALCOMMUNITYICONS' },
        color: WHITE,
        testID: 'ICON_POOL',
        label: LanguageTranslations.HEADER_POOL,
      });
    }
    return buttons;
  }

  get #isUsersDrop(): boolean {
    const { phase, nextBid, userPlayer } = this.input.round;
    return phase === RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED && nextBid.owner === userPlayer;
  }

  /**
   * Whether the title only says that it is the user's turn, and not yet whether the whist is open. This is so
   * until the user, as the declarer, has led to the first trick against one whisting defender. The defenders'
   * hands are shown after that card at the earliest.
   */
  get #isLeadAwaited(): boolean {
    const { round, convention } = this.input;
    const { phase, player, userPlayer, first_round, isBothWhist, turn, table_cards } = round;
    const isWhist = phase === RoundPhase.WHIST_OPEN || phase === RoundPhase.WHIST_CLOSED;
    const isOpening = turn === 0 && table_cards.length === 0;
    const isUsersLead = player === userPlayer && first_round === userPlayer;
    return isWhist && isOpening && isUsersLead && !isBothWhist && !convention.first_move_open;
  }
}
