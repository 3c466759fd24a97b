import { useEffect, useEffectEvent } from 'react';

/** A new connection needs a moment. */
export const ONLINE_MS = 5000;

/** Does something once the connection is back, as long as that is waited for. */
export function useWhenOnline(isWaiting: boolean, act: () => void): void {
  const go = useEffectEvent(act);
  useEffect(() => {
    if (!isWaiting) return undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const hear = () => {
      clearTimeout(timer);
      timer = setTimeout(() => go(), ONLINE_MS);
    };
    window.addEventListener('online', hear);
    return () => {
      clearTimeout(timer);
      window.removeEventListener('online', hear);
    };
  }, [isWaiting]);
}
