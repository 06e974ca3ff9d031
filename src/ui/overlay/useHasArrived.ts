import { useEffect, useState } from 'react';
import { SURFACE_TIME } from '../../platform/Surface';

/** Whether the window in which a view has come stands still by now. */
export function useHasArrived(): boolean {
  const [hasArrived, setArrived] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setArrived(true), SURFACE_TIME);
    return () => clearTimeout(timer);
  }, []);
  return hasArrived;
}
