import type { Frame } from '../../platform/viewFrame';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import { type HomePart, homeFrames, type PartFrames } from './homeFrames';

// Calculates where the first tabs show the name of the game and a hand of cards. Both are only decoration, so
// they must make do with the room that texts and buttons leave. If there is too little, they get smaller or
// are left out.

/** The two tabs of the home screen that show the name of the game and a hand of cards. */
export type LookTab = 'STARTUP' | 'SINGLE';

export interface HomeWindow {
  readonly tab: LookTab;
  readonly width: number;
  readonly height: number;
  readonly deviceType: DeviceType;
  readonly isLandscape: boolean;
  readonly parts: PartFrames;
}

/** Measures the window. The result is observable: views that call this are rendered again when it changes. */
export function homeWindow(tab: LookTab): HomeWindow {
  const { deviceType, isLandscape } = DisplayModel;
  return { tab, ...homeFrames.size, deviceType, isLandscape, parts: homeFrames.parts };
}

/**
 * The scale of the game's name and the hand of cards on large screens. It depends on the shorter side of the
 * window.
 */
const scaleOf = ({ width, height }: HomeWindow): number => Math.min(Math.min(width, height) / 800, 1.6);

/** Minimum distance between the game's name and other parts of the tab, in points. */
const NAME_GAP = 12;
// Measures of the game's name, relative to its font size.
const LINE_HEIGHT = 1.2;
const NAME_WIDTH = 6.4;
const NAME_WIDTH_IN_LINE = 7.2;

export interface NameLook {
  readonly size: number;
  /** Whether both words of the game's name are on one line. Otherwise the second word is below the first. */
  readonly isInLine: boolean;
}

export const nameHeight = ({ size, isInLine }: NameLook): number => size * LINE_HEIGHT * (isInLine ? 1 : 1.4);

interface NamePlace extends NameLook {
  readonly top: number;
  /**
   * Distance between the left edges of the tab and the game's name, in points. `undefined` if the name is
   * centred.
   */
  readonly left?: number;
}

/**
 * Returns the size of the game's name for a window with enough room, and its maximum distance above the first
 * button (`lift`), in points.
 */
function nameMeasures(window: HomeWindow): NameLook & { readonly lift: number } {
  const { deviceType, isLandscape } = window;
  const isStart = window.tab === 'STARTUP';
  if (deviceType >= DeviceType.TABLET) {
    const scale = scaleOf(window);
    const lift = isLandscape ? 56 : isStart ? 96 : 80;
    return { size: 60 * scale, isInLine: false, lift: lift * scale };
  }
  if (isLandscape) return { size: 25, isInLine: true, lift: isStart ? 17 : 20 };
  if (deviceType === DeviceType.PHONE) return { size: 32, isInLine: false, lift: isStart ? 24 : 28 };
  return { size: 42, isInLine: false, lift: isStart ? 72 : 48 };
}

const PARTS_ABOVE: readonly HomePart[] = ['caption', 'language', 'energy', 'corner'];

/**
 * Places the game's name above the first button, as large as possible. If there isn't room for the usual
 * distance, the name is in the middle of the free space. If it doesn't fit above the button at all, the start
 * tab tries the space next to the language buttons.
 */
export function placeName(window: HomeWindow): NamePlace | undefined {
  const { tab, width, parts } = window;
  const { buttons, language } = parts;
  if (!buttons) return undefined;
  const { lift, ...own } = nameMeasures(window);
  const looks = [own, { size: 32, isInLine: false }, { size: 25, isInLine: true }];
  for (const look of looks.filter(({ size }) => size <= own.size)) {
    const height = nameHeight(look);
    const reach = (look.size * (look.isInLine ? NAME_WIDTH_IN_LINE : NAME_WIDTH)) / 2 + NAME_GAP;
    const isBeside = ({ x, width: own }: Frame) => x >= width / 2 + reach || x + own <= width / 2 - reach;
    const floors = PARTS_ABOVE.map((part) => parts[part]).map((part) =>
      part && !isBeside(part) ? part.y + part.height : 0,
    );
    const room = (buttons.y - Math.max(...floors) - height) / 2;
    if (room >= NAME_GAP && reach <= width / 2)
      return { ...look, top: buttons.y - height - Math.min(room, lift) };
  }
  if (tab !== 'STARTUP' || !language) return undefined;
  const look = { size: 18, isInLine: true };
  const left = 24;
  if (left + look.size * NAME_WIDTH_IN_LINE + NAME_GAP > language.x) return undefined;
  return { ...look, left, top: language.y + (language.height - nameHeight(look)) / 2 };
}

export interface HandPlace {
  /** The width of a card, in points. */
  readonly width: number;
  /** How far the first and the last card lean, in degrees. */
  readonly angle: number;
  /** Distance from the lower edge of the window to the upper edge of the hand, in points. */
  readonly rise: number;
  /**
   * Height of the visible part of the hand, in points. The rest is behind the tab bar or below the window.
   */
  readonly seen: number;
}

type HandMeasures = Pick<HandPlace, 'width' | 'angle' | 'seen'>;

function handMeasures(window: HomeWindow): HandMeasures {
  const { deviceType, isLandscape, width } = window;
  const isStart = window.tab === 'STARTUP';
  if (deviceType >= DeviceType.TABLET) {
    const scale = scaleOf(window);
    return isLandscape
      ? { width: 192 * scale, seen: (isStart ? 178 : 166) * scale, angle: 14 }
      : { width: 184 * scale, seen: (isStart ? 174 : 240) * scale, angle: 20 };
  }
  if (!isLandscape) return { width: width * (isStart ? 0.235 : 0.2), seen: width * 0.28, angle: 20 };
  return deviceType === DeviceType.PHONE
    ? { width: 84, seen: isStart ? 54 : 50, angle: 8 }
    : { width: 106, seen: isStart ? 68 : 62, angle: 8 };
}

/** Distance from the upper edge of a card to the point around which all cards are rotated, in card widths. */
export const spreadRadius = (angle: number): number => 77 / angle;

/** Minimum height of the visible part of the hand, in points. With less room, the hand is left out. */
const MIN_SEEN = 30;
/** Minimum distance between the lowest button and the hand, in points. */
const BUTTON_GAP = 10;

/**
 * Places the hand below the buttons. Its visible part ends `foot` points above the lower edge of the window.
 * Returns `undefined` if there isn't enough room.
 */
export function placeHand(window: HomeWindow, foot: number): HandPlace | undefined {
  const { height, parts } = window;
  if (!parts.buttons) return undefined;
  const { seen: most, width, angle } = handMeasures(window);
  const seen = Math.min(most, height - foot - BUTTON_GAP - parts.buttons.y - parts.buttons.height);
  if (seen < MIN_SEEN) return undefined;
  const rise = foot + seen;
  return { width: width * shareBeside(window, { width, angle, rise }), angle, rise, seen };
}

/**
 * Returns a factor for the width of the hand. It is less than 1 if the last card would cover the version
 * number.
 */
function shareBeside(window: HomeWindow, { width, angle, rise }: Omit<HandPlace, 'seen'>): number {
  const { version } = window.parts;
  if (!version) return 1;
  const lean = (angle * Math.PI) / 180;
  const radius = spreadRadius(angle) * width;
  const corner = {
    x: radius * Math.sin(lean) + (width / 2) * Math.cos(lean),
    y: window.height - rise + radius * (1 - Math.cos(lean)) + (width / 2) * Math.sin(lean),
  };
  const reach = corner.x - Math.max(0, version.y - corner.y) * Math.tan(lean);
  return Math.min(1, (version.x - window.width / 2) / reach);
}
