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
  /** Makes these cards blink, and no others. */
  readonly highlightCards: (cards: readonly Card[]) => void;
}

/** How long a warning stays visible, in ms. */
const WARNING_TIME = 4000;

/**
 * The mentor of the tutorial. He follows the deal and at certain moments explains something, makes cards
 * blink or requires a certain answer. He never plays himself.
 */
export class TutorialModel {
  readonly #input: TutorialModelInput;
  /** How often the tutorial has been started since the app was opened. */
  @observableRef accessor starts = 0;
  /** Whether the user has finished the introduction. The deal starts only then. */
  @observableRef accessor isIntroConfirmed = false;
  @observableRef accessor speech: Speech | undefined;
  /** Why the user's last action wasn't accepted. Disappears after a few seconds. */
  @observableRef accessor warning: string | undefined;
  /** Number of warnings so far. It tells a new warning from an old one with the same text. */
  @observableRef accessor numWarnings = 0;
  /** How many steps of the lesson the user has reached, for the statistics. */
  tutorialProgress = 0;
  #lesson = new AbortController();
  #warningTimer?: ReturnType<typeof setTimeout>;

  constructor(input: TutorialModelInput) {
    this.#input = input;
  }

  /** Starts the lesson from the beginning. If another lesson is still running, stops that one first. */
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
    // The mentor explains the trick until the user confirms it.
    await this.#until(() => this.#input.enabledFor.type === 'CONFIRM', signal);
    this.#say({ text });
    await this.#until(() => this.#input.enabledFor.type !== 'CONFIRM', signal);
    this.#say(undefined);
  }

  /**
   * The card that the hint suggests, or `undefined` if the user has played before it was found or if the
   * search has failed.
   */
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
