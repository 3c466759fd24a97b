/*
 * Gives a component the two actions on a file's transcript, and the dialogs that go with them.
 * Starting passes through the question about the model's download; stopping only opens a question,
 * and the job is stopped once that is confirmed. The caller has to render dialogs, or neither
 * question can be seen or answered.
 */
import { type ReactNode, useState } from 'react';
import { langPackOf } from '../../../src/settings/languagesToStudy';
import type { TranscribeJobStatus } from '../../../src/transcription/jobStatus';
import { localTranscribePercent } from '../../../src/transcription/transcriptionTexts';
import { Button, Sheet, useStudyLang } from '../kit';
import { useAskBeforeModelDownload } from './askBeforeModelDownload';
import type { Transcriber } from './transcriber';

interface TranscribeControls {
  /** Asks first where the speech model has to be loaded. */
  start(path: string): void;
  /** Asks first. */
  stop(path: string, status: TranscribeJobStatus | undefined): void;
  /** Draw them anywhere. */
  readonly dialogs: ReactNode;
}

interface Question {
  readonly path: string;
  /**
   * Taken when the question opens, so the number in the dialog stands still while the job goes on.
   */
  readonly percent: number;
}

/**
 * Failures of both actions end here, in the console; the learner is shown nothing by this hook.
 */
const told = (error: unknown) => console.error('[Tessaline] 转写没开始或没停下：', error);

/** Begins and ends the transcripts of files, with the questions that belong to it. */
export function useStopTranscribe({
  files,
  modelBytes,
}: Pick<Transcriber, 'files' | 'modelBytes'>): TranscribeControls {
  const [question, setQuestion] = useState<Question | null>(null);
  const studyLang = useStudyLang();
  const model = useAskBeforeModelDownload({ modelBytes });
  const close = () => setQuestion(null);
  return {
    // Two catches are needed: begin doesn't wait for the callback's promise, so the outer one only
    // sees a failed look at the model's size, and the inner one a failed start.
    start: (path) => void model.begin(() => void files.start(path).catch(told)).catch(told),
    stop: (path, status) => setQuestion({ path, percent: localTranscribePercent(status) }),
    dialogs: (
      <>
        {model.question}
        {question && (
          <StopTranscribeConfirm
            onCancel={close}
            onStop={() => {
              // Closes before the stop is requested, so the dialog doesn't wait for the answer.
              close();
              files.stop(question.path).catch(told);
            }}
          >
            <p>{`这集就没有${langPackOf(studyLang).label}字幕。`}</p>
            <p>{`已转好的 ${question.percent}% 留着，之后能接着转。`}</p>
          </StopTranscribeConfirm>
        )}
      </>
    ),
  };
}

interface StopTranscribeConfirmProps {
  /** What is lost, and what is kept. */
  readonly children: ReactNode;
  readonly onCancel: () => void;
  readonly onStop: () => void;
}

/**
 * Going on is the primary button and carries the autofocus mark, and closing the sheet counts as
 * going on too.
 */
export function StopTranscribeConfirm({ children, onCancel, onStop }: StopTranscribeConfirmProps) {
  return (
    <Sheet
      role="alertdialog"
      title="停止转写？"
      onClose={onCancel}
      actions={
        <>
          <Button onClick={onStop}>停止</Button>
          <Button kind="primary" data-autofocus="" onClick={onCancel}>
            继续转写
          </Button>
        </>
      }
    >
      {children}
    </Sheet>
  );
}
