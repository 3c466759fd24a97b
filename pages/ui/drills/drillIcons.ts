import type { IconName } from '../kit';

/** The drill bar's pictures. */
export const DRILL_ICONS = {
  practice: 'keyboard',
  dictation: 'headphones',
  peek: 'peek',
  soundOn: 'volume',
  soundOff: 'mute',
  stop: 'stop',
  play: 'play',
  playing: 'playing',
} as const satisfies Record<string, IconName>;
