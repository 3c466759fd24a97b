import { Icon, IconButton, ListRow, Parts, PictureProgress, StudyText, UnreadDot } from '../../kit';
import type { LocalEpisode } from '../localLibrary';
import type { OpenedMedia, OpenedSource } from '../localSources';
import type { EpisodeRow, LocalPlayerState } from '../player/playerState';
import styles from './EpisodeList.module.css';
import { isUnwatched, progressTexts, watchedShare } from './episodeProgress';
import { currentSubtitleName, shortSubtitleName } from './subtitleName';
import type { EpisodeRecords } from './useEpisodeRecords';
import { useEpisodeThumb } from './useEpisodeThumb';

interface EpisodeListProps {
  readonly source: OpenedSource;
  readonly state: LocalPlayerState;
  readonly records: EpisodeRecords;
  /** Undefined while nobody has looked. */
  readonly subtitleNameOf: (media: OpenedMedia) => string | null | undefined;
  readonly onPlay: (index: number) => void;
  /** Selects the episode, then lets the learner pick a subtitle file for it. */
  readonly onPickSubtitles: (index: number) => void;
}

export const EpisodeList = ({
  source,
  state,
  records,
  subtitleNameOf,
  onPlay,
  onPickSubtitles,
}: EpisodeListProps) => (
  <ul>
    {state.episodes.map((row, index) => {
      const media = source.episodes[index];
      if (!media) return null;
      const record = records.get(row.id);
      return (
        <Episode
          key={media.file.handle.path}
          row={row}
          media={media}
          record={record}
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
  readonly subtitles: string | null | undefined;
  readonly onPlay: () => void;
  readonly onPickSubtitles: () => void;
}

const subtitlesText = (name: string | null, media: OpenedMedia) =>
  name === null ? '没找到字幕' : `字幕：${shortSubtitleName(name, media)}`;

const NEW = { ms: 0, done: false };

function Episode({ row, media, record, subtitles, onPlay, onPickSubtitles }: EpisodeProps) {
  const thumb = useEpisodeThumb(media);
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
            <Parts texts={progressTexts(watched)} />
          </span>
          <span className={styles.line} title={subtitles ?? undefined}>
            {subtitles !== undefined && subtitlesText(subtitles, media)}
          </span>
        </>
      }
      isSelected={row.current}
      onOpen={onPlay}
      actions={
        subtitles === null && (
          <IconButton
            size="small"
            icon="subtitles"
            label={`给${row.label}选字幕文件`}
            title="选字幕"
            onClick={onPickSubtitles}
          />
        )
      }
    />
  );
}
