import type { SettingsLayout } from '../../modules/settings/SettingsLayout';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';

/** Chooses two columns on tablets and in landscape, where there is room for them. */
export const settingsLayout = (): SettingsLayout =>
  DisplayModel.deviceType >= DeviceType.TABLET || DisplayModel.isLandscape ? 'SPLIT_SCREEN' : 'SINGLE_SCREEN';
