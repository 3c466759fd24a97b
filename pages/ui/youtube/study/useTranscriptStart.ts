/*
 * Joins the view's transcription to the question that comes before a model download. The caller
 * must render `question` for it to be seen.
 */
import type { ReactNode } from 'react';
import { type Transcriber, useAskBeforeModelDownload } from '../../transcription';
import type { ViewControl } from '../view/viewControl';

/** Has the video transcribed. */
export function useTranscriptStart(
  { transcript }: Pick<ViewControl, 'transcript'>,
  { modelBytes }: Pick<Transcriber, 'modelBytes'>,
): { readonly start: () => void; readonly question: ReactNode } {
  const { begin, question } = useAskBeforeModelDownload({
    // A size that can't be read counts as 0.
    modelBytes: () => modelBytes().catch(() => 0),
  });
  return { start: () => void begin(transcript.start), question };
}
