/** The tabs of the learning panel, in no order, each with its switch in the settings. */
export const TAB_SETTING_KEYS = {
  explain: 'tabExplain',
  book: 'tabBook',
  saved: 'tabSaved',
} as const;

export type PanelTab = keyof typeof TAB_SETTING_KEYS;

export const TAB_KEYS = Object.values(TAB_SETTING_KEYS);
