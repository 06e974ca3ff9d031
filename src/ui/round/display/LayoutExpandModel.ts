import { action, observableRef } from 'mobx';
import { bind } from '../../../core/utils/bind';
import type { Side } from '../../../modules/game/Side';
import { DisplayModel } from '../../display/DisplayModel';
import type { LayoutGroupExpandMode } from './LayoutGroupExpandMode';

type ExpandModes = Readonly<Record<Side, LayoutGroupExpandMode>>;

interface LayoutExpandModelInput {
  readonly talonSide: Side;
  readonly isExpandBlocked: boolean;
}

/**
 * Who gets the corners of the table in an all-pass deal of two players: South and North, because only they
 * play.
 */
const BLOCKED: ExpandModes = { South: 'LONG_ALL', West: 'SHORT_ALL', North: 'LONG_ALL', East: 'SHORT_ALL' };

/** Decides which of two neighbouring hands gets the corner between them, see `LayoutGroupExpandMode`. */
export class LayoutExpandModel {
  readonly #input: LayoutExpandModelInput;
  @observableRef accessor expandMode: ExpandModes = defaultModes('North');

  constructor(input: LayoutExpandModelInput) {
    this.#input = input;
    bind(
      () => input.talonSide,
      () => this.defaultValues(),
    );
    bind(
      () => input.isExpandBlocked,
      (isBlocked) => isBlocked && this.expandBlockedValues(),
    );
    bind(
      () => DisplayModel.isLandscape,
      () => this.defaultValues(),
    );
  }

  @action defaultValues(): void {
    this.expandMode = defaultModes(this.#input.talonSide);
  }

  @action expandBlockedValues(): void {
    this.expandMode = BLOCKED;
  }

  /**
   * Gives a hand the corners of the table at both of its ends. The neighbouring hands then end before these
   * corners.
   */
  @action expand(side: Side): void {
    const { talonSide, isExpandBlocked } = this.#input;
    if (side === talonSide || isExpandBlocked || this.expandMode[side] === 'LONG_ALL') return;
    this.expandMode = { ...this.expandMode, ...this.#neighboursOf(side), [side]: 'LONG_ALL' };
  }

  #neighboursOf(side: Side): Partial<ExpandModes> {
    switch (side) {
      case 'East':
        return { North: this.collapseTail('North'), South: this.collapseTail('South') };
      case 'West':
        return { North: this.collapseHead('North'), South: this.collapseHead('South') };
      case 'North':
        return { West: this.collapseHead('West'), East: this.collapseHead('East') };
      case 'South':
        return { West: this.collapseTail('West'), East: this.collapseTail('East') };
    }
  }

  collapseHead(side: Side): LayoutGroupExpandMode {
    const mode = this.expandMode[side];
    if (mode === 'LONG_HEAD') return 'SHORT_ALL';
    return mode === 'LONG_ALL' ? 'LONG_TAIL' : mode;
  }

  collapseTail(side: Side): LayoutGroupExpandMode {
    const mode = this.expandMode[side];
    if (mode === 'LONG_TAIL') return 'SHORT_ALL';
    return mode === 'LONG_ALL' ? 'LONG_HEAD' : mode;
  }
}

function defaultModes(talonSide: Side): ExpandModes {
  const sides = DisplayModel.isLandscape ? 'LONG_ALL' : 'SHORT_ALL';
  switch (talonSide) {
    case 'North':
      return { South: 'LONG_ALL', West: 'LONG_HEAD', North: 'SHORT_ALL', East: 'LONG_HEAD' };
    case 'East':
      return { South: 'LONG_ALL', West: sides, North: 'LONG_ALL', East: 'SHORT_ALL' };
    case 'South':
      return { South: 'SHORT_ALL', West: 'LONG_TAIL', North: 'LONG_ALL', East: 'LONG_TAIL' };
    case 'West':
      return { South: 'LONG_ALL', West: 'SHORT_ALL', North: 'LONG_ALL', East: sides };
  }
}
