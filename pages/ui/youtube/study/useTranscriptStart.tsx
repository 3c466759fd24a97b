/*
 * Starts a transcription at once when modelBytes gives 0, and otherwise shows a confirmation that
 * starts it when accepted. The caller must render `question`, or start would seem to do nothing.
 */
import { type ReactNode, useState } from 'react';
import { ModelDownloadConfirm, type Transcriber } from '../../transcription';
import type { ViewControl } from '../view/viewControl';

/** Has the video transcribed. Where the model must be downloaded for that, it asks first. */
export function useTranscriptStart(
  { transcript }: Pick<ViewControl, 'transcript'>,
  { modelBytes }: Pick<Transcriber, 'modelBytes'>,
): { readonly start: () => void; readonly question: ReactNode } {
  const [isAsking, setIsAsking] = useState(false);
  async function start() {
    // A failed reading counts as 0, so it doesn't keep the transcription from starting.
    if ((await modelBytes().catch(() => 0)) > 0) setIsAsking(true);
    else transcript.start();
  }
  return {
    start: () => void start(),
    question: isAsking && (
      <ModelDownloadConfirm
        onCancel={() => setIsAsking(false)}
        onConfirm={() => {
          setIsAsking(false);
          transcript.start();
        }}
      />
    ),
  };
}
