import { expect, test, vi } from 'vitest';
import { Turn } from '../../core/model/Turn';
import { SideMenuModel } from './SideMenuModel';

test('the menu offers what the table allows, and closes before it acts', () => {
  vi.useFakeTimers();
  const calls: string[] = [];
  const log = (name: string) => () => void calls.push(name);
  const table = {
    lastTurn: undefined as Turn | undefined,
    offerList: [] as { title: string; target: 0; contracts?: number[] }[],
    isReplay: false,
    canTakeBack: false,
    closeMenu: log('close'),
    navHome: log('home'),
    navSettings: log('settings'),
    showRoundLog: log('log'),
    showTurnInfo: log('trick'),
    takeBack: log('take back'),
    showReport: log('report'),
    stopReplay: log('stop'),
    makeOffer: log('offer'),
  };
  const model = new SideMenuModel(table);
  const titles = () => model.menu.map(({ items }) => items.map(({ title }) => title));
  expect(titles()).toEqual([['To main menu', 'Game settings', 'Current round', 'Report a problem']]);

  table.lastTurn = new Turn([], 0);
  table.isReplay = true;
  table.canTakeBack = true;
  table.offerList = [
    { title: 'I take all', target: 0 },
    { title: 'I take', target: 0, contracts: [1, 2] },
  ];
  expect(titles()).toEqual([
    [
      'To main menu',
      'Game settings',
      'Current round',
      'Last trick',
      'Take back',
      'Report a problem',
      'Stop replay',
    ],
    ['I take all', 'Offer..'],
  ]);

  const [home, , , trick] = model.menu[0].items;
  home.callback();
  trick.callback();
  expect(calls).toEqual(['home', 'close']);
  vi.advanceTimersByTime(200);
  expect(calls.at(-1)).toBe('trick');
});
