import { useEffect, useEffectEvent } from 'react';

// What the menu and the shortcuts of the system ask of the study page.
/** Takes the learning panel into a window of its own, or back. */
export const PANEL_OUT_EVENT = 'tessaline:panel-out';
/** Shows the line over other applications, or no longer. */
export const GLOBAL_TOGGLE_EVENT = 'tessaline:global-toggle';
/** Opens the appearance popover. */
export const APPEARANCE_EVENT = 'tessaline:appearance';

export function usePageEvent(name: string, listener: () => void): void {
  const hear = useEffectEvent(listener);
  useEffect(() => {
    const heard = () => hear();
    window.addEventListener(name, heard);
    return () => window.removeEventListener(name, heard);
  }, [name]);
}
