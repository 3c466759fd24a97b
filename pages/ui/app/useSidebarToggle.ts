import { useEffect, useRef } from 'react';
import { useObservable } from '../kit';
import type { SidebarSwitch } from './sidebarRememberedByLayout';

/** For the buttons: the one that was pressed goes with the sidebar, and the next gets its focus. */
export function useSidebarToggle(sidebar: SidebarSwitch): () => void {
  const isOn = useObservable(sidebar, (state) => state.isOn);
  const isPressed = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever the sidebar comes or goes
  useEffect(() => {
    if (isPressed.current) document.querySelector<HTMLElement>('[data-sidebar-toggle]')?.focus();
    isPressed.current = false;
  }, [isOn]);
  return () => {
    isPressed.current = true;
    sidebar.toggle();
  };
}
