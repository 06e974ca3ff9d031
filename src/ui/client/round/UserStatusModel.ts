import { computed, computedStruct, reaction } from 'mobx';
import { RoundPhase } from '../../../core/model/RoundPhase';
import type { RoundState } from '../../../core/model/RoundState';
import type { UserAction } from '../../../core/model/UserAction';
import { bind } from '../../../core/utils/bind';
import { debounce } from '../../../core/utils/CallbackUtils';
import { bindWithOldValue } from '../../../core/utils/ObservableUtils';
import * as StatePlayerUtils from '../../../core/utils/StatePlayerUtils';
import * as TimeFormatUtils from '../../../core/utils/TimeFormatUtils';
import type { BySide } from '../../../modules/game/BySide';
import { Side } from '../../../modules/game/Side';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import { monotonicNow } from '../../../platform/clock';
import type { ToastEnd } from '../../toast/ToastModel';
import type { MatchUsersModel } from '../match/MatchUsersModel';
import type { MatchValuesModel } from '../match/MatchValuesModel';
import type { UserType } from '../UserType';
import { isAway, type StatusType } from './StatusType';

interface UserStatusInput {
  readonly values: Pick<
    MatchValuesModel,
    | 'isStarted'
    | 'isGameComplete'
    | 'longMissingMargin'
    | 'confirmedGameUsers'
    | 'botReplacedUsers'
    | 'convention'
  >;
  readonly users: Pick<
    MatchUsersModel,
    'sides' | 'names' | 'playerToSide' | 'sideToPlayer' | 'selfUserID' | 'selfUserSide'
  >;
  /** The deal on the screen. */
  readonly round: RoundState;
  /** What the user is being asked. */
  readonly userEnabledFor: UserAction;
  readonly showToast: (text: string, until?: ToastEnd) => void;
  /** Removes notices that only concern the current step of the deal. */
  readonly hideToast: () => void;
}

const texts = LanguageTranslations;

/** Minimum time since the last change of `waitingFor` before a tap on the table shows it, in ms. */
const SETTLE_TIME = 2000;
/** Minimum time between two taps that count, in ms. */
const TAP_INTERVAL = 1000;
/** How long a player may be away before the others are told, in ms. */
const MIN_ABSENCE = 3000;

type Step = 'TRADE' | 'TRADE_COMPLETE' | 'TALON' | 'DROP' | 'TRADE_REPLY' | 'PHASE';

