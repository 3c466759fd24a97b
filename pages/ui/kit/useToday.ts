import { useSyncExternalStore } from 'react';

const LOOK_MS = 60_000;

/** A timer set for midnight would sleep with the machine. */
function subscribe(listener: () => void) {
  const timer = setInterval(listener, LOOK_MS);
  return () => clearInterval(timer);
}

const midnight = () => new Date().setHours(0, 0, 0, 0);

/** When today began, in milliseconds. Renders again on the next day. */
export const useToday = (): number => useSyncExternalStore(subscribe, midnight);
