import { AppError } from '../../utils/AppError';

/** The solver's reply. */
export interface BSRawResult {
  /** The position that was solved. */
  readonly arg: string;
  /** The card to play, as a long card; -1 when the player to move holds none. */
  readonly m_best: number;
  /** The tricks, that on the table included, which the position's player still takes. */
  readonly m_playerTricks: number;
  /** The tricks that fall to the others. */
  readonly m_e: number;
}

const unreadable = (message: string) => new AppError(422, message);

/** Reads a reply; throws an `AppError` 422 when it is none. */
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
