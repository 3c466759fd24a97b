/** The menu hears these. */
export const MENU_KEYS = {
  flow: 'CmdOrCtrl+L',
  practice: 'CmdOrCtrl+J',
  dictation: 'CmdOrCtrl+Shift+J',

  'add-feed': 'CmdOrCtrl+N',
  'open-files': 'CmdOrCtrl+O',
  'open-folder': 'CmdOrCtrl+Shift+O',
  search: 'CmdOrCtrl+K',
  find: 'CmdOrCtrl+F',
  'mark-all-read': 'CmdOrCtrl+Shift+A',
  'refresh-feeds': 'CmdOrCtrl+R',

  'view-list': 'CmdOrCtrl+1',
  'view-grid': 'CmdOrCtrl+2',
  'toggle-sidebar': 'CmdOrCtrl+\\',
  back: 'CmdOrCtrl+[',
  settings: 'CmdOrCtrl+,',
  'keys-help': 'CmdOrCtrl+/',
} as const;
