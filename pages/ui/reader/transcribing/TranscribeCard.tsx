/*
 * Shows one episode's transcription as a card whose every part hangs on a phase worked out from
 * two sources: the stored item and the live progress, which may be undefined. The phase and the
 * percentage are derived anew on each render and handed down, so the heading, bar, time and
 * buttons agree with each other. The one state kept here is whether the question about stopping is
 * open. Starting and stopping go out through the reader tools, and their effect comes back as a
 * new item or new progress.
 */
import { useState } from 'react';
import type { PrepProgress, StoredItem } from '../../../../src/reader/records';
import { timeLeftText } from '../../../../src/transcription/timeLeft';
import { Button, ElapsedSince, HelpMark, Icon, ProgressLine } from '../../kit';
import {
  PrepHolderNotice,
  StopTranscribeConfirm,
  TranscribeButton,
  useAskBeforeModelDownload,
} from '../../transcription';
import { useReaderTools } from '../readerTools';
import styles from './TranscribePage.module.css';
import {
  isUnderWay,
  outcomeText,
  phaseOf,
  shownPercent,
  type TranscribingPhase,
} from './transcribingPhase';

interface TranscribeCardProps {
  readonly item: StoredItem;
  readonly live: PrepProgress | undefined;
}

/**
 * There is no default case, so under strict type checks a phase added to the union fails to
 * compile until it gets a heading here. Only the stopped heading uses the percentage: 41.6 stored
 * arrives as 42 and reads 转写停在 42%.
 */
function headingOf(phase: TranscribingPhase, percent: number): string {
  switch (phase) {
    case 'unstarted':
      return '这集还没有字幕';
    case 'queued':
      return '排队等转写';
    case 'preparing':
      return '准备中';
    case 'transcribing':
    case 'finishing':
      return '转写中';
    case 'stopped':
      return `转写停在 ${percent}%`;
    case 'done':
      return '已转写';
  }
}

/** How the transcription is doing, and what can be done about it. */
export function TranscribeCard({ item, live }: TranscribeCardProps) {
  const phase = phaseOf(item, live);
  const percent = shownPercent(item, live);
  const isRunning = isUnderWay(phase);
  // A stopped transcription keeps its bar, marked as standing, but isRunning is false for it, so
  // no time is shown beside it. While queued or preparing there is no bar at all.
  const hasBar = phase === 'transcribing' || phase === 'finishing' || phase === 'stopped';
  if (phase === 'done') {
    return (
      <div role="status" className={styles.card}>
        <h2>已转写</h2>
      </div>
    );
  }
  return (
    <div className={styles.card}>
      <span className={styles.icon}>
        <Icon name={phase === 'stopped' ? 'autoPause' : 'cues'} size={28} />
      </span>
      <h2 className={styles.heading}>
        <span>{headingOf(phase, percent)}</span>
        {isRunning && (
          <HelpMark
            label="第一次转写要做什么"
            text="本机转写要先下载语音模型，下载进度也显示在这里。"
          />
        )}
      </h2>
      {hasBar && (
        <span className={styles.bar} data-standing={phase === 'stopped' || undefined}>
          <ProgressLine label="转写进度" share={percent / 100} />
        </span>
      )}
      {hasBar && isRunning && <TimeLeft phase={phase} percent={percent} live={live} />}
      <p className={styles.outcome}>
        {phase === 'unstarted' ? '转写后出文稿和讲解，能逐句学' : outcomeText(phase)}
      </p>
      {phase === 'preparing' && live?.step === 'model' && live.percent < 100 && (
        <p className={styles.outcome}>{`下载模型 ${Math.round(live.percent)}%`}</p>
      )}
      {phase === 'queued' && <Holder itemKey={item.key} />}
      <Action item={item} phase={phase} percent={percent} />
    </div>
  );
}

interface TimeLeftProps extends Pick<TranscribeCardProps, 'live'> {
  readonly phase: TranscribingPhase;
  readonly percent: number;
}

function TimeLeft({ phase, percent, live }: TimeLeftProps) {
  // While finishing, an estimate still held in the live progress is dropped, and the line reads
  // 99% with the elapsed time after it. While transcribing, a missing estimate also leaves the
  // bare percentage, because an empty list adds no separator.
  const eta = phase === 'finishing' ? null : (live?.etaSec ?? null);
  const left = eta === null ? [] : [timeLeftText(eta)];
  return (
    <p className={styles.left}>
      <span>{[`${percent}%`, ...left].join(' · ')}</span>
      {live?.startedAt !== undefined && (
        <>
          {' · '}
          <span>
            <ElapsedSince start={live.startedAt} />
          </span>
        </>
      )}
    </p>
  );
}

/**
 * Being a component of its own, it looks up the transcriber only while the episode is queued.
 */
function Holder({ itemKey }: { readonly itemKey: string }) {
  const { transcriber } = useReaderTools();
  return <PrepHolderNotice transcriber={transcriber} ownKey={itemKey} />;
}

interface ActionProps extends Pick<TranscribeCardProps, 'item'> {
  readonly phase: TranscribingPhase;
  readonly percent: number;
}

function Action({ item: { key }, phase, percent }: ActionProps) {
  const { subscriptions, attempt, stopPrep } = useReaderTools();
  const [isStopping, setIsStopping] = useState(false);
  const model = useAskBeforeModelDownload(subscriptions);
  // A first start passes this through model.begin, so the question about the download can come
  // before it. Going on after a stop calls it directly, without that question.
  const prepare = () => attempt(subscriptions.prepare(key));
  const close = () => setIsStopping(false);
  return (
    <>
      {phase === 'unstarted' && (
        <TranscribeButton label="转写这集" onStart={() => attempt(model.begin(prepare))} />
      )}
      {phase === 'stopped' && (
        <Button icon="cues" onClick={prepare}>
          接着转写
        </Button>
      )}
      {isUnderWay(phase) && phase !== 'finishing' && (
        <Button icon="stop" onClick={() => setIsStopping(true)}>
          停止转写
        </Button>
      )}
      {isStopping && (
        <StopTranscribeConfirm
          onCancel={close}
          onStop={() => {
            // The question closes first and does not wait for the stop to take effect.
            close();
            stopPrep(key);
          }}
        >
          <p>这集就没有文稿和讲解。</p>
          <p>{`已转好的 ${percent}% 留着，之后在单集页能接着转。`}</p>
        </StopTranscribeConfirm>
      )}
      {model.question}
    </>
  );
}
