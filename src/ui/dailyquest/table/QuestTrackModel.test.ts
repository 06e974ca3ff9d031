/*
 * Plays misère deals card by card with the real hint provider and rules guard, and checks when the
 * model shows, drops or explains an outcome. Seat 1 is the misère player. Its hints pass through a
 * wrapper that records the explanation and then informs the model, while the callbacks for saving,
 * posting and replaying are mocks.
 */
import { expect, test, vi } from 'vitest';
import { misereOf } from '../../../../tests/support/quests';
import { settle } from '../../../../tests/support/settle';
import { RoundState } from '../../../core/model/RoundState';
import * as StateResultUtils from '../../../core/utils/StateResultUtils';
import { HintProvider } from '../../../modules/round/provider/HintProvider';
import { RulesGuard } from '../../../modules/round/provider/RulesGuard';
import type { ReplayMode } from '../ReplayMode';
import { explainMove } from './explainMove';
import { QuestTrackModel } from './QuestTrackModel';

function build(replayMode: ReplayMode, played = '') {
  const round = new RoundState(misereOf(played).fields);
  const input = {
    round,
    replayMode,
    // A getter, because the model must see the tricks taken so far and not the number at the
    // start.
    get playerTricks() {
      return round.tricks[1];
    },
    saveCurrentTaskRound: vi.fn(),
    requestPostAttempt: vi.fn(),
    finishReplay: vi.fn(),
    restartReplay: vi.fn(),
  };
  const model = new QuestTrackModel(input);
  const explained: string[] = [];
  const provideMoveSideEffect = (hint: Parameters<typeof model.provideMoveSideEffect>[0]) => {
    // The explanation depends on the cards now on the table, so it is built before the card is
    // played.
    explained.push(explainMove(round, hint));
    model.provideMoveSideEffect(hint);
  };
  const guard = new RulesGuard({ state: round });
  const provider = new HintProvider({ round, guard, passMultiplier: 1, provideMoveSideEffect });
  /** Plays the best card of the seat to act. */
  const step = async () => {
    const { card } = await StateResultUtils.calc(round.now);
    if (round.current === 1) await provider.provideMove();
    round.appendCard(card);
    await settle();
  };
  return { round, model, input, explained, step };
}

test('an attempt is saved, and its outcome is shown once it is settled', async () => {
  const { round, model, input, step } = build('ATTEMPT');
  while (!model.controls && round.remainTricks > 0) await step();
  expect(input.saveCurrentTaskRound).toHaveBeenCalled();
  // Tricks taken plus tricks left make 3, the number in the header, so the player takes all the
  // rest and the button passes `true`.
  expect(round.tricks[1] + round.remainTricks).toBe(3);
  expect(model.controls?.header).toMatch('3');
  model.controls?.buttons[0].onPress();
  expect(input.requestPostAttempt).toHaveBeenCalledWith(true);
});

test('a mistake by the defenders reopens a settled outcome', async () => {
  const { round, model, step } = build('DEFENDER');
  while (!model.controls) await step();
  const settled = model.outcome!;
  const isMistake = async (card: number) => {
    const next = round.now.appendCard(card);
    // With 3 settled, a card after which 1 trick is taken and 1 more will follow gives 2, which is
    // a mistake.
    return next.tricks[1] + (await StateResultUtils.calc(next)).contract < settled;
  };
  while (model.outcome !== undefined && round.remainTricks > 0) {
    const mistakes = round.current === 1 ? [] : await Promise.all(round.availableMoves.map(isMistake));
    const place = mistakes.indexOf(true);
    if (place === -1) await step();
    else round.appendCard(round.availableMoves[place]);
    await settle();
  }
  // Tricks are left, so the loop ended because the outcome was cleared and not because the deal
  // ran out.
  expect(round.remainTricks).toBeGreaterThan(0);
  expect(model.controls).toBeUndefined();
});

test('the solution explains why the misère player takes a trick that they could avoid', async () => {
  // Seat 1 must follow ♣9: ♣7 stays below it and leads to 4 tricks, ♣J takes the trick and leads
  // to 3.
  const { explained, step } = build('SOLUTION', '♠9 ♠J ♠Q ♠K ♦Q ♠10 ♠A ♥Q ♠7 ♣9 ♥K');
  await step();
  expect(explained[0]).toMatch(/♣7.*4.*♣J.*3/s);
});
