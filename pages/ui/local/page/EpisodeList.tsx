/*
 * Draws the episodes of the open source as rows to play, with ways to get subtitles where an
 * episode has none. The player's rows and the source's media are two lists joined by index, while
 * records are found by row id and conversions by file path. An Episode gets its transcript status
 * and picture through hooks, and hands that status to SubtitleActions, which picks the buttons
 * from it. Clicks leave through the callbacks or go straight to `transcripts`.
 */
import { localize } from '../../../../src/i18n';
import { isTranscribing, type TranscribeJobStatus } from '../../../../src/transcription/jobStatus';
import { transcriptStatusText } from '../../../../src/transcription/statusText';
import { Icon, IconButton, ListRow, Parts, PictureProgress, StudyText, UnreadDot } from '../../kit';
import { localTranscribeLabel } from '../../transcription';
import type { LocalEpisode } from '../localLibrary';
import type { OpenedMedia, OpenedSource } from '../localSources';
import type { FilmSoundState } from '../player/filmSound';
import type { EpisodeRow, LocalPlayerState } from '../player/playerState';
import styles from './EpisodeList.module.css';
import { isUnwatched, progressTexts, watchedShare } from './episodeProgress';
import { currentSubtitleName, shortSubtitleName } from './subtitleName';
import type { EpisodeRecords } from './useEpisodeRecords';
import { useEpisodeThumb } from './useEpisodeThumb';
import { type Transcripts, useTranscript } from './useTranscript';

interface EpisodeListProps {
  readonly source: OpenedSource;
  readonly state: LocalPlayerState;
  readonly records: EpisodeRecords;
  readonly converting: FilmSoundState['converting'];
  /** Undefined while nobody has looked. */
  readonly subtitleNameOf: (media: OpenedMedia) => string | null | undefined;
  readonly transcripts: Transcripts;
  readonly onPlay: (index: number) => void;
  /** Selects the episode, then lets the learner pick a subtitle file for it. */
  readonly onPickSubtitles: (index: number) => void;
}

export const EpisodeList = ({
  source,
  state,
  records,
  converting,
  subtitleNameOf,
  transcripts,
  onPlay,
  onPickSubtitles,
}: EpisodeListProps) => (
  <ul>
    {state.episodes.map((row, index) => {
      // Both lists must keep the same order, since the index also goes to onPlay and
      // onPickSubtitles. A row without media at its index is skipped.
      const media = source.episodes[index];
      if (!media) return null;
      const record = records.get(row.id);
      // The current row takes its subtitle name from the player's state, so it follows a change of
      // file there. Other rows use the looked-up name, which may still be undefined.
      return (
        <Episode
          key={media.file.handle.path}
          row={row}
          media={media}
          record={record}
          converted={converting.get(media.file.handle.path)}
          transcripts={transcripts}
          subtitles={row.current ? currentSubtitleName(state) : subtitleNameOf(media)}
          onPlay={() => onPlay(index)}
          onPickSubtitles={() => onPickSubtitles(index)}
        />
      );
    })}
  </ul>
);

interface EpisodeProps {
  readonly row: EpisodeRow;
  readonly media: OpenedMedia;
  readonly record: LocalEpisode | undefined;
  readonly converted: number | undefined;
  /**
   * Undefined while not yet looked up, null when there is none. Only null brings up the buttons
   * and the text about missing subtitles; undefined leaves that line empty.
   */
  readonly subtitles: string | null | undefined;
  readonly transcripts: Transcripts;
  readonly onPlay: () => void;
  readonly onPickSubtitles: () => void;
}

/**
 * Stands in for an episode without a record.
 */
const NEW = { ms: 0, done: false };

function Episode(props: EpisodeProps) {
  const { row, media, record, converted, subtitles, transcripts, onPlay } = props;
  // The last argument is true only once subtitles are known to be missing, not while the answer is
  // still undefined.
  const transcript = useTranscript(transcripts, media, subtitles === null);
  // A finished transcript gives the caption its name, but `subtitles` stays null, so
  // SubtitleActions is still rendered and decides for itself what to offer.
  const name = transcript?.state === 'done' ? localize('自动转写') : subtitles;
  const thumb = useEpisodeThumb(media);
  // The row's `done` is spread last and overrides the record's, which is read separately and may
  // lag behind the player.
  const watched = { ...(record ?? NEW), done: row.done };
  return (
    <ListRow
      mark={isUnwatched(watched) && <UnreadDot label="没看过" />}
      cover={
        <span className={styles.thumb}>
          {thumb ? (
            <img src={thumb} alt="" />
          ) : (
            <Icon name={media.kind === 'audio' ? 'headphones' : 'video'} size={18} />
          )}
          {!isUnwatched(watched) && <PictureProgress share={watchedShare(watched)} />}
        </span>
      }
      title={<StudyText>{row.label}</StudyText>}
      caption={
        <>
          <span className={styles.line}>
            <Parts texts={progressTexts(watched, converted)} />
          </span>
          <span className={styles.line} title={name ?? undefined}>
            {name === null
              ? (transcriptStatusText(transcript) ?? '没找到字幕')
              : name && `字幕：${shortSubtitleName(name, media)}`}
          </span>
        </>
      }
      isSelected={row.current}
      onOpen={onPlay}
      actions={
        subtitles === null && (
          <SubtitleActions {...props} transcript={transcript} path={media.file.handle.path} />
        )
      }
    />
  );
}

interface SubtitleActionsProps
  extends Pick<EpisodeProps, 'row' | 'transcripts' | 'onPickSubtitles'> {
  readonly transcript: TranscribeJobStatus | undefined;
  readonly path: string;
}

/** Ways to subtitles for an episode that has none. */
function SubtitleActions(props: SubtitleActionsProps) {
  const { row, transcripts, transcript, path, onPickSubtitles } = props;
  // A finished transcript that can't be made again leaves no buttons, not even the one for picking
  // a file.
  if (transcript?.state === 'done' && !transcript.canBeRemade) return null;
  if (transcript && isTranscribing(transcript)) {
    // Stopping needs the status as well as the path, whereas starting below takes the path alone.
    const stop = () => transcripts.stop(path, transcript);
    return <IconButton size="small" icon="stop" label="停止转写" onClick={stop} />;
  }
  return (
    <>
      <IconButton
        size="small"
        icon="cues"
        label={localTranscribeLabel(transcript)}
        onClick={() => transcripts.start(path)}
      />
      <IconButton
        size="small"
        icon="subtitles"
        label={`给${row.label}选字幕文件`}
        title="选字幕"
        onClick={onPickSubtitles}
      />
    </>
  );
}
