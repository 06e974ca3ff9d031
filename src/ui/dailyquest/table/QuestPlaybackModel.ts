import { action, computed, observableRef, runInAction } from 'mobx';
import { RoundPhase } from '../../../core/model/RoundPhase';
import type { RoundState } from '../../../core/model/RoundState';
import type { UserAction } from '../../../core/model/UserAction';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { MoveHint } from '../../../modules/round/provider/MoveHint';
import { tricksLabel } from '../tricksLabel';
import { explainMove } from './explainMove';
import type { QuestControls } from './QuestControls';

interface QuestPlaybackInput {
  readonly round: RoundState;
  readonly enabledFor: UserAction;
  /** Number of tricks that the misère player has taken. */
  readonly playerTricks: number;
  /** Number of tricks that the misère player takes in the solution. */
  readonly currentTaskGoal: number;
  /** Confirms the trick on the table, so that the play continues. */
  readonly confirm: () => void;
  /** Stops the play. `run` continues it from the current state of the deal. */
  readonly stop: () => void;
  readonly run: () => void;
  readonly takeTrickBack: () => void;
  /** Updates the cards on the table after the deal has changed. */
  readonly actualizeClient: (isTakenBack: boolean) => Promise<void>;
  readonly restartReplay: () => void;
  readonly finishReplay: () => void;
}

const texts = LanguageTranslations;

/** Shows the solution of a quest one trick at a time, and explains why the misère player takes tricks. */
export class QuestPlaybackModel {
  readonly #input: QuestPlaybackInput;
  @observableRef accessor isOpen = false;
  @observableRef accessor explanation = '';
  /** Whether the play has stopped because the user took a trick back. The next step forward continues it. */
  @observableRef accessor isPaused = false;

  constructor(input: QuestPlaybackInput) {
    this.#input = input;
  }

  readonly open = action((): void => {
    this.isOpen = true;
  });

  readonly clear = action((): void => {
    this.isOpen = false;
    this.isPaused = false;
    this.explanation = '';
  });

  /** Called before a bot plays a card. Explains the card if it belongs to the misère player. */
  readonly provideMoveSideEffect = action((hint: MoveHint): void => {
    const { round } = this.#input;
    if (round.current === round.player) this.explanation = explainMove(round, hint);
  });

  @computed get controls(): QuestControls | undefined {
    if (!this.isOpen) return undefined;
    const { isSolved, isWaiting } = this;
    return {
      header: texts.PANEL_HEADER_SOLUTION,
      text: this.#text,
      isSteady: true,
      buttons: [
        {
          label: isSolved ? texts.DQ_REPLAY_BUTTON_RESTART : texts.DQ_REPLAY_BUTTON_BACK,
          isEnabled: isWaiting && this.#input.round.turns.length > 0,
          onPress: isSolved ? this.#input.restartReplay : this.stepBack,
        },
        {
          label: isSolved ? texts.DQ_REPLAY_BUTTON_FINISH : texts.DQ_REPLAY_BUTTON_FORWARD,
          isEnabled: isWaiting,
          onPress: isSolved ? this.#input.finishReplay : this.stepForward,
        },
      ],
    };
  }

  /** Whether the misère player has taken as many tricks as they can be forced to take. */
  get isSolved(): boolean {
    const { playerTricks, currentTaskGoal } = this.#input;
    return playerTricks >= currentTaskGoal;
  }

  /** Whether the user can step forward or back now: between two tricks, and at the end. */
  get isWaiting(): boolean {
    const { enabledFor, round } = this.#input;
    return enabledFor.type === 'CONFIRM' || this.isPaused || round.phase === RoundPhase.COMPLETE;
  }

  get #text(): string {
    if (!this.isSolved) return this.explanation;
    const result = TextUtils.interpolate(texts.DQ_REPLAY_RESULT_TEXT, {
      tricks: tricksLabel(this.#input.playerTricks),
    });
    return this.explanation ? `${result}\n\n${this.explanation}` : result;
  }

  readonly stepForward = action((): void => {
    const { round, run, confirm, finishReplay } = this.#input;
    if (this.isPaused) {
      this.isPaused = false;
      run();
    } else if (round.phase === RoundPhase.COMPLETE) finishReplay();
    else confirm();
  });

  /** Takes back the cards on the table or, if there are none, the last trick. */
  readonly stepBack = async (): Promise<void> => {
    const { stop, takeTrickBack, actualizeClient } = this.#input;
    stop();
    runInAction(() => {
      takeTrickBack();
      this.explanation = '';
      this.isPaused = true;
    });
    await actualizeClient(true);
  };
}
