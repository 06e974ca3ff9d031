import { useEffect, useState } from 'react';

/** Whether the view has been there for this many ms. */
export function useHasPassed(time: number): boolean {
  const [hasPassed, setPassed] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setPassed(true), time);
    return () => clearTimeout(timer);
  }, [time]);
  return hasPassed;
}
