import { computed, computedStruct } from 'mobx';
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
  /** The deal that is shown. */
  readonly round: RoundState;
  /** What the deal waits for from the user. */
  readonly userEnabledFor: UserAction;
  readonly showToast: (text: string) => void;
  readonly hideToast: () => void;
}

const texts = LanguageTranslations;

/** In ms. */
const SETTLED = 2000;
const TAP_INTERVAL = 1000;

type Step = 'TRADE' | 'TRADE_COMPLETE' | 'TALON' | 'DROP' | 'TRADE_REPLY' | 'PHASE';

const PROGRESS_KEYS: { readonly [Phase in RoundPhase]?: `TOAST_ROUND_PROGRESS_USER_CURRENT_${Step}` } = {
  [RoundPhase.TRADE_START]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_TRADE',
  [RoundPhase.TRADE_CYCLE_COMPLETE]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_TRADE_COMPLETE',
  [RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_TALON',
  [RoundPhase.TRADE_CYCLE_COMPLETE_DROP_COMMITED]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_DROP',
  [RoundPhase.TRADE_REPLY_CYCLE_START]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_TRADE_REPLY',
  [RoundPhase.TRADE_REPLY_PHASE_SELECT]: 'TOAST_ROUND_PROGRESS_USER_CURRENT_PHASE',
};

/** Who is there, who is away, and for whom the table waits. */
export class UserStatusModel {
  readonly #input: UserStatusInput;
  /** When `waitingFor` last changed. */
  #lastUpdateTime = 0;
  #isOfflineToastShown = false;

  constructor(input: UserStatusInput) {
    this.#input = input;
    bind(
      () => this.waitingFor,
      () => {
        this.#lastUpdateTime = monotonicNow();
      },
    );
    bind(
      () => [this.#phase, input.userEnabledFor],
      () => input.hideToast(),
    );
    bindWithOldValue(
      () => this.statusBySide,
      (now, before) =>
        this.#tellAway(this.sides.filter((side) => isAway(now[side]) && !isAway(before[side]))),
    );
    bindWithOldValue(
      () => input.users.sides,
      (now, before) => {
        // The first list tells of nobody who has just come.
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

  get #phase(): RoundPhase {
    return this.#input.round.phase;
  }

  get #isRoundLoaded(): boolean {
    return !this.#input.round.isDummy;
  }

  /** The players are asked whether they are ready for the next deal. */
  @computed get isNewRoundConfirmsMode(): boolean {
    const { isStarted, isGameComplete } = this.#input.values;
    return isStarted && !isGameComplete && (!this.#isRoundLoaded || this.#phase === RoundPhase.COMPLETE);
  }

  /** The user has asked for the next deal. */
  @computed get isNewRoundConfirmed(): boolean {
    const { values, users } = this.#input;
    return values.confirmedGameUsers.includes(users.selfUserID);
  }

  @computedStruct get statusBySide(): BySide<StatusType> {
    return Object.fromEntries(this.sides.map((side) => [side, this.#statusOf(side)]));
  }

  /** What the table waits for, in words; none while it is the user's turn. */
  @computed get waitingFor(): string | undefined {
    const { users, userEnabledFor, round } = this.#input;
    const { current } = round;
    const currentSide = users.playerToSide(current);
    const away = this.sides.filter((side) => isAway(this.statusBySide[side]) && this.#isNeeded(side));
    if (currentSide && away.includes(currentSide)) {
      return this.#print(texts.TOAST_ROUND_PAUSED_USER_AWAY, away);
    }
    if (userEnabledFor.type === 'NONE') {
      const waiting = this.sides.filter((side) => {
        const { [side]: status } = this.statusBySide;
        return status?.type === 'CONFIRMATION' && status.confirmation === 'NONE' && this.#isNeeded(side);
      });
      if (waiting.length > 0) return this.#print(texts.TOAST_ROUND_PAUSED_USER_WAITING, waiting);
      if (this.#isRoundLoaded && currentSide && currentSide !== users.selfUserSide) {
        const key = PROGRESS_KEYS[this.#phase] ?? 'TOAST_ROUND_PROGRESS_USER_CURRENT_DEFAULT';
        return this.#print(texts[key], [currentSide]);
      }
    }
    return this.isNewRoundConfirmsMode ? texts.TOAST_ROUND_COLLECTING_CONFIRMS : undefined;
  }

  /** A touch on the table asks what it waits for, unless that has only just changed: then it meant something else. */
  readonly onTableTap = debounce((): void => {
    const { waitingFor } = this;
    const isSettled = monotonicNow() - this.#lastUpdateTime > SETTLED;
    if (waitingFor && isSettled && this.#phase !== RoundPhase.COMPLETE) this.#input.showToast(waitingFor);
  }, TAP_INTERVAL);

  #statusOf(side: Side): StatusType {
    const { users, values, round } = this.#input;
    const { [side]: user } = users.sides;
    if (user && !(user.isOnline && user.isInRoom)) return this.#awayStatus(user);
    if (this.isNewRoundConfirmsMode) {
      if (!user) return { type: 'CONFIRMATION', confirmation: 'BOT' };
      const isReady = values.confirmedGameUsers.includes(user.id!);
      return { type: 'CONFIRMATION', confirmation: isReady ? 'USER_GAME' : 'NONE' };
    }
    const isPlaying = this.#isRoundLoaded && this.#phase !== RoundPhase.COMPLETE;
    if (!isPlaying || side !== users.playerToSide(round.current)) return { type: 'HIDDEN' };
    return { type: side === users.selfUserSide ? 'CURRENT_SELF' : 'CURRENT_OTHER' };
  }

  #awayStatus(user: UserType): StatusType {
    if (this.#input.values.botReplacedUsers.includes(user.id!)) return { type: 'BOT_REPLACED' };
    return { type: user.isOnline ? 'AWAY_ONLINE' : 'AWAY_OFFLINE', when: user.botReplaceTimer };
  }

  /** The deal cannot go on without the seat. */
  #isNeeded(side: Side): boolean {
    const { users, round } = this.#input;
    return this.isNewRoundConfirmsMode || StatePlayerUtils.requiresConfirm(round, users.sideToPlayer(side));
  }

  #tellAway([side]: readonly Side[]): void {
    const { isStarted, isGameComplete } = this.#input.values;
    if (!side || !isStarted || isGameComplete || this.#isOfflineToastShown) return;
    this.#isOfflineToastShown = true;
    this.#tell(this.longMissingMargin > 0 ? texts.TOAST_USER_AWAY_LMS : texts.TOAST_USER_AWAY_NO_LMS, [side]);
  }

  #tell(text: string, sides: readonly Side[]): void {
    this.#input.showToast(this.#print(text, sides));
  }

  #print(text: string, sides: readonly Side[]): string {
    const names = sides.map((side) => this.#input.users.names[side]).join(', ');
    const time = TimeFormatUtils.HMS(this.longMissingMargin / 1000);
    return TextUtils.interpolate(text, { user: names, users: names, time });
  }
}
