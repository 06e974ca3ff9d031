import { AppError } from '../../utils/AppError';

/** The solver's reply. */
export interface BSRawResult {
  /** The position that was solved, as `BSRequest.bsArgument`. */
  readonly arg: string;
  /** The best card in the solver's own numbering, or -1 if the current player holds none. */
  readonly m_best: number;
  /** Number of tricks that `BSRequest.player` still takes, including the current one. */
  readonly m_playerTricks: number;
  /** Number of tricks that the opponents of `BSRequest.player` still take. */
  readonly m_e: number;
}

const unreadable = (message: string) => new AppError(422, message);

/** Reads a reply of the solver. Throws an `AppError` 422 if it is malformed. */
export function readRawResult(text: string): BSRawResult {
  const record = parseObject(text);
  const read = (name: keyof BSRawResult, type: 'string' | 'number') => {
    const value = record[name];
    if (value === undefined) throw unreadable(`missing field "${name}"`);
    if (typeof value !== type) throw unreadable(`field "${name}" is not a ${type}`);
    return value;
  };
  const readInt = (name: keyof BSRawResult) => Math.trunc(read(name, 'number') as number);
  return {
    arg: read('arg', 'string') as string,
    m_best: readInt('m_best'),
    m_playerTricks: readInt('m_playerTricks'),
    m_e: readInt('m_e'),
  };
}

function parseObject(text: string): Record<string, unknown> {
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    throw unreadable('The solver did not answer in JSON');
  }
  if (typeof value !== 'object' || value === null) throw unreadable('The solver did not answer an object');
  return value as Record<string, unknown>;
}
