import type { UserAction } from '../../core/model/UserAction';
import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';

interface NudgeTimerInput {
  /** What the deal needs from the user now, for example a bid or a card. */
  readonly userEnabledFor: UserAction;
  /** The user is at an online table. */
  readonly isInMatch: boolean;
  readonly showToast: (text: string, until: 'NEXT_STEP') => void;
}

/** How long the user may think about a card before the reminder appears, in ms. */
const REMINDER_DELAY = 5000;

/** Reminds the user of an online game that it is their turn to play a card. */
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
   * Whether an online game is waiting for the user to play a card. There is no reminder for other questions,
   * because most of them open a panel.
   */
  get #isAwaited(): boolean {
    const { isInMatch, userEnabledFor } = this.#input;
    return isInMatch && userEnabledFor.type === 'MOVE';
  }

  readonly #remind = (): void => {
    if (this.#isAwaited) this.#input.showToast(LanguageTranslations.TOAST_USER_ACTION_REQUIRED, 'NEXT_STEP');
  };
}
