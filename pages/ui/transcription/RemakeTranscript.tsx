import { type ReactNode, useEffect } from 'react';
import { isTranscribing, type TranscribeJobStatus } from '../../../src/transcription/jobStatus';
import {
  localTranscribeLabel,
  localTranscribePercent,
  transcriptStatusText,
} from '../../../src/transcription/transcriptionTexts';
import { DottedTexts, useObservable } from '../kit';
import type { Transcriber } from './transcriber';
import { useStopTranscribe } from './useStopTranscribe';

interface RemakeTranscriptProps {
  readonly transcriber: Transcriber;
  /** The film's file. */
  readonly path: string;
  readonly className: string | undefined;
  readonly icon: ReactNode;
}

/** What the entry says; nothing where there is no reason for another transcript. */
function textsOf(status: TranscribeJobStatus | undefined): readonly string[] {
  if (!status || status.state === 'none') return [];
  if (isTranscribing(status)) {
    return [`Whisper 转写中 ${localTranscribePercent(status)}% · 点这里停止`];
  }
  const label = localTranscribeLabel(status);
  if (label === null) return [];
  return status.state === 'done' ? [label] : [transcriptStatusText(status) ?? '', label];
}

/** The entry of a menu that has a film's transcript written again, in the language wanted now. */
export function RemakeTranscript({ transcriber, path, className, icon }: RemakeTranscriptProps) {
  const { files } = transcriber;
  useEffect(() => void files.check(path), [files, path]);
  const status = useObservable(files, (statuses) => statuses.get(path));
  const { start, dialogs } = useStopTranscribe(transcriber);
  const texts = textsOf(status);
  if (!status || texts.length === 0) return null;
  return (
    <>
      <button
        type="button"
        className={className}
        // The lines from before stay, and what is done is kept: nothing to ask about.
        onClick={() => (isTranscribing(status) ? void files.stop(path) : start(path))}
      >
        {icon}
        <span>
          <DottedTexts texts={texts} />
        </span>
      </button>
      {dialogs}
    </>
  );
}
