// The groups of a line that light up together while it is spoken.
import { useEffect, useMemo } from 'react';
import { createObservable } from '../../../../src/state/observable';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import {
  assignSenseGroups,
  breaksFromSegments,
  loadPhraseBreaker,
  type PhraseBreaker,
  type PhraseLang,
} from '../../../../src/text/senseGroups';
import { blockText } from '../../../../src/text/words';
import { textGapStyle, useObservable } from '../../kit';

const HAN = /\p{Script=Han}/u;
const THAI = /\p{Script=Thai}/u;

/** Whose phrases cut the line; none for languages that come with their groups. */
function phraseLangOf(
  { blocks, tokens }: Pick<CueAnalysis, 'blocks' | 'tokens'>,
  isTraditional: boolean,
): PhraseLang | undefined {
  const text = blocks.map(blockText).join('');
  if (THAI.test(text)) return 'th';
  const { gap } = textGapStyle(blocks);
  if (tokens.length > 0 || gap === 'ja') return 'ja';
  if (gap !== 'tight' || !HAN.test(text)) return undefined;
  return isTraditional ? 'zh-Hant' : 'zh-Hans';
}

/** The group of each block. */
export function phraseGroups(
  { blocks, weights }: Pick<CueAnalysis, 'blocks' | 'weights'>,
  lang: PhraseLang,
  breakPhrases: PhraseBreaker,
): readonly number[] | undefined {
  const breaks = breaksFromSegments(blocks, breakPhrases(blocks.map(blockText).join('')));
  return assignSenseGroups(blocks, { lang: lang.startsWith('zh') ? 'zh' : lang, weights, breaks });
}

/** Those that were loaded. The first line of a language waits for its own; the others have it. */
const breakers = createObservable<Partial<Record<PhraseLang, PhraseBreaker>>>({});

async function load(lang: PhraseLang) {
  try {
    const breaker = await loadPhraseBreaker(lang);
    breakers.set({ ...breakers.get(), [lang]: breaker });
  } catch (error) {
    console.warn('[Tessaline] 意群没有分出来，先一个词一个词地亮：', error);
  }
}

/** Nothing where the line has no groups, or none yet. */
export function usePhraseGroups(
  analysis: CueAnalysis,
  isTraditional: boolean,
): readonly number[] | undefined {
  const lang = useMemo(
    () => (analysis.groups ? undefined : phraseLangOf(analysis, isTraditional)),
    [analysis, isTraditional],
  );
  const breaker = useObservable(breakers, (loaded) => lang && loaded[lang]);
  useEffect(() => {
    if (lang && !breaker) void load(lang);
  }, [lang, breaker]);
  return useMemo(
    () => analysis.groups ?? (lang && breaker && phraseGroups(analysis, lang, breaker)),
    [analysis, lang, breaker],
  );
}
