import { computed, computedStruct } from 'mobx';
import type { Side } from '../../modules/game/Side';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import type { CalloutAlign } from './CalloutAlign';

interface CalloutLayoutInput {
  readonly side: Side;
  readonly numPlayers: number;
  readonly cardWidth: number;
  readonly cardHeight: number;
  /** The side that has no hand in this deal, and therefore no bubble. */
  readonly talonSide: Side;
  /** The bidding panel is open, as a wheel that covers the lower part of the table. */
  readonly isTradeDialogShow?: boolean;
  /** The bidding panel is open, as rows of buttons at the bottom of the table. */
  readonly isTradePanelShow?: boolean;
  /**
   * A fixed position for the speech bubble. By default, the position depends on the screen and on the number
   * of players.
   */
  readonly forceAlign?: CalloutAlign;
}

/**
 * An area of the table, as distances from the edges of `CalloutLayer`, in points. A speech bubble is drawn in
 * the middle of its area.
 */
interface CalloutBox {
  readonly top?: number;
  readonly left?: number;
  readonly bottom?: number;
  readonly right?: number;
}

/**
 * Minimum height of a phone on which the bubbles of a game for four can keep their places above the bidding
 * wheel, in points.
 */
const TALL_PHONE = 800;

/** Computes where one player's speech bubble is drawn. */
export class CalloutLayoutModel {
  readonly #input: CalloutLayoutInput;

  constructor(input: CalloutLayoutInput) {
    this.#input = input;
  }

  get side(): Side {
    return this.#input.side;
  }

  @computed get align(): CalloutAlign {
    const { side, talonSide, forceAlign } = this.#input;
    if (side === talonSide) return 'NONE';
    const fitting = DisplayModel.deviceType >= DeviceType.TABLET ? 'CENTER' : this.#alignOnPhone;
    return forceAlign ?? fitting;
  }

  get isHidden(): boolean {
    return this.align === 'NONE';
  }

  @computedStruct get style(): CalloutBox {
    const { align } = this;
    if (align === 'NONE') return {};
    const { side, cardHeight: h, cardWidth: w } = this.#input;
    if (this.#isCramped && side !== 'South') {
      // North's bubble lies on North's cards, which are face down anyway. The bubbles of West and East are
      // further down.
      return { North: { top: 0, left: 0, right: 0 }, East: { top: h, right: w }, West: { top: h, left: w } }[
        side
      ];
    }
    const boxes: Readonly<Record<Side, Partial<Record<CalloutAlign, CalloutBox>>>> = {
      South: {
        LEFT: { bottom: h, left: w },
        RIGHT: { bottom: h, right: w },
        CENTER: { bottom: h, left: 0, right: 0 },
      },
      North: {
        LEFT: { top: h, left: 1.5 * w },
        RIGHT: { top: h, right: 1.5 * w },
        CENTER: { top: h, left: 0, right: 0 },
      },
      East: {
        CENTER: { top: h, right: w, bottom: this.#sideBottom },
        TOP: { top: 0, right: w },
        BOTTOM: { bottom: h, right: w },
      },
      West: {
        CENTER: { top: h, left: w, bottom: this.#sideBottom },
        TOP: { top: 0, left: w },
        BOTTOM: { bottom: h, left: w },
      },
    };
    const box = boxes[side][align];
    if (!box) throw new Error(`${align} not applicable for ${side}`);
    // The bidding panel has pushed the user's cards up to North's. So North's bubble is drawn on North's
    // cards, which are face down anyway.
    return side === 'North' && this.#isPanelSideways ? { ...box, top: 0 } : box;
  }

  get #isVert(): boolean {
    return !DisplayModel.isLandscape;
  }

  /** Whether the bidding wheel covers the usual places of the bubbles in a game for four. */
  get #isCramped(): boolean {
    const { numPlayers, isTradeDialogShow } = this.#input;
    return numPlayers === 4 && isTradeDialogShow === true && this.#isVert && isShort();
  }

  /** Whether the bidding panel has pushed the user's hand up to the middle, on a phone in landscape. */
  get #isPanelSideways(): boolean {
    const isPhone = DisplayModel.deviceType < DeviceType.TABLET;
    return this.#input.isTradePanelShow === true && !this.#isVert && isPhone;
  }

  /**
   * Distance of West's or East's bubble from the bottom, in points. The user's cards are below the bubble.
   */
  get #sideBottom(): number {
    const { side, talonSide, cardHeight } = this.#input;
    const isRaised = this.#isVert && (side === 'East' ? talonSide === 'North' : talonSide !== 'East');
    return isRaised ? 2 * cardHeight : cardHeight;
  }

  get #alignOnPhone(): CalloutAlign {
    const { side, numPlayers } = this.#input;
    switch (numPlayers) {
      case 2:
        if (side === 'West' || side === 'East') throw new Error(`incorrect side for 2 players: ${side}`);
        if (this.#isVert) return 'CENTER';
        return side === 'North' ? 'RIGHT' : 'LEFT';
      case 3:
        if (side === 'North') throw new Error(`incorrect side for 3 players: ${side}`);
        return side === 'East' || (side === 'West' && !this.#isVert) ? 'TOP' : 'CENTER';
      case 4:
        return this.#isVert ? this.#alignOfFourUpright : this.#alignOfFourSideways;
      default:
        throw new Error(`wrong numPlayers: ${numPlayers}`);
    }
  }

  get #alignOfFourUpright(): CalloutAlign {
    const { side, talonSide } = this.#input;
    if (side === 'East' && talonSide === 'North') return 'TOP';
    return side === 'West' && talonSide === 'South' ? 'BOTTOM' : 'CENTER';
  }

  get #alignOfFourSideways(): CalloutAlign {
    const { side, talonSide } = this.#input;
    if (side === 'South') return 'CENTER';
    if (side !== 'North') return talonSide === 'North' || this.#isPanelSideways ? 'TOP' : 'CENTER';
    if (talonSide === 'South') return 'CENTER';
    return talonSide === 'East' ? 'RIGHT' : 'LEFT';
  }
}

function isShort(): boolean {
  const { width, height } = DisplayModel.device.display;
  return DisplayModel.deviceType < DeviceType.TABLET && Math.max(width, height) < TALL_PHONE;
}
