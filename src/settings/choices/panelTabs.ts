/** The tabs of the learning panel, each with its switch in the settings. */
export const TAB_SETTING_KEYS = {
  explain: 'tabExplain',
  book: 'tabBook',
  saved: 'tabSaved',
} as const;

export type PanelTab = keyof typeof TAB_SETTING_KEYS;

/** In the order in which they stand at first. */
export const PANEL_TABS = Object.keys(TAB_SETTING_KEYS) as readonly PanelTab[];
export const TAB_KEYS = Object.values(TAB_SETTING_KEYS);
