import type { UserAction } from '../../core/model/UserAction';
import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';

interface NudgeTimerInput {
  /** What the deal needs from the user now, for example a bid or a card. */
  readonly userEnabledFor: UserAction;
  /** The user is at an online table. */
  readonly isInMatch: boolean;
  /** The log, or a window that the user has opened to read something, covers the table and its questions. */
  readonly isReading: boolean;
  readonly showToast: (text: string, until: 'NEXT_STEP') => void;
}

/** How long the others wait for the user before the reminder appears, in ms. */
const REMINDER_DELAY = 5000;

/** Reminds the user of an online game that it is their turn. */
export class NudgeTimerHandler {
  readonly #input: NudgeTimerInput;
  #timer?: ReturnType<typeof setTimeout>;

  constructor(input: NudgeTimerInput) {
    this.#input = input;
    bind(
      () => input.userEnabledFor,
      () => this.startNudgeTimer(),
    );
    bind(
      () => input.isInMatch,
      (isInMatch) => !isInMatch && this.stopNudgeTimer(),
    );
  }

  startNudgeTimer(): void {
    this.stopNudgeTimer();
    if (this.#isAwaited) this.#timer = setTimeout(this.#remind, REMINDER_DELAY);
  }

  stopNudgeTimer(): void {
    clearTimeout(this.#timer);
  }

  /**
   * Whether an online game is waiting for the user, and no panel says so: either the user has to play a card,
   * or the log covers the panel.
   */
  get #isAwaited(): boolean {
    const { isInMatch, isReading, userEnabledFor } = this.#input;
    const { type } = userEnabledFor;
    return isInMatch && (type === 'MOVE' || (isReading && type !== 'NONE' && type !== 'CONFIRM'));
  }

  readonly #remind = (): void => {
    if (this.#isAwaited) this.#input.showToast(LanguageTranslations.TOAST_USER_ACTION_REQUIRED, 'NEXT_STEP');
  };
}
