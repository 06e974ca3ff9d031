import { SURFACE_TIME } from '../../platform/Surface';
import { useHasPassed } from '../components/useHasPassed';

/** Whether the window in which a view has come stands still by now. */
export const useHasArrived = (): boolean => useHasPassed(SURFACE_TIME);
