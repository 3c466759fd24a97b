/*
 * Listens on the window for as long as the component is mounted and turns a bare Space into one
 * `toggle`.
 */
import { useEffect, useEffectEvent } from 'react';
import { isModalOpen } from '../keys/escapeStack';
import { isEditableTarget } from '../keys/isEditableTarget';
import { isInButton } from '../keys/isInButton';

/** While the screen is shown, a bare Space calls `toggle`, except in fields and on buttons. */
export function useSpaceToggle(toggle: () => void): void {
  const press = useEffectEvent((event: KeyboardEvent) => {
    if (event.code !== 'Space' || event.metaKey || event.ctrlKey || event.altKey) return;
    // At the window, `event.target` names only the shadow host; the path begins at the real
    // element.
    const target = event.composedPath()[0] ?? event.target ?? undefined;
    if (isEditableTarget(target ?? null) || isInButton(target ?? null) || isModalOpen()) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    // Repeats of a held key are swallowed above but do not toggle again.
    if (!event.repeat) toggle();
  });
  useEffect(() => {
    window.addEventListener('keydown', press, true);
    return () => window.removeEventListener('keydown', press, true);
  }, []);
}
