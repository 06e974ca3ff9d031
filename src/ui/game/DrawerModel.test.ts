import { observable, runInAction } from 'mobx';
import { beforeEach, expect, test } from 'vitest';
import { settle } from '../../../tests/support/settle';
import { delay } from '../../core/utils/PromiseUtils';
import type { BackHandler } from '../backbutton/BackHandler';
import { DrawerHandler } from './DrawerHandler';
import { type DrawerID, DrawerModel } from './DrawerModel';

const screen = observable.box('GAME');
const menu = new DrawerHandler();
const sheet = new DrawerHandler();
let model: DrawerModel;
let pressBack: BackHandler;
const targets: DrawerID[] = [];

beforeEach(async () => {
  model = new DrawerModel({
    get currentScreen() {
      return screen.get();
    },
    leftSignal: menu.signal,
    rightSignal: sheet.signal,
    onBackButton: (handler) => {
      pressBack = handler;
    },
  });
  await delay(0);
  model.triggerDrawer.listen((target) => {
    targets.push(target);
    // In the app, a view reports that the drawer has begun to move. Here the test does.
    if (target !== 'NONE') model.setDrawerMoved(target);
  });
  targets.length = 0;
});

test('toggling opens a drawer only if none is open, and otherwise closes the open one', () => {
  menu.toggle();
  sheet.toggle();
  sheet.toggle();
  expect(targets).toEqual(['LEFT', 'NONE', 'RIGHT']);
  expect(model.drawerOpen).toBe('RIGHT');
});

test('a drawer that has finished closing leaves the other one open', () => {
  menu.toggle();
  model.setDrawerClosed('RIGHT');
  expect(model.drawerOpen).toBe('LEFT');
  model.setDrawerClosed('LEFT');
  expect(model.drawerOpen).toBe('NONE');
});

test('a drawer that is opened again while it is closing counts as open', () => {
  model.triggerDrawer.listen((target) => target !== 'NONE' && model.setDrawerClosed(target));
  menu.toggle();
  model.setDrawerMoved('LEFT');
  expect(model.drawerOpen).toBe('LEFT');
});

test('the Back button or another screen closes an open drawer', async () => {
  expect(pressBack()).toBe(false);
  menu.toggle();
  expect(pressBack()).toBe(true);
  expect(model.drawerOpen).toBe('NONE');
  menu.toggle();
  runInAction(() => screen.set('POOL'));
  await settle();
  expect(model.drawerOpen).toBe('NONE');
});
