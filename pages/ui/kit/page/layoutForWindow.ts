import { PANEL_WIDTH, SMALL_PANEL_WIDTH } from './panelWidths';

export interface WindowLayout {
  readonly sidebar: 'fixed' | 'hidden';
  readonly panel:
    | { readonly mode: 'drawer' }
    | {
        readonly mode: 'docked';
        /** Pixels. */
        readonly width: number;
      };
  /** Bars and gaps are smaller. */
  readonly compact: boolean;
}

/** Sizes in pixels. */
export const [NARROW_WINDOW, WIDE_WINDOW] = [1000, 1280];
const LOW_WINDOW = 820;
/** Where the page would have less width, the settings lie over its end. */
export const LEAST_BESIDE_SETTINGS = 480;

export function layoutForWindow(width: number, height: number): WindowLayout {
  const compact = height < LOW_WINDOW;
  if (width < NARROW_WINDOW) return { sidebar: 'hidden', panel: { mode: 'drawer' }, compact };
  const panelWidth = width < WIDE_WINDOW ? SMALL_PANEL_WIDTH : PANEL_WIDTH;
  return { sidebar: 'fixed', panel: { mode: 'docked', width: panelWidth }, compact };
}
