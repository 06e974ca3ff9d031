import { action, observableRef, when } from 'mobx';
import type { Card } from '../../core/model/Card';
import { RoundPhase } from '../../core/model/RoundPhase';
import type { HintProvider } from '../../modules/round/provider/HintProvider';
import { logEvent } from '../../platform/eventLog';
import { FIRST_CARDS, LAST_SPEECH, type Lesson, type Speech, STEPS_BEFORE_PLAY } from './basicSteps';
import { moveText, trickText } from './moveTexts';
import { type TutorialBlock, UNBLOCKED } from './TutorialBlock';

interface TutorialModelInput extends Lesson {
  readonly hintProvider: Pick<HintProvider, 'provideMove'>;
  readonly setTutorialBlock: (block: TutorialBlock) => void;
  /** Lets these cards blink, and no others. */
  readonly highlightCards: (cards: readonly Card[]) => void;
}

/** In ms. */
const WARNING_TIME = 4000;

/** Leads the user through the deal: waits for its moments, and says what is to be said. It never plays itself. */
export class TutorialModel {
  readonly #input: TutorialModelInput;
  /** How often it was begun since the app was opened. */
  @observableRef accessor starts = 0;
  /** The user has read what the game is about, and the deal may begin. */
  @observableRef accessor isIntroConfirmed = false;
  @observableRef accessor speech: Speech | undefined;
  /** Why something that the user has done did not count. */
  @observableRef accessor warning: string | undefined;
  /** By this the same words said once more are another warning. */
  @observableRef accessor numWarnings = 0;
  /** How often the mentor has waited for something to happen, for the statistics. */
  tutorialProgress = 0;
  #lesson = new AbortController();
  #warningTimer?: ReturnType<typeof setTimeout>;

  constructor(input: TutorialModelInput) {
    this.#input = input;
  }

  /** From the introduction on. A lesson under way ends. */
  @action start(): void {
    this.stop();
    this.tutorialProgress = 0;
    this.starts++;
    this.isIntroConfirmed = false;
    this.#lesson = new AbortController();
    const { signal } = this.#lesson;
    this.#teach(signal).catch(
      (error) => signal.aborted || console.warn('WARN: the tutorial has failed', error),
    );
  }

  @action stop(): void {
    this.#lesson.abort();
    this.#say(undefined);
  }

  readonly confirmIntro = action((): void => {
    this.isIntroConfirmed = true;
  });

  readonly warn = action((text: string): void => {
    clearTimeout(this.#warningTimer);
    this.#warningTimer = setTimeout(this.removeWarning, WARNING_TIME);
    this.warning = text;
    this.numWarnings++;
  });

  readonly removeWarning = action((): void => {
    clearTimeout(this.#warningTimer);
    this.warning = undefined;
  });

  async #teach(signal: AbortSignal): Promise<void> {
    const { round } = this.#input;
    this.#logProgress();
    await this.#until(() => this.isIntroConfirmed, signal);
    for (const step of STEPS_BEFORE_PLAY) {
      this.#logProgress();
      for (const isNow of step.moments) await this.#until(() => isNow(this.#input), signal);
      this.#say(step, step.block, step.cards);
    }
    while (round.phase !== RoundPhase.COMPLETE) {
      this.#logProgress();
      await this.#until(() => this.#isMoveAsked || round.phase === RoundPhase.COMPLETE, signal);
      if (this.#isMoveAsked) await this.#guideMove(signal);
    }
    this.#say(LAST_SPEECH);
    this.#logProgress();
  }

  get #isMoveAsked(): boolean {
    return this.#input.enabledFor.type === 'MOVE';
  }

  async #guideMove(signal: AbortSignal): Promise<void> {
    const { round } = this.#input;
    const { turn, availableMoves } = round;
    const first = FIRST_CARDS[turn];
    const isFixed = first !== undefined && availableMoves.includes(first);
    this.#say(undefined);
    const moved = this.#until(() => !this.#isMoveAsked, signal);
    const card = isFixed ? first : await this.#findCard(moved);
    if (card !== undefined) {
      this.#say({ text: moveText(card), card }, isFixed ? { type: 'CARD', card } : UNBLOCKED, [card]);
    }
    await moved;
    this.#say(undefined);
    const text = isFixed && trickText(first);
    if (!text) return;
    // The trick is explained when it lies there, until the user has seen enough of it.
    await this.#until(() => this.#input.enabledFor.type === 'CONFIRM', signal);
    this.#say({ text });
    await this.#until(() => this.#input.enabledFor.type !== 'CONFIRM', signal);
    this.#say(undefined);
  }

  /** None when the user was faster, or nobody knows. */
  async #findCard(moved: Promise<void>): Promise<Card | undefined> {
    const search = new AbortController();
    const ended = moved.finally(() => search.abort());
    const hint = this.#input.hintProvider.provideMove(search.signal).then(({ suggested }) => suggested.card);
    return Promise.race([hint.catch(() => undefined), ended.then(() => undefined)]);
  }

  #until(isNow: () => boolean, signal: AbortSignal): Promise<void> {
    return when(isNow, { signal });
  }

  @action #say(
    speech: Speech | undefined,
    block: TutorialBlock = UNBLOCKED,
    cards: readonly Card[] = [],
  ): void {
    this.speech = speech;
    this.removeWarning();
    this.#input.setTutorialBlock(block);
    this.#input.highlightCards(cards);
  }

  #logProgress(): void {
    logEvent('tutorial_progress', { item_id: `tutorial_progress_${this.tutorialProgress}` });
    this.tutorialProgress++;
  }
}
