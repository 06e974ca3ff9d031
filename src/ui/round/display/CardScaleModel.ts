import { computed } from 'mobx';
import type { SettingsData } from '../../../modules/persistence/data/SettingsData';
import { DeviceType } from '../../display/DeviceType';
import { DisplayModel } from '../../display/DisplayModel';

export type CardScale = NonNullable<SettingsData['cardScale']>;

const COEFFICIENTS: Readonly<Record<CardScale, number>> = { SMALL: 0.8, DEFAULT: 1, MEDIUM: 1.2, LARGE: 1.4 };

/** Large phones get larger cards if the diagonal of their screen is at least this long, in inches. */
const LARGE_INCHES = 5.6;

/** The size of a card on the table, in points. */
export class CardScaleModel {
  readonly #settings: { readonly cardScale: CardScale };

  constructor(settings: { readonly cardScale: CardScale }) {
    this.#settings = settings;
  }

  get cardScale(): CardScale {
    return this.#settings.cardScale;
  }

  @computed get cardWidth(): number {
    return Math.trunc(13 * this.#cardScaleNum);
  }

  @computed get cardHeight(): number {
    return Math.trunc(19 * this.#cardScaleNum);
  }

  get #cardScaleNum(): number {
    return 5 * (DisplayModel.isLandscape ? 0.8 : 1) * deviceFactor() * COEFFICIENTS[this.cardScale];
  }
}

function deviceFactor(): number {
  switch (DisplayModel.deviceType) {
    case DeviceType.PHONE:
      return 1;
    case DeviceType.PHONE_LARGE:
      return DisplayModel.diagonalInches >= LARGE_INCHES ? 1.2 : 1;
    case DeviceType.TABLET:
      return 1.5;
    case DeviceType.TABLET_LARGE:
      return 1.85;
  }
}
