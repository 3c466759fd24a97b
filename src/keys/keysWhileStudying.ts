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
