import { deviceId, release } from '../../platform/deviceInfo';

/** What every room of the game server asks of who enters. */
export const createJoinFields = (token: string | null) => ({
  token,
  tokenProvider: 'a',
  version: release(),
  device: deviceId(),
});
