/*
 * Fills the place of the subtitles when a video has none to study. NoSubtitles offers the tracks
 * there are beside a transcript, and gives way to TranscriptNotice once a transcription is under
 * way or has ended early, or when there is nothing to choose from. The other two notices cover
 * subtitles that failed to load and a video that won't play in the view. Each draws from the state
 * it is given, and most of what the learner picks goes back to the view.
 */
import { langPackOf, normalizeLangCode } from '../../../../src/settings/languagesToStudy';
import {
  isModelDownloading,
  modelProgressText,
} from '../../../../src/transcription/transcriptionTexts';
import { Button, ElapsedSince, useStudyLang } from '../../kit';
import {
  InsteadOfSubtitles,
  PrepHolderNotice,
  SubtitleChoice,
  type SubtitleOption,
  TranscribeButton,
  type Transcriber,
} from '../../transcription';
import type { ViewControl } from '../view/viewControl';
import type { ViewState } from '../view/viewState';
import { useTranscriptStart } from './useTranscriptStart';
import styles from './VideoNotices.module.css';

interface VideoNoticeProps {
  readonly view: ViewControl;
  readonly state: ViewState;
  /** Pixels. */
  readonly height: number;
}

interface NoSubtitlesProps extends VideoNoticeProps {
  readonly transcriber: Pick<Transcriber, 'holder' | 'stopHolder' | 'modelBytes'>;
}

const TRANSCRIPT: SubtitleOption = { key: 'whisper', label: '转写', kind: 'whisper' };

/** There are none in the language studied: others will do, or a transcript. */
export function NoSubtitles(props: NoSubtitlesProps) {
  const { view, state, height } = props;
  const { tracks, transcript, remembered, scope, channel } = state;
  const studyLang = useStudyLang();
  const title = `这个视频没有${langPackOf(studyLang).label}字幕`;
  // A track whose language code isn't recognised is left out. The key joins language and kind,
  // since one language may come in more than one kind.
  const options = tracks.flatMap<SubtitleOption>(({ lang, kind }) => {
    const id = normalizeLangCode(lang);
    return id ? [{ key: `${lang}|${kind}`, label: langPackOf(id).nativeName, kind }] : [];
  });
  // A finished transcript leaves the choice open; a queued, running, stopped or failed one needs
  // its own notice. So does a remembered choice of the transcript.
  const isUntouched = transcript.state === 'none' || transcript.state === 'done';
  if (!isUntouched || remembered?.source === 'whisper' || options.length === 0) {
    return <TranscriptNotice {...props} title={title} />;
  }
  return (
    <SubtitleChoice
      title={title}
      options={[...options, TRANSCRIPT]}
      groupName={scope?.group ? scope.groupName || channel : null}
      height={height}
      onPick={(key, isForGroup) => {
        // The transcript's key has no "|" and so matches no track, which makes the choice fall to
        // 'whisper'.
        const track = tracks.find(({ lang, kind }) => key === `${lang}|${kind}`);
        view.captions.choose(track ?? 'whisper', isForGroup);
      }}
    />
  );
}

function titleOfJob({ transcript }: ViewState, usual: string): string {
  switch (transcript.state) {
    case 'queued':
      return '排队中';
    case 'running':
      // Without a start time the work is still being prepared, so a percentage would say nothing
      // yet.
      return transcript.startedAt === undefined
        ? '准备中'
        : `转写 ${Math.round(transcript.percent)}%`;
    case 'stopped':
    case 'failed':
      // An empty reason gets the general words, too, which ?? would not do.
      return transcript.reason || '转写没做完';
    default:
      return usual;
  }
}

/** How the video's transcript is doing, in place of the subtitles that it will be. */
function TranscriptNotice(props: NoSubtitlesProps & { readonly title: string }) {
  const { view, state, height, transcriber } = props;
  const { watchId, transcript } = state;
  const { start, question } = useTranscriptStart(view, transcriber);
  const isRunning = transcript.state === 'running';
  // Both offer another try through the same start as the first one, so the question about the
  // model can come up again.
  const isEnded = transcript.state === 'stopped' || transcript.state === 'failed';

  // The body follows the job: time passed and download progress while it runs, the holder's notice
  // while it is queued, and the start button when it is none or done.
  return (
    <InsteadOfSubtitles icon="cues" title={titleOfJob(state, props.title)} height={height}>
      {isRunning && transcript.startedAt !== undefined && (
        <p className={styles.words}>
          <ElapsedSince start={transcript.startedAt} />
        </p>
      )}
      {isRunning && transcript.step === 'model' && isModelDownloading(transcript.percent) && (
        <p className={styles.words}>{modelProgressText(transcript.percent)}</p>
      )}
      {transcript.state === 'queued' && (
        <PrepHolderNotice transcriber={transcriber} ownKey={watchId ?? ''} />
      )}
      {isRunning && (
        <Button icon="stop" onClick={view.transcript.stop}>
          停止
        </Button>
      )}
      {isEnded && <Button onClick={start}>再试一次</Button>}
      {(transcript.state === 'none' || transcript.state === 'done') && (
        <>
          <p className={styles.words}>转写只在这台电脑上做：音频下下来，转完就删</p>
          <TranscribeButton label="转写这个视频" onStart={start} />
        </>
      )}
      {question}
    </InsteadOfSubtitles>
  );
}

/**
 * The title stays general; the cause comes from the state.
 */
export const FailedSubtitles = ({ view, state, height }: VideoNoticeProps) => (
  <InsteadOfSubtitles icon="failed" title="字幕没拿到" height={height}>
    <p className={styles.words}>{state.subsError}</p>
    <Button onClick={view.retrySubtitles}>重试</Button>
  </InsteadOfSubtitles>
);

/** The site refuses to play the video in a view. */
export const BlockedVideo = ({
  height,
  onBrowser,
}: {
  readonly height: number;
  readonly onBrowser: () => void;
}) => (
  <InsteadOfSubtitles icon="failed" title="这个视频不能在 App 里播" height={height}>
    <Button kind="primary" title="在浏览器里打开 YouTube 看这个视频" onClick={onBrowser}>
      去 YouTube 看
    </Button>
  </InsteadOfSubtitles>
);
