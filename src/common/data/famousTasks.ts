/**
 * Two famous deals whose quests have a title of their own, by the id of the deal. The server skips these ids
 * when it numbers new deals.
 */
const FAMOUS = { 12: 'TASK12', 137: 'TASK137' } as const;

export const famousName = (taskId: number): 'TASK12' | 'TASK137' | undefined =>
  FAMOUS[taskId as keyof typeof FAMOUS];
