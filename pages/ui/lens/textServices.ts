import { friendlyError, isStaleContextError } from '../../../src/background/friendlyError';
import { textRequests } from '../../../src/text/requests';
import { translationRequests } from '../../../src/translation';
import type { SpeechSource } from '../session';
import type { CvLine } from './convertedLine';
import { hasJapanese } from './hasJapanese';

/** Words and readings of each line. */
export const convertText = (text: string): Promise<readonly CvLine[]> =>
  textRequests.convert({ text, ruby: [] });

export interface TextToShow {
  readonly text: string;
  /** There was more. */
  readonly truncated: boolean;
  /** None for a text that is not Japanese. */
  readonly lines: Promise<readonly CvLine[]> | undefined;
}

/** Begins to find the words of a text, which goes on while the window opens. */
export function prepareText({ text, truncated }: Omit<TextToShow, 'lines'>): TextToShow {
  if (!hasJapanese(text)) return { text, truncated, lines: undefined };
  const lines = convertText(text);
  // A failure is told where the text is shown, if it still is.
  lines.catch(() => undefined);
  return { text, truncated, lines };
}

/** What to tell the learner about a conversion that failed. */
export function conversionFailure(error: unknown): string {
  console.error('[Tessaline] 澄汐体转换失败：', error);
  return isStaleContextError(error) ? friendlyError(error) : '转换没成功，请重试';
}

/** None where no translator answers. */
export async function translateText(text: string, lang: string): Promise<string | undefined> {
  const req = { task: 'translate', text, sourceLang: 'ja', lang, episode: 'lens' } as const;
  try {
    return await translationRequests.translate({ req: { ...req, googleWhenOff: true } });
  } catch (error) {
    console.warn('[Tessaline] 机翻失败：', error);
    return undefined;
  }
}

/** What reads lines aloud, each word of them with its place in the text. */
export function speechOf(lines: readonly CvLine[]): SpeechSource {
  const words: { start: number; end: number }[] = [];
  let lineStart = 0;
  for (const { text, blocks } of lines) {
    for (const { start, end } of blocks) {
      words.push({ start: lineStart + start, end: lineStart + end });
    }
    lineStart += text.length + 1; // the line break
  }
  return { browser: { text: lines.map(({ text }) => text).join('\n'), words } };
}
