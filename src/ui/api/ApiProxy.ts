import type { AnswerOf, BodyOf, DataRoutes } from '../../modules/persistence/data/dataRoutes';

/** An operation without a body, or whose body may be empty, is called without one. */
type Call<Route> =
  object extends BodyOf<Route>
    ? (body?: BodyOf<Route>) => Promise<AnswerOf<Route>>
    : BodyOf<Route> extends undefined
      ? () => Promise<AnswerOf<Route>>
      : (body: BodyOf<Route>) => Promise<AnswerOf<Route>>;

/**
 * The data server, as in `api.user.getUser({ id: 7 })`. What fails rejects with an `AppError`: the status that the
 * server has answered, 502 when it was not reached, 422 when the answer cannot be read.
 */
export type DataApi = {
  readonly [Name in keyof DataRoutes]: {
    readonly [Operation in keyof DataRoutes[Name]]: Call<DataRoutes[Name][Operation]>;
  };
};
