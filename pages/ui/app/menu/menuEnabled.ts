/** What decides which commands make sense. */
export interface MenuFacts {
  readonly isStudying: boolean;
  /** There are lines to study. */
  readonly isReady: boolean;
  /** A line can be saved, or asks for a sign-in. */
  readonly hasLine: boolean;
  readonly isDictating: boolean;
  readonly isCinema: boolean;
  readonly isSecondaryOff: boolean;
  readonly canBack: boolean;
  /** A video on its site, or an article. */
  readonly isOnline: boolean;
  readonly hasTray: boolean;
  readonly hasAccounts: boolean;
}

const ALWAYS = [
  ...['open-files', 'open-folder', 'add-feed', 'search', 'find', 'view-list', 'view-grid'],
  ...['refresh-feeds', 'mark-all-read', 'keys-help', 'import-opml', 'export-opml', 'appearance'],
  ...['color:system', 'color:dark', 'settings', 'reps:loop'],
];
const PLAYABLE = [
  ...['replay', 'prev', 'next', 'repeat', 'autoPause', 'cinema'],
  ...['flow', 'practice', 'dictation', 'shadow'],
];

/** Which commands of the menu can act now. Those that it doesn't name always can. */
export function menuEnabled(facts: MenuFacts): Readonly<Record<string, boolean>> {
  const isPlayable = facts.isStudying && facts.isReady;
  const isExplainable = isPlayable && !facts.isDictating;
  const all = (ids: readonly string[], isOn: boolean) =>
    Object.fromEntries(ids.map((id) => [id, isOn]));
  return {
    ...all(ALWAYS, true),
    ...all(['panel-out', 'play'], facts.isStudying),
    global: facts.isStudying && !facts.isOnline,
    tray: facts.hasTray,
    account: facts.hasAccounts,
    'toggle-sidebar': !facts.isCinema,
    back: facts.canBack,
    ...all(PLAYABLE, isPlayable),
    saveLine: isPlayable && facts.hasLine,
    maskSecondary: isPlayable && !facts.isSecondaryOff,
    ...all(['explain', 'book', 'saved'], isExplainable),
  };
}
