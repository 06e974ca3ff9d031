import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';

/** In how many columns a list of cards stands. On a tablet none is narrower than `cardWidth`. */
export function countColumns(screenWidth: number, cardWidth: number): number {
  if (DisplayModel.deviceType >= DeviceType.TABLET) return Math.max(1, Math.floor(screenWidth / cardWidth));
  return DisplayModel.isLandscape ? 2 : 1;
}
