import { useEffect, useState } from 'react';
import { formatClock } from '../../../../src/core/minutesAndSeconds';

/** The time since `start` (milliseconds since the epoch), drawn anew every second. */
export function ElapsedSince({ start }: { readonly start: number }) {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, []);
  return <>{`已用 ${formatClock(Math.max(now, start) - start)}`}</>;
}
