/** How a run of a deal ended: with the deal, or because it was stopped. */
export type RoundStopReason = 'PHASE_COMPLETE' | 'TERMINATED';
