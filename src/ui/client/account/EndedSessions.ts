import type { StorageApi } from '../../../modules/persistence/StorageApi';
import { join } from '../../../modules/utils/join';
import type { DataApi } from '../../api/ApiProxy';
import { Outbox } from '../Outbox';

interface EndedSessionsInput {
  readonly isConnected: boolean;
  readonly logout: DataApi['auth']['logout'];
  /** Their tokens, with blanks between. */
  readonly storageEndedApi: StorageApi<string>;
}

/** The sessions that were ended on this device, until the server has heard of it. */
export class EndedSessions extends Outbox<string> {
  constructor(input: EndedSessionsInput) {
    const { logout, storageEndedApi } = input;
    const own = {
      tell: (token: string) => logout({ token }),
      storageApi: {
        get: async () => (await storageEndedApi.get()).split(' ').filter(Boolean),
        set: (tokens: readonly string[] | null) => storageEndedApi.set(tokens?.join(' ') ?? null),
      },
    };
    super(join(own, input));
  }
}
