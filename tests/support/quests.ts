import type { QuestActiveData } from '../../src/common/data/QuestData';
import { RoundRecord } from '../../src/common/data/RoundRecord';
import type { RoundSnapshot } from '../../src/core/model/RoundSnapshot';
import * as StateUtils from '../../src/core/utils/StateUtils';
import { cards, playOf } from './deals';

/** With these cards, the defenders can force the misère player to take three tricks. */
const HANDS = {
  player1: cards('♠7810J ♣7J ♦89 ♥8J'),
  player2: cards('♠QKA ♣910QK ♦JA ♥7'),
  talon: cards('♣8A'),
};

/** West plays a misère with all cards face up, and the user leads. `played` lists the cards played so far. */
export const misereOf = (played = ''): RoundSnapshot =>
  playOf('♠9 ♦710QK ♥910QKA', 'misere', 1, played, { ...HANDS, is_phase_open: true });

export const questOf = (attempts: readonly number[] = [], init: Partial<QuestActiveData['quest']> = {}) =>
  ({
    attempts,
    difficulty: 2.25,
    quest: { created: 0, expires: Date.now() + 3_600_000, finished: null, id: 7, task_id: 3, ...init },
    task: { disabled: false, goal: 3, id: 3, round: RoundRecord.write(StateUtils.serialize(misereOf())) },
  }) satisfies QuestActiveData;
