import { useEffect, useState } from 'react';

/** Whether the component was mounted at least this many ms ago. */
export function useHasPassed(time: number): boolean {
  const [hasPassed, setPassed] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setPassed(true), time);
    return () => clearTimeout(timer);
  }, [time]);
  return hasPassed;
}
