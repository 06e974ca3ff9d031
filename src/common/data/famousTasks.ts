/** Two deals that are known by name, by their numbers. No other deal has one of these. */
const FAMOUS = { 12: 'TASK12', 137: 'TASK137' } as const;

export const famousName = (taskId: number): 'TASK12' | 'TASK137' | undefined =>
  FAMOUS[taskId as keyof typeof FAMOUS];
