import {
  type AnswerOf,
  type BodyOf,
  type DataRoute,
  type DataRoutes,
  dataRoutes,
} from '../../common/data/dataRoutes';
import { AppError } from '../../core/utils/AppError';
import { join } from '../../modules/utils/join';
import type { Environment } from '../feature/ExternalConfig';
import { Balancer } from './Balancer';
import { CClient, type CClientDependencies } from './CClient';

/** An operation without a body, or whose body may be empty, is called without one. */
type Call<Route> =
  object extends BodyOf<Route>
    ? (body?: BodyOf<Route>) => Promise<AnswerOf<Route>>
    : BodyOf<Route> extends undefined
      ? () => Promise<AnswerOf<Route>>
      : (body: BodyOf<Route>) => Promise<AnswerOf<Route>>;

type Calls<Name extends keyof DataRoutes> = {
  readonly [Operation in keyof DataRoutes[Name]]: Call<DataRoutes[Name][Operation]>;
};

/** The calls of the data server, for whoever needs some of them. */
export type DataApi = { readonly [Name in keyof DataRoutes]: Calls<Name> };

/** "Bad gateway" and "gateway timeout". */
const GATEWAY = [502, 504];

interface ApiDependencies extends Pick<CClientDependencies, 'storageTokenApi' | 'serverClock'> {
  readonly env: Environment | undefined;
}

/**
 * The data server, as in `api.user.getUser({ id: 7 })`. What fails rejects with an `AppError`: the status that the
 * server has answered, 502 when it was not reached or its answer cannot be read, 408 when it took too long.
 */
export class ApiProxy implements DataApi {
  readonly balancer: Balancer;
  readonly #client: CClient;

  readonly user = this.#open('user');
  readonly stats = this.#open('stats');
  readonly password = this.#open('password');
  readonly daily = this.#open('daily');
  readonly leaders = this.#open('leaders');
  readonly auth = this.#open('auth');
  readonly config = this.#open('config');
  readonly changelog = this.#open('changelog');

  constructor(dependencies: ApiDependencies) {
    this.balancer = new Balancer(dependencies);
    this.#client = new CClient(join(dependencies, this.balancer));
  }

  #open<Name extends keyof DataRoutes>(name: Name): Calls<Name> {
    const calls = Object.entries<DataRoute>(dataRoutes[name]).map(([operation, route]) => [
      operation,
      (body: unknown) => this.#call(`/${name}/${operation}/`, route, body),
    ]);
    return Object.fromEntries(calls);
  }

  async #call(path: string, route: DataRoute, body: unknown = {}): Promise<unknown> {
    const accept = route.answer && { accept: 'application/json' };
    const { status, statusText, text } = await this.#client.request(
      path,
      { ...accept },
      route.body?.write(body),
      route.time,
    );
    // Not every connection carries the text of a status. What stands before a server that is down has codes of its own.
    const code = GATEWAY.includes(status) ? 503 : status;
    if (status >= 400) throw new AppError(code, (route.answer && statusText) || text, route.answer && text);
    if (!route.answer) return undefined;
    const { value, error } = route.answer.tryParse(text);
    // It was cut off on its way, or comes from somebody else.
    if (error) throw new AppError(502, error.message, error);
    return value;
  }
}
