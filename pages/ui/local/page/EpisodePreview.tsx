/*
 * Shows the current episode before it is studied: its picture or what went wrong, its progress and
 * file facts, and its subtitles. Stored progress and the live video are merged into one `watched`
 * value, which feeds both the facts and the text of the play button. Playing and picking subtitles
 * are left to the callbacks; only opening other files goes directly to the session.
 */
import { useEffect, useState } from 'react';
import { Button, Parts, Problem, StudyText, useMediaTime, useParkedElement } from '../../kit';
import type { LocalEpisode } from '../localLibrary';
import type { OpenedMedia } from '../localSources';
import type { LocalPlayer } from '../player/localPlayer';
import { type LocalPlayerState, stageErrorText } from '../player/playerState';
import styles from './EpisodePreview.module.css';
import { playButtonTexts, progressTexts, type Watched } from './episodeProgress';
import { currentSubtitleName } from './subtitleName';

interface EpisodePreviewProps {
  readonly player: LocalPlayer;
  readonly state: LocalPlayerState;
  readonly media: OpenedMedia;
  readonly record: LocalEpisode | undefined;
  readonly onPlay: () => void;
  readonly onPickSubtitles: () => void;
}

/** The current episode, ready to be studied. */
export function EpisodePreview({
  player: { video, session },
  state,
  media,
  record,
  onPlay,
  onPickSubtitles,
}: EpisodePreviewProps) {
  const { stageError, subtitleNotice } = state;
  const picture = useParkedElement<HTMLButtonElement>(video);
  // The duration is NaN until the film's metadata is there, so the stored one stays until then. A
  // time of zero likewise keeps the stored place: with 90000 ms stored, t = 0 leaves 90000, and t
  // = 95 makes it 95000.
  const { t, d } = useMediaTime(video);
  // Comes from the player's row and is set last below, so it wins over the record.
  const done = state.episodes.some((episode) => episode.current && episode.done);
  // What was stored serves until the film itself stands there.
  const watched: Watched = {
    ms: 0,
    ...record,
    ...(Number.isFinite(d) && { durationMs: d * 1000 }),
    ...(t > 0 && { ms: t * 1000 }),
    done,
  };
  const subtitles = currentSubtitleName(state);

  // useFileFacts is a hook called within this markup. It has to stay outside the branches on
  // stageError and state.subs, or the order of hooks would change between renders. A film that is
  // gone can be tried again with onPlay; other errors offer to open files, and an unplayable one
  // also disables the play button.
  return (
    <article className={styles.preview}>
      {stageError === null ? (
        <button
          ref={picture}
          type="button"
          aria-label={`放 ${media.label}`}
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
          <h2 className={styles.title}>
            <StudyText>{media.title}</StudyText>
          </h2>
          <p className={styles.facts}>
            <Parts texts={[...progressTexts(watched), ...useFileFacts(media, video)]} />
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
            <Parts texts={playButtonTexts(watched)} />
          </span>
        </Button>
      </div>
      {state.subs && (
        <div className={styles.subtitles}>
          <span className={subtitles === null ? styles.missing : styles.file}>
            {subtitleNotice ?? (subtitles === null ? '没找到字幕' : `字幕：${subtitles}`)}
          </span>
          <Button size="small" onClick={onPickSubtitles}>
            {subtitles === null ? '选字幕' : '换字幕'}
          </Button>
        </div>
      )}
    </article>
  );
}

const GIGABYTE = 1e9;
const MEGABYTE = 1e6;

/**
 * Units are decimal: 1,400,000,000 bytes read as 1.4 GB, and 300,000 bytes as 1 MB, since the
 * smaller unit never goes below one.
 */
const sizeText = (bytes: number) =>
  bytes >= GIGABYTE
    ? `${(bytes / GIGABYTE).toFixed(1)} GB`
    : `${Math.max(1, Math.round(bytes / MEGABYTE))} MB`;

/** "1080p", "1.4 GB" */
function useFileFacts(media: OpenedMedia, { videoHeight }: HTMLVideoElement): readonly string[] {
  // The size is kept with the id of its film, because the component can move on to another one
  // while the old size is still in the state. The check on the id below hides it then.
  const [size, setSize] = useState<{ readonly id: string; readonly bytes: number } | null>(null);
  useEffect(() => {
    media.file.handle.getFile().then(
      (file) => setSize({ id: media.id, bytes: file.size }),
      () => undefined, // the player tells what is wrong with the file
    );
  }, [media]);
  // The height is zero while the picture's size is unknown and for sound alone, so that fact is
  // left out.
  return [
    ...(videoHeight > 0 ? [`${videoHeight}p`] : []),
    ...(size?.id === media.id ? [sizeText(size.bytes)] : []),
  ];
}
