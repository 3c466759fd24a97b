/*
 * Turns an item's stored preparation, its live progress and the learner's place into one short
 * line. `prepStatusText` first drops live progress that belongs to another step, settles the
 * percentage, then hands over to the text for done, failed or running. `itemStatus` stands above
 * it: articles go their own way, and episodes are asked in turn whether they are busy, have lines
 * or failed. Parts are strung together by `joined`, and `shortPrepStatus` cuts at that same
 * separator.
 */
import { formatDuration } from '../../../src/core/minutesAndSeconds';
import type { ItemPreparation, PrepProgress, ReaderItem } from '../../../src/reader/records';
import { timeLeftText } from '../../../src/transcription/timeLeft';
import {
  DOWNLOAD_FAILED,
  failureTextOf,
  TRANSCRIPTION_FAILED,
} from '../../../src/transcription/transcriptionErrors';
import { preparingText } from '../../../src/transcription/transcriptionTexts';
import { isBegun, minutesLeft, readLinesLabel, remainingSeconds } from './howFarHeardOrRead';
import { episodeState, hasLines, isDownloadStep } from './howFarPrepared';
import { articleMinutesLabel, minutesLabel } from './lengths';

type Prepared = ItemPreparation & Pick<ReaderItem, 'hasTranscript'>;

/**
 * Empty parts vanish together with their dot, so callers pass '' for whatever doesn't apply.
 * `shortPrepStatus` splits at this exact separator; change both together.
 */
const joined = (...parts: readonly string[]) => parts.filter(Boolean).join(' · ');

const doneText = ({ hasTranscript, prepLines }: Prepared) =>
  `${hasTranscript ? '有文稿' : '已转写'} · ${prepLines ?? 0} 句`;

/** What is told of the step that runs now may be ahead of the stored one. */
function isOfStep({ prepStep }: Prepared, { step }: PrepProgress): boolean {
  // Live progress of the model counts only while the stored step is `transcribe`.
  if (step === 'model') return prepStep === 'transcribe';
  // Stored `download` with live `transcribe` is accepted; stored `transcribe` with live `download`
  // is not, and the stored percentage is used instead.
  const isNext = step === 'transcribe' && (prepStep === 'download' || prepStep === 'remux');
  return step === prepStep || isNext;
}

function failedText(item: Prepared, percent: number): string {
  const { prepStep, prepError } = item;
  // False only for a `download` step that `isDownloadStep` denies; stopped at 40, that one reads
  // 下载停在 40%.
  const willTranscribe = prepStep !== 'download' || isDownloadStep(item);
  switch (prepError) {
    case 'stopped':
      if (!willTranscribe) return `下载停在 ${percent}%`;
      return `转写停在 ${isDownloadStep(item) ? Math.max(1, percent) : percent}%`;
    case 'on-battery':
      return `等接上电源 · 停在 ${percent}%`;
    case 'model-download':
      return '语音模型没下载成功';
    case 'vad-download':
      return '静音模型没下载成功';
    default: {
      // Both words are needed: together they are Node's error for a program that can't be started,
      // while ENOENT alone may concern any file.
      const isMissing = prepError?.includes('ENOENT') && prepError.includes('spawn ');
      if (isMissing) return '找不到转写工具，重开 App 再试';
      return (
        failureTextOf(prepError ?? '') ??
        (prepStep === 'download' ? DOWNLOAD_FAILED : TRANSCRIPTION_FAILED)
      );
    }
  }
}

function runningText(item: Prepared, live: PrepProgress | undefined, percent: number): string {
  if (live?.step === 'model') return preparingText(live.percent);
  const isTranscribing = item.prepStep === 'transcribe' || isDownloadStep(item);
  // Without a start time there is no percentage to show yet; this also catches live progress that
  // was dropped as another step's.
  if (isTranscribing && live?.startedAt === undefined) return '准备中';
  const eta = live?.etaSec ?? null;
  const left = eta === null ? '' : timeLeftText(eta);
  // Asked before the stored step, which may still say `download`; otherwise the percentage of the
  // transcription would be shown as that of a download.
  if (live?.step === 'transcribe') return joined(`转写中 ${percent}%`, left);
  if (isDownloadStep(item)) return `转写中 ${Math.max(1, percent)}%`;
  if (item.prepStep === 'download') return `下载中 ${percent}%`;
  if (item.prepStep === 'remux') return '下载好了，处理中';
  return joined(`转写中 ${percent}%`, left);
}

/** How an item's preparation is doing; null where there is none. */
export function prepStatusText(item: Prepared, live?: PrepProgress): string | null {
  const current = live && isOfStep(item, live) ? live : undefined;
  // Live before stored, and 0 where neither is known: 41.6 becomes 42.
  const percent = Math.round(current?.percent ?? item.prepProgress ?? 0);
  switch (item.prepState) {
    case null:
      return null;
    case 'done':
      return doneText(item);
    case 'queued':
      return '排队中';
    case 'failed':
      // Stored as a failure, yet told like a finished item with its count of lines, because only
      // the audio is gone.
      return item.prepError === 'evicted'
        ? joined(doneText(item), '音频已清理')
        : failedText(item, percent);
    case 'running':
      return runningText(item, current, percent);
  }
}

/** The same, without what stands after its first words. */
export const shortPrepStatus = (item: Prepared, live?: PrepProgress): string =>
  prepStatusText(item, live)?.split(' · ', 1)[0] ?? '';

/**
 * The first match wins: a begun article shows its place even if its full text is there. An unread
 * one with nothing fetched or under way gets an empty text.
 */
function articleStatus(item: ReaderItem): string {
  const { articleChars, readAt } = item;
  if (isBegun(item)) return readLinesLabel(item);
  if (articleChars) return joined('能学了', articleMinutesLabel(item));
  if (episodeState(item) === 'busy') return '取全文中';
  return readAt === null ? '' : '只有摘要';
}

export interface ItemStatus {
  /** One line; it may be empty. */
  readonly text: string;
  /** The transcription failed. */
  readonly trans: boolean;
}

/** How far the learner is with an item, and whether it can be studied. */
export function itemStatus(item: ReaderItem, live?: PrepProgress, savedLines = 0): ItemStatus {
  const told = (text: string, trans = false) => ({ text, trans });
  if (item.kind === 'article') return told(articleStatus(item));

  const length = item.durationSec ? minutesLabel(item.durationSec) : '';
  const state = episodeState(item);
  if (state === 'busy') return told(joined(shortPrepStatus(item, live), length));

  // Null means there is no place to tell, so `reached` is left out below even though it was put
  // together.
  const left = remainingSeconds(item);
  const reached = item.atLine
    ? `听到第 ${item.atLine} 句`
    : `听到 ${formatDuration(item.positionSec)}`;
  const place = left === null ? '' : reached;
  // Comes before the failed state, so a failure is told only of items without lines.
  if (hasLines(item)) {
    const saved = savedLines > 0 ? `收了 ${savedLines} 句` : '';
    // No speech was found in it.
    const ready = item.prepLines === 0 ? '' : '能学了';
    return told(
      left === null ? joined(ready, saved, length) : joined(place, saved, minutesLeft(left)),
    );
  }
  // `trans` is set for a failed `transcribe` step alone; a failed download has its text but not
  // the flag.
  if (state === 'failed') {
    return told(
      joined(place, prepStatusText(item, live) ?? '', length),
      item.prepStep === 'transcribe',
    );
  }
  return told(joined(place, '没下载', length));
}
