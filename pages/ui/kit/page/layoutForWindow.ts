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
export function layoutForWindow(width: number, height: number): WindowLayout {
  const compact = height < 820;
  if (width < 1000) return { sidebar: 'hidden', panel: { mode: 'drawer' }, compact };
  const panelWidth = width < 1280 ? 300 : 348;
  return { sidebar: 'fixed', panel: { mode: 'docked', width: panelWidth }, compact };
}