const PROGRESS_KEYS: { readonly [Phase in RoundPhase]?: `TOAST_ROUND_PROGRESS_USER_CURRENT_${Step}` } = {
  [RoundPhase.TRADE_START]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_TRADE',
  [RoundPhase.TRADE_CYCLE_COMPLETE]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_TRADE_COMPLETE',
  [RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_TALON',
  [RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_DROP',
  [RoundPhase.TRADE_REPLY_CYCLE_START]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_TRADE_REPLY',
  [RoundPhase.TRADE_REPLY_PHASE_SELECT]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_PHASE',
};

/**
 * Knows which players are at the table, who is away, and for whom the game waits. Tells the user when
 * somebody leaves or arrives.
 */
export class UserStatusModel {
  readonly #input: UserStatusInput;
  /** When `waitingFor` last changed. */
  #lastUpdateTime = 0;
  /**
   * A timer for each player who has just left the table, by user id. If the player isn't back when it ends,
   * the user of this device is told.
   */
  readonly #leaving = new Map<number, ReturnType<typeof setTimeout>>();

  constructor(input: UserStatusInput) {
    this.#input = input;
    bind(
      () => this.waitingFor,
      () => {
        this.#lastUpdateTime = monotonicNow();
      },
    );
    // Removes the notices about the previous step of the deal immediately. `bind` would do so a moment later,
    // and also remove the notices about the new step.
    reaction(
      () => [this.#phase, input.userEnabledFor.type, this.waitingFor].join(),
      () => input.hideToast(),
    );
    bindWithOldValue(
      () => this.presentUsers,
      (now, before) => {
        for (const id of now) this.#stopWatching(id);
        for (const id of before) if (!now.includes(id)) this.#watchAbsence(id);
      },
    );
    bindWithOldValue(
      () => input.users.sides,
      (now, before) => {
        // When the user enters the table, all players there appear at once. None of them has just arrived, so
        // nobody is announced.
        const isFirst = Object.keys(before).length === 0;
        const side = Side.ALL.find((each) => now[each] && !before[each]);
        if (side && !isFirst && input.values.isStarted) this.#tell(texts.TOAST_USER_JOINED_ONLINE, [side]);
      },
    );
  }

  get longMissingMargin(): number {
    return this.#input.values.longMissingMargin;
  }

  get usersBySide() {
    return this.#input.users.sides;
  }

  @computedStruct get sides(): readonly Side[] {
    return Side.ofTable(this.#input.values.convention.numPlayers);
  }

  @computedStruct private get presentUsers(): readonly number[] {
    return Object.values(this.usersBySide).flatMap((user) => (user.id && isHere(user) ? [user.id] : []));
  }

  get #phase(): RoundPhase {
    return this.#input.round.phase;
  }

  get #isRoundLoaded(): boolean {
    return !this.#input.round.isDummy;
  }

  /** Whether the players are being asked if they are ready for the next deal. */
  @computed get isNewRoundConfirmsMode(): boolean {
    const { isStarted, isGameComplete } = this.#input.values;
    return isStarted && !isGameComplete && (!this.#isRoundLoaded || this.#phase === RoundPhase.COMPLETE);
  }

  /** Whether the user has asked for the next deal. */
  @computed get isNewRoundConfirmed(): boolean {
    const { values, users } = this.#input;
    return values.confirmedGameUsers.includes(users.selfUserID);
  }

  @computedStruct get statusBySide(): BySide<StatusType> {
    return Object.fromEntries(this.sides.map((side) => [side, this.#statusOf(side)]));
  }

  /** Says what the table is waiting for. `undefined` if it is the user's turn, or if nobody has to act. */
  @computed get waitingFor(): string | undefined {
    const { users, userEnabledFor, round } = this.#input;
    const actor = users.playerToSide(StatePlayerUtils.getActor(round));
    const away = this.sides.filter((side) => isAway(this.statusBySide[side]) && this.#isNeeded(side));
    if (actor && away.includes(actor)) {
      return [this.#print(texts.TOAST_ROUND_PAUSED_USER_AWAY, away), ...this.#playsForPartner].join('\n');
    }
    if (userEnabledFor.type === 'NONE') {
      const waiting = this.sides.filter((side) => {
        const { [side]: status } = this.statusBySide;
        return status?.type === 'CONFIRMATION' && status.confirmation === 'NONE' && this.#isNeeded(side);
      });
      if (waiting.length > 0) return this.#print(texts.TOAST_ROUND_PAUSED_USER_WAITING, waiting);
      if (!StatePlayerUtils.isNobodysTurn(round) && actor && actor !== users.selfUserSide) {
        const key = PROGRESS_KEYS[this.#phase] ?? 'TOAST_ROUND_PROGRESS_USER_CURRENT_DEFAULT';
        return this.#playsForPartner[0] ?? this.#print(texts[key], [actor]);
      }
    }
    return this.isNewRoundConfirmsMode ? texts.TOAST_ROUND_COLLECTING_CONFIRMS : undefined;
  }

  /** A text that says who is playing another player's cards at the moment. Empty if nobody is. */
  get #playsForPartner(): readonly string[] {
    const { users, round } = this.#input;
    const [actor, current] = [StatePlayerUtils.getActor(round), round.current].map(users.playerToSide);
    if (!actor || !current || actor === current) return [];
    const { [actor]: whister = '', [current]: partner = '' } = users.names;
    const text =
      current === users.selfUserSide
        ? texts.TOAST_ROUND_PROGRESS_WHISTER_FOR_YOU
        : texts.TOAST_ROUND_PROGRESS_WHISTER;
    return [TextUtils.interpolate(text, { whister, partner })];
  }

  /**
   * Shows what the table is waiting for. Does nothing if that has only just changed, because the tap was
   * probably meant for something else.
   */
  readonly onTableTap = debounce((): void => {
    const { waitingFor } = this;
    const isSettled = monotonicNow() - this.#lastUpdateTime > SETTLE_TIME;
    if (waitingFor && isSettled && this.#phase !== RoundPhase.COMPLETE) {
      this.#input.showToast(waitingFor, 'NEXT_STEP');
    }
  }, TAP_INTERVAL);

  #statusOf(side: Side): StatusType {
    const { users, values, round } = this.#input;
    const { [side]: user } = users.sides;
    // Checks for a bot first, because bots also replace players who are at the table but do nothing.
    if (user && values.botReplacedUsers.includes(user.id!)) return { type: 'BOT_REPLACED' };
    if (user && !isHere(user)) {
      return { type: user.isOnline ? 'AWAY_ONLINE' : 'AWAY_OFFLINE', when: user.botReplaceTimer };
    }
    if (this.isNewRoundConfirmsMode) {
      if (!user) return { type: 'CONFIRMATION', confirmation: 'BOT' };
      const isReady = values.confirmedGameUsers.includes(user.id!);
      return { type: 'CONFIRMATION', confirmation: isReady ? 'USER_GAME' : 'NONE' };
    }
    const isTurn = side === users.playerToSide(StatePlayerUtils.getActor(round));
    if (!isTurn || StatePlayerUtils.isNobodysTurn(round)) return { type: 'HIDDEN' };
    return { type: side === users.selfUserSide ? 'CURRENT_SELF' : 'CURRENT_OTHER' };
  }

  /**
   * Whether the game needs the player on this side. During a deal, it doesn't need a player who sits it out,
   * or who has passed in open whist.
   */
  #isNeeded(side: Side): boolean {
    const { users, round } = this.#input;
    return this.isNewRoundConfirmsMode || StatePlayerUtils.requiresConfirm(round, users.sideToPlayer(side));
  }

  #watchAbsence(id: number): void {
    this.#stopWatching(id);
    this.#leaving.set(
      id,
      setTimeout(() => this.#tellAway(id), MIN_ABSENCE),
    );
  }

  #stopWatching(id: number): void {
    clearTimeout(this.#leaving.get(id));
    this.#leaving.delete(id);
  }

  #tellAway(id: number): void {
    const { isStarted, isGameComplete } = this.#input.values;
    // By now, the player may have lost their seat, or the user of this device may have left the table.
    const side = this.sides.find((each) => this.usersBySide[each]?.id === id);
    if (!side || !isStarted || isGameComplete) return;
    const text = this.longMissingMargin > 0 ? texts.TOAST_USER_AWAY_LMS : texts.TOAST_USER_AWAY_NO_LMS;
    this.#tell(text, [side], () => this.presentUsers.includes(id));
  }

  #tell(text: string, sides: readonly Side[], until?: ToastEnd): void {
    this.#input.showToast(this.#print(text, sides), until);
  }

  #print(text: string, sides: readonly Side[]): string {
    const names = sides.map((side) => this.#input.users.names[side]).join(', ');
    const time = TimeFormatUtils.HMS(this.longMissingMargin / 1000);
    return TextUtils.interpolate(text, { user: names, users: names, time });
  }
}

const isHere = ({ isOnline, isInRoom }: UserType): boolean => isOnline && isInRoom;
