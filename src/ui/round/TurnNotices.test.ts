import { observable } from 'mobx';
import { expect, test, vi } from 'vitest';
import { RoundPhase } from '../../core/model/RoundPhase';
import { UserAction } from '../../core/model/UserAction';
import { afterStep } from '../../platform/afterStep';
import { TurnNotices } from './TurnNotices';

const settled = () => new Promise<void>((resolve) => afterStep(resolve));

test('explains dropping once per game, and who plays both hands of an open whist only once', async () => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
  const toasts: string[] = [];
  const table = observable(
    {
      round: { roundNum: 0 },
      phase: RoundPhase.TRADE_START as RoundPhase,
      isReplay: false,
      enabledFor: UserAction.NONE as UserAction,
      current: 0 as 0 | 1,
      actor: 0 as 0 | 1,
      userPlayer: 0 as const,
      dropCards: [],
      playerToName: () => 'Clara',
      showToast: (text: string) => void toasts.push(text),
      hideToast: () => {},
    },
    {},
    { deep: false },
  );
  const notices = new TurnNotices(table);
  const tell = async (step: Partial<typeof table>) => {
    Object.assign(table, { enabledFor: UserAction.NONE, actor: 0 });
    await settled();
    Object.assign(table, step);
    await settled();
    return toasts.splice(0);
  };
  const drop = { enabledFor: UserAction.DROP, phase: RoundPhase.TRADE_CYCLE_COMPLETE_TALON_VERIFIED };
  const move = { enabledFor: UserAction.MOVE, phase: RoundPhase.WHIST_OPEN };

  expect(await tell(drop)).toEqual(['Discard two cards: double-tap or drag them']);
  expect(await tell(drop)).toEqual([]);
  expect(await tell(move)).toEqual([]);
  expect(await tell({ ...move, current: 1 })).toEqual([
    "You play your partner's cards, too. Now play from this hand: Clara",
  ]);
  expect(await tell({ ...move, current: 1 })).toEqual([]);
  notices.onOtherHandTap();
  expect(toasts.splice(0)).toEqual(['Now play from this hand: Clara']);
  expect(await tell({ current: 0, actor: 1 })).toEqual(['Clara plays your cards']);

  expect(await tell({ phase: RoundPhase.TRADE_START })).toEqual([]);
  expect(await tell(drop)).toHaveLength(1);
});
