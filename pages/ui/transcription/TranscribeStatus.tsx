/*
 * Stands where a film's subtitles would be and shows one of two panels. While the job is queued or
 * running, that is its progress with a button to stop it; otherwise it is a title, the progress
 * kept from an unfinished job, and the ways to get subtitles. Nothing is started or stopped here:
 * clicks go to onStart and onStop, and a new status passed in redraws the panel.
 */
import type { ReactNode } from 'react';
import { langPackOf } from '../../../src/settings/languagesToStudy';
import { isTranscribing, type TranscribeJobStatus } from '../../../src/transcription/jobStatus';
import { timeLeftText } from '../../../src/transcription/timeLeft';
import { TRANSCRIPTION_FAILED } from '../../../src/transcription/transcriptionErrors';
import {
  isModelDownloading,
  localTranscribeLabel,
  localTranscribePercent,
  modelProgressText,
} from '../../../src/transcription/transcriptionTexts';
import { Button, ElapsedSince, ProgressLine, useStudyLang } from '../kit';
import { InsteadOfSubtitles } from './InsteadOfSubtitles';
import styles from './InsteadOfSubtitles.module.css';
import { PrepHolderNotice } from './PrepHolderNotice';
import { TranscribeButton } from './TranscribeButton';
import type { Transcriber } from './transcriber';

interface TranscribeStatusProps {
  readonly transcriber: Transcriber;
  /** Absent until it is known. */
  readonly status: TranscribeJobStatus | undefined;
  /** The file's path. */
  readonly ownKey: string;
  /** Pixels. */
  readonly height: number;
  readonly onStart: () => void;
  readonly onStop: () => void;
  /** Beside the button that starts: another way to subtitles. */
  readonly children?: ReactNode;
}

/**
 * The two states in which a job is under way; Progress and runningTitle read fields such as
 * startedAt that belong to them.
 */
type Running = Extract<TranscribeJobStatus, { state: 'queued' | 'running' }>;

/**
 * A job can be running before it has a startedAt, and is called preparing until then.
 */
function runningTitle({ state, startedAt }: Running): string {
  if (state === 'queued') return '排队中';
  return startedAt === undefined ? '准备中' : '这集还在转写';
}

/** How a film's transcript is doing, in place of the subtitles that it will be. */
export function TranscribeStatus(props: TranscribeStatusProps) {
  const { transcriber, status, ownKey, height, onStart, onStop, children } = props;
  const studyLang = useStudyLang();
  const percent = localTranscribePercent(status);

  if (status && isTranscribing(status)) {
    // The percent given after the spread replaces the job's own, so the bar and the words in
    // Progress share one number.
    const running = status as Running;
    return (
      <InsteadOfSubtitles icon="cues" title={runningTitle(running)} height={height}>
        <Progress {...running} percent={percent} />
        {running.state === 'queued' && (
          <PrepHolderNotice transcriber={transcriber} ownKey={ownKey} />
        )}
        <Button icon="stop" className={styles.button} onClick={onStop}>
          停止转写
        </Button>
      </InsteadOfSubtitles>
    );
  }

  // Null leaves out the start button, while the children beside it are still drawn.
  const label = localTranscribeLabel(status);
  const isUnfinished = status?.state === 'failed' || status?.state === 'stopped';
  // A failed job shows its reason, or the general message where the reason is empty. As failure is
  // handled first, isUnfinished in the second test can only mean stopped. Everything else, an
  // unknown status included, reads as having no subtitles.
  const title =
    status?.state === 'failed'
      ? status.reason || TRANSCRIPTION_FAILED
      : isUnfinished
        ? `转写停在 ${percent}%`
        : `这集没有${langPackOf(studyLang).label}字幕`;
  return (
    <InsteadOfSubtitles
      icon={isUnfinished ? 'autoPause' : 'subtitles'}
      title={title}
      height={height}
    >
      {isUnfinished && (
        <span className={`${styles.progress} ${styles.standing}`}>
          <ProgressLine label="转写进度" share={percent / 100} />
        </span>
      )}
      <div className={styles.buttons}>
        {label !== null && <TranscribeButton label={label} onStart={onStart} />}
        {children}
      </div>
    </InsteadOfSubtitles>
  );
}

function Progress({ state, step, percent, etaSec, startedAt }: Running) {
  // Comes before the test for queued, so a job that still waits can show how the model's download
  // goes.
  if (step === 'model' && isModelDownloading(percent)) {
    return <p className={styles.words}>{modelProgressText(percent)}</p>;
  }
  // Without a start there is no elapsed time to count from, and the panel's title already says
  // what is happening.
  if (state === 'queued' || startedAt === undefined) return null;
  // An unknown estimate adds no entry, so the separator goes too: at 42 percent the text is "42%"
  // alone, followed by the elapsed time.
  const left = etaSec === null ? [] : [timeLeftText(etaSec)];
  return (
    <>
      <span className={styles.progress}>
        <ProgressLine label="转写进度" share={percent / 100} />
      </span>
      <p className={styles.words}>
        <span>{[`${percent}%`, ...left].join(' · ')}</span>
        {' · '}
        <ElapsedSince start={startedAt} />
      </p>
    </>
  );
}
