import { computed, computedStruct } from 'mobx';
import type { GameLeague } from '../../../common/data/GameLeague';
import type { Convention } from '../../../core/model/Convention';
import { ConventionName } from '../../../core/model/ConventionName';
import * as ConventionSpecials from '../../../core/model/convention/ConventionSpecials';
import { bindWithOldValue } from '../../../core/utils/ObservableUtils';
import type { BySide } from '../../../modules/game/BySide';
import type { DealSpecials } from '../../../modules/game/DealSpecialsTools';
import { Side } from '../../../modules/game/Side';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import type { AlertConfig } from '../../overlay/AlertConfig';
import type { UserType } from '../UserType';
import type { TableSideStatus } from './TableSideStatus';

interface StartGameInput {
  /** The connection to the table. Each time the app connects again, this is a new object. */
  readonly match: object | undefined;
  readonly isInMatch: boolean;
  readonly isReconnect: boolean;
  readonly user: UserType;
  /** The seated users, by their side on this screen. */
  readonly sides: BySide<UserType>;
  /** The state of the table on the server. */
  readonly values: {
    readonly isStarted: boolean;
    readonly pinCode: string;
    readonly league: GameLeague;
    readonly convention: Convention;
    readonly gameSpecials: { readonly dealSpecials: DealSpecials };
    readonly longMissingMargin: number;
    readonly confirmedGameUsers: readonly number[];
  };
  readonly alert: (config: AlertConfig) => void;
  /** Tells the server that the user is ready. */
  readonly sendConfirm: () => void;
  readonly sendInvite: () => void;
  readonly quitGame: () => void;
}

const texts = LanguageTranslations;

/** A table before its game: who is there, who is ready, and by which rules they will play. */
export class StartGameModel {
  readonly #input: StartGameInput;

  constructor(input: StartGameInput) {
    this.#input = input;
    bindWithOldValue(
      () => ({ match: input.match, isReady: this.#isReady }),
      (now, before) => {
        // If somebody else loses their seat, the user is no longer ready and has to be told. After a new
        // connection nothing is said, because it was the user who was away.
        const isReset = before.isReady && !now.isReady && now.match === before.match;
        if (isReset && input.isInMatch && !input.values.isStarted) this.#tellReset();
      },
    );
  }

  get values(): StartGameInput['values'] {
    return this.#input.values;
  }

  get usersBySide(): BySide<UserType> {
    return this.#input.sides;
  }

  /** Whether the app is connecting to the table again. What is shown may be out of date. */
  get isReconnect(): boolean {
    return this.#input.isReconnect;
  }

  readonly quitGame = (): void => this.#input.quitGame();

  @computedStruct get availableSides(): readonly Side[] {
    return Side.ofTable(this.values.convention.numPlayers);
  }

  @computed get isPrivate(): boolean {
    return this.values.pinCode !== '';
  }

  get poolLabel(): string {
    return String(this.values.convention.pool);
  }

  get conventionLabel(): string {
    return ConventionName.toLang(this.values.convention.name) ?? '';
  }

  /** How the rules differ from the usual ones of the convention. */
  get traitsLabel(): string {
    return ConventionSpecials.toLanguageStrings(ConventionSpecials.ofConvention(this.values.convention)).join(
      '; ',
    );
  }

  @computed get hasFreePlaces(): boolean {
    return this.availableSides.some((side) => !this.usersBySide[side]);
  }

  /** Whether games in the table's league count for this user's rating. */
  @computed get ratedGame(): boolean {
    const { isProLeague } = this.#input.user;
    const { league } = this.values;
    return league !== '0' && isProLeague === (league === '2');
  }

  @computedStruct get statusBySide(): BySide<TableSideStatus> {
    return Object.fromEntries(this.availableSides.map((side) => [side, this.#statusOf(side)]));
  }

  /**
   * Whether to show the user's seat instead of the start button: the user is ready, or the game has started.
   */
  @computed get isSeatShown(): boolean {
    const { South: status } = this.statusBySide;
    return this.values.isStarted || (status?.type === 'Online' && status.isReady);
  }

  readonly onClick = (side: Side): void => {
    const { sendConfirm, sendInvite, alert } = this.#input;
    if (side !== 'South') {
      if (!this.usersBySide[side]) sendInvite();
    } else if (!this.hasFreePlaces) {
      sendConfirm();
    } else {
      alert({
        title: texts.START_GAME_ALERT_FREE_PLACES_HEADER,
        text: texts.START_GAME_ALERT_FREE_PLACES_TEXT,
        isOver: () => !this.hasFreePlaces,
        cancelButton: { label: texts.BUTTON_WAIT },
        okButton: { label: texts.BUTTON_START, callback: sendConfirm },
      });
    }
  };

  get #isReady(): boolean {
    const { user, values } = this.#input;
    return user.id !== null && values.confirmedGameUsers.includes(user.id);
  }

  #statusOf(side: Side): TableSideStatus {
    const { [side]: user } = this.usersBySide;
    if (!user) return { type: 'Empty' };
    // Users who are offline look the same as those who are elsewhere in the app: both keep their seat.
    if (!user.isInRoom) return { type: 'NotInRoom' };
    const { isStarted, confirmedGameUsers } = this.values;
    return { type: 'Online', isReady: isStarted || confirmedGameUsers.includes(user.id!) };
  }

  /**
   * Tells the user that somebody has left and that they must press START again. The alert stays until they
   * have read it, even if the seat is taken in the meantime: they may have put the phone down.
   */
  #tellReset(): void {
    this.#input.alert({
      title: texts.START_GAME_ALERT_CONFIRM_RESET_HEADER,
      text: texts.START_GAME_ALERT_CONFIRM_RESET_TEXT,
      okButton: { label: texts.BUTTON_OK },
    });
  }
}
