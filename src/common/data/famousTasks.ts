/** Two quests with a title of their own, by the id of their deal. The server never gives out these ids. */
const FAMOUS = { 12: 'TASK12', 137: 'TASK137' } as const;

export const famousName = (taskId: number): 'TASK12' | 'TASK137' | undefined =>
  FAMOUS[taskId as keyof typeof FAMOUS];
