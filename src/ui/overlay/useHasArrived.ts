import { SURFACE_TIME } from '../../platform/Surface';
import { useHasPassed } from '../components/useHasPassed';

/** Whether the window or screen around a view has finished its opening animation. */
export const useHasArrived = (): boolean => useHasPassed(SURFACE_TIME);
