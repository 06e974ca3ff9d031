import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Script, TableBench, type TableOptions } from '../../../../tests/support/TableBench';
import { Player } from '../../../core/model/Player';
import { Side } from '../../../modules/game/Side';
import * as RoundUtils from '../../../modules/game/utils/RoundUtils';

vi.mock('../../../platform/haptics', () => ({ clockTick: () => {} }));

const options: TableOptions = {
  players: 3,
  deal: 0,
  script: 'South',
  isManual: false,
  isQuick: false,
  isReplay: false,
  pace: 1500,
  scale: 'DEFAULT',
  sorting: 'ASCENDING',
  order: 'ORDER_0213',
  deck: 'DECK_DEFAULT',
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => vi.useRealTimers());

function sit(changes: Partial<TableOptions> = {}): TableBench {
  const bench = new TableBench({ ...options, ...changes });
  bench.display.setDimensions({ width: 412, height: 915, x: 0, y: 0 });
  return bench;
}

/** Each seat's cards: those in its hand by place, hidden ones as "?", and what it has on the table. */
function read(bench: TableBench) {
  return Object.fromEntries(
    Side.ALL.map((side) => {
      const { items } = bench.root.layoutGroups[side];
      const home = items.filter(({ layout }) => layout.id.type === 'HOME');
      const places = new Set(home.map(({ layout: { point } }) => `${point.x},${point.y}`));
      return [
        side,
        {
          hand: home.map(({ card = '?' }) => card).sort(),
          onTable: items.filter(({ layout }) => layout.id.type === 'TABLE').map(({ card }) => card),
          others: items.length - places.size,
        },
      ];
    }),
  );
}

/** The same as the deal has it. A trick that is complete lies there until all have seen it. */
function expected({ helper, round, options: { players, deal } }: TableBench) {
  const { hand, hand_length, tableCardsBySide } = helper;
  const seen = round.isLastTurnRequiresConfirm ? (round.turn_history.at(-1)?.moves ?? []) : [];
  return Object.fromEntries(
    Side.ALL.map((side) => {
      const player = RoundUtils.toPlayer(side, players, deal);
      const played = seen.find(({ owner }) => owner === player)?.card ?? tableCardsBySide[side];
      const onTable = played === undefined ? [] : [played];
      // The number of backs counts the card that a seat has in a seen trick, and the talon's.
      const isCounted = seen.length > 0 || player === Player.TALON;
      const backs = (hand_length[side] ?? 0) - (isCounted ? onTable.length : 0);
      return [
        side,
        { hand: [...(hand[side] ?? Array(backs).fill('?'))].sort(), onTable, others: onTable.length },
      ];
    }),
  );
}

const scripts: Script[] = ['South', 'West', 'West open', 'pass'];

test.each([2, 3, 4].flatMap((players) => scripts.map((script) => [players, script] as const)))(
  '%i players, %s: whenever the cards lie still, they lie as the deal has them',
  async (players, script) => {
    for (const isQuick of [false, true]) {
      const bench = sit({ players, script, isQuick, deal: players });
      const end = bench.start();
      let checks = 0;
      while (!bench.helper.roundCompleteData) {
        await vi.advanceTimersByTimeAsync(100);
        // A moment before the seen trick is collected.
        const isWaiting = bench.user.enabledFor.type === 'CONFIRM' && bench.helper.phase > 199;
        if (!isWaiting) continue;
        await vi.advanceTimersByTimeAsync(1200);
        expect(read(bench)).toEqual(expected(bench));
        checks++;
        await vi.advanceTimersByTimeAsync(300);
      }
      await vi.advanceTimersByTimeAsync(3000);
      await end;
      expect(read(bench)).toEqual(expected(bench));
      expect(checks).toBeGreaterThan(9);
    }
  },
);
