import { deviceId, release } from '../../platform/deviceInfo';

/** The data that an app has to send when it enters any room of the game server. */
export const createJoinFields = (token: string | null) => ({
  token,
  tokenProvider: 'a',
  version: release(),
  device: deviceId(),
});
