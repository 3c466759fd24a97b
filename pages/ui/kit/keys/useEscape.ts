import { useEffect, useLayoutEffect, useRef } from 'react';
import { armEscape } from './escapeStack';

/** While `active`, Escape runs `handler`, unless something newer is open. */
export function useEscape(active: boolean, handler: () => void): void {
  const holder = useRef(handler);
  useLayoutEffect(() => {
    holder.current = handler;
  });
  useEffect(() => (active ? armEscape(holder) : undefined), [active]);
}
