import { type ReactNode, useEffect } from 'react';
import { isTranscribing, type TranscribeJobStatus } from '../../../src/transcription/jobStatus';
import { useObservable } from '../kit';
import type { Transcriber } from './transcriber';
import { localTranscribeLabel, localTranscribePercent } from './transcribeTexts';
import { useStopTranscribe } from './useStopTranscribe';

interface RemakeTranscriptProps {
  readonly transcriber: Transcriber;
  /** The film's file. */
  readonly path: string;
  readonly className?: string | undefined;
  readonly icon: ReactNode;
}

const isOffered = (status: TranscribeJobStatus) =>
  isTranscribing(status) || (status.state === 'done' && status.canBeRemade);

/** The entry of a menu that has a film's transcript written again, in the language wanted now. */
export function RemakeTranscript({ transcriber, path, className, icon }: RemakeTranscriptProps) {
  const { files } = transcriber;
  useEffect(() => void files.check(path), [files, path]);
  const status = useObservable(files, (statuses) => statuses.get(path));
  const { start, stop, dialogs } = useStopTranscribe(transcriber);
  if (!status || !isOffered(status)) return null;
  const isRunning = isTranscribing(status);
  return (
    <>
      <button
        type="button"
        className={className}
        onClick={() => (isRunning ? stop(path, status) : start(path))}
      >
        {icon}
        {isRunning
          ? `Whisper 转写中 ${localTranscribePercent(status)}% · 点这里停止`
          : localTranscribeLabel(status)}
      </button>
      {dialogs}
    </>
  );
}
