import { action, computed, observableRef } from 'mobx';
import type { RoundSnapshot } from '../../../core/model/RoundSnapshot';
import type { RoundState } from '../../../core/model/RoundState';
import * as OfferService from '../../../core/service/OfferService';
import { bind } from '../../../core/utils/bind';
import * as StateResultUtils from '../../../core/utils/StateResultUtils';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { MoveHint } from '../../../modules/round/provider/MoveHint';
import type { ReplayMode } from '../ReplayMode';
import { tricksLabel } from '../tricksLabel';
import type { QuestControls } from './QuestControls';

interface QuestTrackInput {
  readonly round: RoundState;
  /** Number of tricks that the misère player has taken. */
  readonly playerTricks: number;
  readonly replayMode: ReplayMode;
  readonly saveCurrentTaskRound: (round: RoundState) => void;
  /**
   * Sends the attempt to the server. If `isPlayedOut`, the app first plays the rest of the deal for
   * everybody.
   */
  readonly requestPostAttempt: (isPlayedOut: boolean) => void;
  readonly finishReplay: () => void;
  readonly restartReplay: () => void;
}

/**
 * Before this many tricks have been taken, an attempt doesn't reveal that the misère player will take no
 * more. The user should notice it without help.
 */
const FIRST_CLEAN_TRICK = 6;

const texts = LanguageTranslations;

/**
 * Saves an attempt while it is played, and follows its outcome: what the deal leads to if everybody plays
 * perfectly from now on. If the misère player then takes none or all of the remaining tricks, the outcome
 * counts as settled, and a panel shows it.
 */
export class QuestTrackModel {
  readonly #input: QuestTrackInput;
  /**
   * Number of tricks that the misère player will have at the end of the deal if everybody plays perfectly.
   * `undefined` until it has been found, and again after a mistake.
   */
  @observableRef accessor outcome: number | undefined;

  constructor(input: QuestTrackInput) {
    this.#input = input;
    // Check the outcome again after each card, because a mistake changes it.
    bind(
      () => {
        const { round } = input;
        return this.outcome === undefined || round.isLastTurnRequiresConfirm ? undefined : round.now;
      },
      (position) => position && void this.#verify(position),
    );
  }

  /**
   * Called when a card has been found for a bot or as a hint, before it is played. Saves the attempt and
   * checks whether the outcome is settled.
   */
  readonly provideMoveSideEffect = (hint: MoveHint): void => {
    const { round, replayMode, saveCurrentTaskRound } = this.#input;
    if (replayMode === 'ATTEMPT') saveCurrentTaskRound(round);
    const offer = OfferService.calc(round, hint.eval ?? [], true);
    if (offer && (replayMode === 'PLAYER' || offer.owner === offer.target)) {
      this.#setOutcome(offer.displayContract);
    }
  };

  /** Call this at the end of a deal to show its outcome. */
  readonly settle = (): void => this.#setOutcome(this.#input.playerTricks);

  readonly clear = (): void => this.#setOutcome(undefined);

  /**
   * The panel with the outcome of the deal. It appears when the misère player will take either none or all of
   * the remaining tricks.
   */
  @computed get controls(): QuestControls | undefined {
    const { outcome, isAllTaken } = this;
    const { round, replayMode, finishReplay, restartReplay, requestPostAttempt } = this.#input;
    if (outcome === undefined || replayMode === 'SOLUTION') return undefined;
    const isAttempt = replayMode === 'ATTEMPT';
    const isClean = this.#contract === 0 && (!isAttempt || round.turn >= FIRST_CLEAN_TRICK);
    if (!isClean && !isAllTaken) return undefined;
    return {
      header: this.#header,
      text: this.#text,
      buttons: isAttempt
        ? [{ label: texts.DQ_QUEST_TRACK_BUTTON_CHECK, onPress: () => requestPostAttempt(isAllTaken) }]
        : [
            { label: texts.DQ_REPLAY_BUTTON_RESTART, onPress: restartReplay },
            { label: texts.DQ_REPLAY_BUTTON_FINISH, onPress: finishReplay },
          ],
    };
  }

  /** Number of tricks that the misère player will still take. */
  get #contract(): number {
    return (this.outcome ?? 0) - this.#input.playerTricks;
  }

  get isAllTaken(): boolean {
    return this.#contract > 0 && this.#contract === this.#input.round.remainTricks;
  }

  get #header(): string {
    const isUser = this.#input.replayMode === 'PLAYER';
    const some = isUser ? texts.DQ_HEADER_OFFER_TO_USER : texts.DQ_HEADER_OFFER_TO_OTHER;
    const none = isUser ? texts.HEADER_OFFER_TO_USER_NONE : texts.HEADER_OFFER_TO_OTHER_NONE;
    return TextUtils.interpolate(this.#contract === 0 ? none : some, {
      owner: texts.DQ_HEADER_OFFER_OWNER,
      target: texts.DQ_HEADER_OFFER_TARGET,
      tricks: tricksLabel(this.outcome ?? 0),
    });
  }

  get #text(): string {
    const { outcome = 0 } = this;
    if (outcome === 0) return texts.DQ_QUEST_TRACK_INFO_NONE;
    const isUser = this.#input.replayMode === 'PLAYER';
    const text = isUser ? texts.DQ_QUEST_TRACK_INFO_YOU_SOME : texts.DQ_QUEST_TRACK_INFO_SOME;
    return TextUtils.interpolate(text, { tricks: tricksLabel(outcome) });
  }

  async #verify(position: RoundSnapshot): Promise<void> {
    if (position.remainTricks === 0) return;
    const { contract, isUnsolved } = await StateResultUtils.calc(position);
    const isStale = this.#input.round.now !== position;
    if (!isStale && !isUnsolved && contract !== this.#contract) this.clear();
  }

  @action #setOutcome(outcome: number | undefined): void {
    this.outcome = outcome;
  }
}
