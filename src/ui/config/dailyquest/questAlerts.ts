import { famousName } from '../../../common/data/famousTasks';
import type { QuestActiveData } from '../../../common/data/QuestData';
import type { Side } from '../../../modules/game/Side';
import { LanguageTranslations, type TextKey } from '../../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../../modules/locale/TextUtils';
import type { DailyQuestModel } from '../../dailyquest/DailyQuestModel';
import { getTaskTitle } from '../../dailyquest/getTaskTitle';
import { tricksLabel } from '../../dailyquest/tricksLabel';
import type { AlertConfig } from '../../overlay/AlertConfig';

const texts = LanguageTranslations;

/** Explains the aim of a quest. `side` is where the misère player sits. */
function getTaskDescription(taskId: number, goal: number, side: Side | undefined): string {
  const name = famousName(taskId);
  const size = goal >= 4 ? '4_5' : goal <= 2 ? '1_2' : '3';
  const text = texts[`DQ_INFO_ALERT_OTHER_TEXT_${name ?? size}`];
  return TextUtils.interpolate(text, {
    player: side === 'East' ? texts.DQ_INFO_PLAYER_RIGHT : texts.DQ_INFO_PLAYER_LEFT,
  });
}

/** Describes a quest before it is played. `side` is where the misère player sits. */
export const questDescription = (
  { task, difficulty }: QuestActiveData,
  side: Side | undefined,
  onOk: () => void,
): AlertConfig => ({
  title: getTaskTitle(task.id ?? 0, difficulty),
  text: side === 'South' ? texts.DQ_INFO_ALERT_YOU_TEXT : getTaskDescription(task.id ?? 0, task.goal, side),
  okButton: { label: texts.BUTTON_OK, callback: onOk },
});

const question = (
  header: TextKey,
  text: TextKey,
  values: Readonly<Record<string, string | number>>,
  onOk: () => void,
): AlertConfig => ({
  title: texts[header],
  text: TextUtils.interpolate(texts[text], values),
  cancelButton: { label: texts.BUTTON_CANCEL },
  okButton: { label: texts.BUTTON_OK, callback: onOk },
});

type Attempts = Pick<DailyQuestModel, 'attemptsLeft' | 'currentAttempts'>;

/**
 * Asks whether to end the current attempt, in which the misère player has taken `tricks` so far.
 * `attemptsLeft` still includes this attempt.
 */
export function confirmRestart(
  { attemptsLeft, currentAttempts }: Attempts,
  tricks: number,
  onOk: () => void,
): AlertConfig {
  const kind = attemptsLeft === 1 ? 'LAST_ATTEMPT' : 'RESTART';
  const values = {
    tricksCurrent: tricksLabel(tricks),
    tricksBest: tricksLabel(Math.max(tricks, ...currentAttempts)),
    attemptsLeft: attemptsLeft - 1,
  };
  return question(`DQ_CONFIRM_${kind}_HEADER`, `DQ_CONFIRM_${kind}_TEXT`, values, onOk);
}

export const confirmStop = ({ attemptsLeft, currentAttempts }: Attempts, onOk: () => void): AlertConfig =>
  question(
    'DQ_CONFIRM_STOP_HEADER',
    'DQ_CONFIRM_STOP_TEXT',
    { attempts: attemptsLeft, tricksBest: tricksLabel(Math.max(0, ...currentAttempts)) },
    onOk,
  );
