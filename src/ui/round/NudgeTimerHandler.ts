import type { UserAction } from '../../core/model/UserAction';
import { bind } from '../../core/utils/bind';
import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';

interface NudgeTimerInput {
  /** What the deal waits for. */
  readonly userEnabledFor: UserAction;
  /** The others at the table wait, too. */
  readonly isInMatch: boolean;
  readonly showToast: (text: string, until: 'NEXT_STEP') => void;
}

const REMINDER_DELAY = 5000;

/** Reminds the user of an online game that it is his turn. */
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

  /** Only a card is worth a reminder: all other questions cover the table. */
  get #isAwaited(): boolean {
    const { isInMatch, userEnabledFor } = this.#input;
    return isInMatch && userEnabledFor.type === 'MOVE';
  }

  readonly #remind = (): void => {
    if (this.#isAwaited) this.#input.showToast(LanguageTranslations.TOAST_USER_ACTION_REQUIRED, 'NEXT_STEP');
  };
}
