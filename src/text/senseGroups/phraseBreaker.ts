// Phrases of languages written without blanks.

import { blockText, type RubyBlock } from '../words';

export type PhraseLang = 'ja' | 'th' | 'zh-Hans' | 'zh-Hant';

/** Cuts a text into phrases; joined they give the text. */
export type PhraseBreaker = (text: string) => readonly string[];

const breakers = new Map<PhraseLang, PhraseBreaker>();

/** The language models are large: they are loaded at the first call. */
export async function loadPhraseBreaker(lang: PhraseLang): Promise<PhraseBreaker> {
  const known = breakers.get(lang);
  if (known) return known;
  const { jaModel, Parser, thModel, zhHansModel, zhHantModel } = await import('budoux');
  const models = { ja: jaModel, th: thModel, 'zh-Hans': zhHansModel, 'zh-Hant': zhHantModel };
  const parser = new Parser(models[lang]);
  const breaker: PhraseBreaker = (text) => parser.parse(text);
  breakers.set(lang, breaker);
  return breaker;
}

/** The blocks that begin where a phrase begins. */
export function breaksFromSegments(
  blocks: readonly RubyBlock[],
  segments: readonly string[],
): ReadonlySet<number> {
  const segmentStarts = new Set<number>();
  let segmentStart = 0;
  for (const segment of segments) {
    segmentStarts.add(segmentStart);
    segmentStart += segment.length;
  }
  const breaks = new Set<number>();
  let blockStart = 0;
  blocks.forEach((block, index) => {
    if (index > 0 && segmentStarts.has(blockStart)) breaks.add(index);
    blockStart += blockText(block).length;
  });
  return breaks;
}
