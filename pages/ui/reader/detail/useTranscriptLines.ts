import { useEffect, useState } from 'react';
import type { TranscriptLine } from '../../../../src/reader/records';
import { normalizeLangCode } from '../../../../src/settings/langPacks';
import { currentStudyLang } from '../../../../src/settings/studyLang';
import { annotateSavedLines, type LineAnnotations } from '../../../../src/text/annotation';
import { useReaderTools } from '../readerTools';

export interface Transcript {
  readonly lines: readonly TranscriptLine[];
  readonly lang: string;
  /** By the index of the line. */
  readonly analyses: LineAnnotations;
  /** How many casual expressions are in it. */
  readonly points: number;
}

const MOST_KEPT = 30;

/** The latest ones, so that an item which is shown again has its lines at once. */
const transcripts = new Map<string, Transcript>();

function keep(itemKey: string, transcript: Transcript) {
  transcripts.set(itemKey, transcript);
  const [oldest] = transcripts.keys();
  if (transcripts.size > MOST_KEPT && oldest !== undefined) transcripts.delete(oldest);
}

export const countPoints = ({ byId }: LineAnnotations): number =>
  [...byId.values()].reduce((sum, { hits }) => sum + hits.length, 0);

async function analyse(lines: readonly TranscriptLine[], lang: string): Promise<Transcript> {
  const analyses = await annotateSavedLines(
    lines.map(({ text }, index) => ({ id: String(index), text, lang })),
  );
  return { lines, lang, analyses, points: countPoints(analyses) };
}

/** An episode's lines and what is casual in them; null until that is known. */
export function useTranscriptLines(
  itemKey: string,
  isEnabled: boolean,
  language: string | null,
): Transcript | null {
  const { reader } = useReaderTools();
  const [shown, setShown] = useState<{ itemKey: string; transcript: Transcript } | null>(null);
  useEffect(() => {
    if (!isEnabled || transcripts.has(itemKey)) return undefined;
    let isCurrent = true;
    async function load() {
      const lines = await reader.transcriptLines(itemKey);
      if (lines.length === 0) return;
      const transcript = await analyse(lines, normalizeLangCode(language) ?? currentStudyLang());
      keep(itemKey, transcript);
      if (isCurrent) setShown({ itemKey, transcript });
    }
    load().catch((error) => console.warn('[Tessaline] 读文稿失败：', error));
    return () => {
      isCurrent = false;
    };
  }, [reader, itemKey, isEnabled, language]);
  if (!isEnabled) return null;
  return transcripts.get(itemKey) ?? (shown?.itemKey === itemKey ? shown.transcript : null);
}
