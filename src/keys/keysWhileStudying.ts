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

/** Keys in a flow. */
export const FLOW_KEYS = { lineAgain: '[', skipStep: ']' } as const;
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
