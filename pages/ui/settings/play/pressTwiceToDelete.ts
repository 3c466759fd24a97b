import { useEffect, useRef, useState } from 'react';

const CONFIRM_MS = 8000;

interface DoublePress<Key> {
  /** What the next press on it will do something to. */
  readonly armed: Key | null;
  /** Carries the action out at the second press on the same thing. */
  press(key: Key, action: () => void): void;
  reset(): void;
}

/** For what cannot be undone: the first press asks, and forgets after a while. */
export function useDoublePress<Key>(): DoublePress<Key> {
  const [armed, setArmed] = useState<Key | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function reset() {
    clearTimeout(timer.current);
    setArmed(null);
  }
  return {
    armed,
    reset,
    press(key, action) {
      const isSecond = armed === key;
      reset();
      if (isSecond) {
        action();
        return;
      }
      setArmed(key);
      timer.current = setTimeout(() => setArmed(null), CONFIRM_MS);
    },
  };
}
