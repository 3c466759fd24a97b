// What the drill calls the material and the place where it was opened.

import { numberOfLine } from '../../kit';
import { EXPRESSIONS_A_MINUTE } from './linesPlaysAndPauses';

export type QuickKind = 'article' | 'video' | 'audio';

/** The number of a line as the learner knows it. `index` counts from 0. */
export const lineNumber = (kind: QuickKind, index: number): string =>
  numberOfLine(index, kind === 'article' ? 2 : 3);

interface QuickTexts {
  /** The way back to where the learner was. */
  readonly close: (place: string) => string;
  readonly goOn: (place: string) => string;
  /** What was played already, and all of it. */
  readonly seen: (place: string) => string;
  readonly whole: string;
  readonly seenChoice: (place: string) => string;
  readonly said: (times: number) => string;
}

export const QUICK_TEXTS: Readonly<Record<QuickKind, QuickTexts>> = {
  article: {
    close: (place) => `收起速刷，回到 ${place} 接着读`,
    goOn: (place) => `回到 ${place} 接着读`,
    seen: (place) => `读到 ${place}`,
    whole: '全篇',
    seenChoice: (place) => `读过（到 ${place}）`,
    said: (times) => `这篇说了 ${times} 次`,
  },
  video: {
    close: (place) => `收起速刷，回到 ${place} 接着看`,
    goOn: (place) => `回到 ${place} 接着看`,
    seen: (place) => `看到 ${place}`,
    whole: '全集',
    seenChoice: (place) => `看过（到 ${place}）`,
    said: (times) => `这个视频说了 ${times} 次`,
  },
  audio: {
    close: (place) => `收起速刷，回到 ${place} 接着听`,
    goOn: (place) => `回到 ${place} 接着听`,
    seen: (place) => `已播放到 ${place}`,
    whole: '全集',
    seenChoice: (place) => `已播放（到 ${place}）`,
    said: (times) => `这集说了 ${times} 次`,
  },
};

const minutesFor = (count: number) => Math.max(1, Math.round(count / EXPRESSIONS_A_MINUTE));

export const estimateText = (count: number): string => `约 ${minutesFor(count)} 分钟`;

/** For the button that begins with so many. */
export const beginText = (count: number): string =>
  `速刷 ${count} 个 · 约 ${minutesFor(count)} 分钟`;

export function elapsedText(ms: number): string {
  const seconds = Math.round(ms / 1000);
  if (seconds < 60) return `${seconds} 秒`;
  return `${Math.floor(seconds / 60)} 分 ${seconds % 60} 秒`;
}
