/*
 * Reads the transcript of an episode and has its lines analysed, so that views get text, language
 * and readings together. The lines come first; the analyses are asked for from them and follow
 * later under the index of each line.
 */
import { useMemo } from 'react';
import type { TranscriptLine } from '../../../../src/reader/records';
import { normalizeLangCode } from '../../../../src/settings/languagesToStudy';
import type { LineAnnotations } from '../../../../src/text/annotation';
import { useLoaded, useMaterialLang } from '../../kit';
import { useSavedAnalyses } from '../../stores/saved';
import { useReaderTools } from '../readerTools';

export interface Transcript {
  readonly lines: readonly TranscriptLine[];
  readonly lang: string;
  /** By the index of the line; they come little by little. */
  readonly analyses: LineAnnotations;
}

/**
 * One shared array, so the memo below doesn't run again on each render while nothing is loaded.
 */
const NONE: readonly TranscriptLine[] = [];

/** How many casual expressions are in the lines. */
export const countPoints = ({ byId }: LineAnnotations): number =>
  [...byId.values()].reduce((sum, { hits }) => sum + hits.length, 0);

/** An episode's lines; none until they were read. */
export function useTranscriptLines(
  itemKey: string,
  isEnabled: boolean,
  language: string | null,
): Transcript {
  const { reader } = useReaderTools();
  const around = useMaterialLang();
  // The episode's own language wins; the one set around the component serves when it is missing or
  // not recognised.
  const lang = normalizeLangCode(language) ?? around;
  const loaded = useLoaded(
    async () => (isEnabled ? reader.transcriptLines(itemKey) : undefined),
    [reader, itemKey, isEnabled],
    { problem: '[Tessaline] 读文稿失败：' },
  );
  const lines = loaded ?? NONE;
  // Rebuilt only for other lines or another language. The index as text becomes the id by which
  // views look up an analysis.
  const loose = useMemo(
    () => lines.map(({ text }, index) => ({ id: String(index), text, lang })),
    [lines, lang],
  );
  return { lines, lang, analyses: useSavedAnalyses(loose) };
}
