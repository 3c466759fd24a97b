/*
 * Shows the current episode large, with its picture, its facts, a play button and the state of its
 * subtitles. Stored progress is overlaid with what the video element reports, and the result words
 * both the facts and the play button. The subtitle name decides whether a transcript is looked up;
 * that job then sets the status text, the progress line and whether a start or a stop button
 * appears. When the stage reports an error, the picture gives way to the problem and a way out of
 * it.
 */
import { localizeWith } from '../../../../src/i18n';
import { localizeEpisodeTitle } from '../../../../src/text/annotation';
import { isTranscribing } from '../../../../src/transcription/jobStatus';
import {
  localTranscribeLabel,
  localTranscribePercent,
  transcriptStatusText,
} from '../../../../src/transcription/transcriptionTexts';
import {
  Button,
  DottedTexts,
  formatBytes,
  Problem,
  ProgressLine,
  StudyText,
  useLoaded,
  useMediaTime,
  useParkedElement,
} from '../../kit';
import { TranscribeButton } from '../../transcription';
import type { LocalEpisode } from '../filmRecords';
import type { OpenedMedia } from '../openedFolders';
import type { LocalPlayer } from '../player/localPlayer';
import type { LocalPlayerState } from '../player/playerState';
import { stageErrorText } from '../player/whatCantBePlayed';
import styles from './EpisodePreview.module.css';
import { playButtonTexts, progressTexts, type Watched } from './howFarWatched';
import { currentSubtitleName } from './subtitleName';
import { type Transcripts, useTranscript } from './useTranscript';

interface EpisodePreviewProps {
  readonly player: LocalPlayer;
  readonly state: LocalPlayerState;
  readonly media: OpenedMedia;
  /**
   * Undefined for an episode of which nothing is stored; the position then starts from 0.
   */
  readonly record: LocalEpisode | undefined;
  /** Percent of its sound, while that is being converted. */
  readonly converted: number | undefined;
  readonly transcripts: Transcripts;
  readonly onPlay: () => void;
  readonly onPickSubtitles: () => void;
}

/** The current episode, ready to be studied. */
export function EpisodePreview({
  player: { video, session },
  state,
  media,
  record,
  converted,
  transcripts,
  onPlay,
  onPickSubtitles,
}: EpisodePreviewProps) {
  const { stageError, subtitleNotice } = state;
  // The player's own video element is handed over here, and the ref sits on the picture button.
  // That button is drawn only without a stage error, so there are times when the ref has no
  // element.
  const picture = useParkedElement<HTMLButtonElement>(video);
  // Both are in seconds, while the record counts milliseconds, hence the factor of 1000 below: t =
  // 90.5 becomes 90500. Until the metadata is loaded d is NaN and the stored duration stays;
  // likewise t = 0 leaves the stored position alone instead of wiping it out.
  const { t, d } = useMediaTime(video);
  // Taken from the player's row and spread in last, so it wins over the record.
  const done = state.episodes.some((episode) => episode.current && episode.done);
  // What was stored serves until the film itself stands there.
  const watched: Watched = {
    ms: 0,
    ...record,
    ...(Number.isFinite(d) && { durationMs: d * 1000 }),
    ...(t > 0 && { ms: t * 1000 }),
    done,
  };
  // Null means that there are none, undefined that nothing can be said yet. In the second case the
  // status line stays empty unless a transcript or a notice fills it.
  const subtitles = currentSubtitleName(state);
  const transcript = useTranscript(transcripts, media, subtitles === null);
  // The check for undefined also lets the type narrow, so the stop button and the progress line
  // below can use the job directly. The percentage is divided by 100 for the line: 40 becomes a
  // share of 0.4.
  const isRunning = transcript !== undefined && isTranscribing(transcript);
  // Null hides the button for transcribing, but unlike in the list the one for picking a file
  // remains.
  const label = localTranscribeLabel(transcript);
  const { path } = media.file.handle;
  // Beside a list stands the show's name already.
  const isInList = state.episodes.length > 1;
  // Follows the episode count: beside a list the h1 is the name of the source, and a second one
  // would break the order of headings.
  const Heading = isInList ? 'h2' : 'h1';

  // A file that is gone can be tried again with the play action, since it may be back; for other
  // errors the learner is offered another file. The status line takes the first that has something
  // to say: the transcript, the notice, then the subtitle name. The file facts come from a hook,
  // so they must stay outside the branches that depend on the error.
  return (
    <article className={styles.preview}>
      {stageError === null ? (
        <button
          ref={picture}
          type="button"
          aria-label={localizeWith('放 {s}', { s: media.label })}
          className={styles.picture}
          data-audio={state.audioOnly || undefined}
          onClick={onPlay}
        />
      ) : (
        <div className={styles.problem}>
          <Problem
            text={stageErrorText(stageError)}
            {...(stageError.reason === 'gone'
              ? { onRetry: onPlay }
              : { action: <Button onClick={() => void session.pickFiles()}>打开文件</Button> })}
          />
        </div>
      )}
      <div className={styles.head}>
        <div className={styles.names}>
          <Heading className={styles.title}>
            <StudyText>{isInList ? media.label : localizeEpisodeTitle(media.title)}</StudyText>
          </Heading>
          <p className={styles.facts}>
            <DottedTexts
              texts={[...progressTexts(watched, converted), ...useFileFacts(media, video)]}
            />
          </p>
        </div>
        <Button
          kind="primary"
          size="large"
          icon="play"
          disabled={stageError?.reason === 'unplayable'}
          onClick={onPlay}
        >
          <span>
            <DottedTexts texts={playButtonTexts(watched)} />
          </span>
        </Button>
      </div>
      {state.subs && (
        <div className={styles.subtitles}>
          <span className={subtitles === null ? styles.missing : styles.file}>
            {transcriptStatusText(transcript) ??
              subtitleNotice ??
              (subtitles === null
                ? '没找到字幕'
                : subtitles && localizeWith('字幕：{s}', { s: subtitles }))}
          </span>
          {isRunning && (
            <span className={styles.progress}>
              <ProgressLine label="转写进度" share={localTranscribePercent(transcript) / 100} />
            </span>
          )}
          <span className={styles.actions}>
            {isRunning ? (
              <Button size="small" icon="stop" onClick={() => transcripts.stop(path, transcript)}>
                停止转写
              </Button>
            ) : (
              subtitles === null &&
              label !== null && (
                <TranscribeButton
                  kind="plain"
                  size="small"
                  label={label}
                  onStart={() => transcripts.start(path)}
                />
              )
            )}
            <Button size="small" onClick={onPickSubtitles}>
              {subtitles === null ? '选字幕' : '换字幕'}
            </Button>
          </span>
        </div>
      )}
    </article>
  );
}

/** "1080p", "1.4 GB" */
function useFileFacts(media: OpenedMedia, { videoHeight }: HTMLVideoElement): readonly string[] {
  // A file that can't be read gives undefined, and the size is then left out of the facts.
  const bytes = useLoaded(
    // Where it fails, the player tells what is wrong with the file.
    async () => (await media.file.handle.getFile().catch(() => undefined))?.size,
    [media],
    { of: media.id },
  );
  // The height is 0 before the metadata is there and for sound without a picture, so no "0p"
  // appears. The size is compared with undefined, so an empty file still shows its 0 bytes.
  return [
    ...(videoHeight > 0 ? [`${videoHeight}p`] : []),
    ...(bytes === undefined ? [] : [formatBytes(bytes)]),
  ];
}
