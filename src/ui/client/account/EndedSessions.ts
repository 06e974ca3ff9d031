import type { StorageApi } from '../../../modules/persistence/StorageApi';
import { join } from '../../../modules/utils/join';
import type { DataApi } from '../../api/ApiProxy';
import { Outbox } from '../Outbox';

interface EndedSessionsInput {
  readonly isConnected: boolean;
  readonly logout: DataApi['auth']['logout'];
  /** Stores the tokens of the sessions that the server still has to end, separated by spaces. */
  readonly storageEndedApi: StorageApi<string>;
}

/** Ends sessions on the server after the user has signed out, even if that happened offline. */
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
