import type { Suit } from '../../core/model/Suit';
import type { Settings } from './Settings';

/** The suits of a hand from left to right, as the settings name them: "ORDER_0213". */
export type SuitOrder = Settings['suitOrder'];

export const SuitOrder = {
  toArray: (order: SuitOrder): readonly Suit[] => Array.from(order.slice('ORDER_'.length), Number) as Suit[],
};
