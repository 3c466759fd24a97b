// The keys inside the application. The menu, the buttons' tips, the list of all keys and whatever
// hears a key read it here.

import { formatShortcut } from './howKeysAreWritten';
import { latinKeyOf } from './latinKeyOf';

/** Single keys while something is studied, each with what it does. */
export const STUDY_KEYS = {
  replay: 'S',
  prev: 'A',
  next: 'D',
  repeat: 'Q',
  autoPause: 'E',
  saveLine: 'B',
  explain: 'I',
  maskSecondary: 'R',
  cinema: 'U',
  shadow: 'V',
} as const;

/** Single keys wherever something plays. */
export const PLAYER_KEYS = {
  play: 'Space',
  mute: 'M',
  fullscreen: 'F',
} as const;

/** Plays and pauses as well. */
export const SECOND_PLAY_KEY = 'K';

/** They go a few seconds back and ahead. */
export const JUMP_KEYS = { back: 'ArrowLeft', ahead: 'ArrowRight' } as const;

/** Keys from sentence to sentence while a text from elsewhere is typed, and what names them. */
export const TYPED_TEXT_KEYS = { previous: 'ArrowLeft', next: 'ArrowRight' } as const;
export const TYPED_TEXT_KEY_TEXTS = { previous: '上一句（←）', next: '下一句（→）' } as const;

/** Tells how the next letter can be typed, where a line isn't typed in kana. */
export const TYPING_HINT_KEY = 'Tab';

/** Keys in a flow. */
export const FLOW_KEYS = { lineAgain: '[', skipStep: ']' } as const;
/** Names them. */
export const flowKeysText = (flow: string): string => `${flow}。[ 重来这一句，] 跳过这一步`;
export type FlowKey = (typeof FLOW_KEYS)[keyof typeof FLOW_KEYS];

/** Keys while a line is taken down by ear. The texts below name them. */
export const DICTATION_KEYS = {
  replay: 'Shift+Space',
  loop: 'Shift+Enter',
  peek: 'Tab',
  answer: 'Enter',
} as const;

export const DICTATION_KEY_TEXTS = {
  atFirst: '听写：Shift+空格重听 · Shift+回车循环听 · Tab 偷看 · 回车看答案',
  beforeTyping: 'Shift+空格重听 · Shift+回车一直听 · 开始打字算作答',
  whenStuck: '卡住了？Tab 偷看下一个字 · Shift+空格重听 · 回车看整句',
  peek: { sign: 'Tab', tip: '偷看一眼 Tab' },
  answer: { sign: '↵', tip: '看答案 ↵' },
} as const;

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

export const APP_KEYS = { ...STUDY_KEYS, ...PLAYER_KEYS, ...MENU_KEYS };

export type StudyAction = keyof typeof STUDY_KEYS;

/** The keys of a command as this system's users know them: "Ctrl+L", "⌘L". */
export const keysOf = (command: keyof typeof APP_KEYS): string => formatShortcut(APP_KEYS[command]);

/** A single key, as `latinKeyOf` names it when it is pressed. */
export const pressOf = (key: string): string => (key === 'Space' ? ' ' : key.toLowerCase());

const STUDY_ACTIONS = new Map(
  Object.entries(STUDY_KEYS).map(([action, key]) => [pressOf(key), action as StudyAction]),
);

/** What a pressed key does while something is studied. */
export const studyActionOf = (pressed: Parameters<typeof latinKeyOf>[0]): StudyAction | undefined =>
  STUDY_ACTIONS.get(latinKeyOf(pressed));
