import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';

/** Returns how many columns a list of boxes has. On a tablet, each box is at least `cardWidth` wide. */
export function countColumns(screenWidth: number, cardWidth: number): number {
  if (DisplayModel.deviceType >= DeviceType.TABLET) return Math.max(1, Math.floor(screenWidth / cardWidth));
  return DisplayModel.isLandscape ? 2 : 1;
}
