/*
 * Draws the episodes of an opened source as a scrolling list, where one can be played or given
 * subtitles. The player's state and the source are joined by position into one value per row,
 * which feeds the row heights, the scroll position and the drawn item alike. An item first works
 * out its subtitle name; null there means that none was found, and it switches on both the
 * transcript lookup and the buttons that start or stop a transcription or pick a file. Clicks go
 * back to the page as an index into the player's episodes.
 */
import { type RefObject, useLayoutEffect } from 'react';
import { localize, localizeWith } from '../../../../src/i18n';
import { isTranscribing, type TranscribeJobStatus } from '../../../../src/transcription/jobStatus';
import {
  localTranscribeLabel,
  transcriptStatusText,
} from '../../../../src/transcription/transcriptionTexts';
import { ROW_HEIGHTS } from '../../items';
import {
  DottedTexts,
  Icon,
  IconButton,
  ListRow,
  PictureProgress,
  StudyText,
  UnreadDot,
  VirtualRows,
} from '../../kit';
import type { LocalEpisode } from '../filmRecords';
import type { OpenedFolder, OpenedMedia } from '../openedFolders';
import type { LocalPlayer } from '../player/localPlayer';
import type { EpisodeRow, LocalPlayerState } from '../player/playerState';
import type { FilmSoundState } from '../player/sound/filmSound';
import { useEpisodeThumb } from '../thumbnails/useEpisodeThumb';
import styles from './EpisodeList.module.css';
import { isUnwatched, progressTexts, type Watched, watchedShare } from './howFarWatched';
import { currentSubtitleName, shortSubtitleName, useSubtitleName } from './subtitleName';
import type { EpisodeRecords } from './useEpisodeRecords';
import { type Transcripts, useTranscript } from './useTranscript';

interface EpisodeListProps {
  readonly player: Pick<LocalPlayer, 'openingSubtitle'>;
  /**
   * Its episodes have to stand in the same order as those of the state, since the two are matched
   * by index.
   */
  readonly source: OpenedFolder;
  readonly state: LocalPlayerState;
  readonly records: EpisodeRecords;
  /**
   * Looked up by the path of the file's handle, while the records are looked up by episode id.
   */
  readonly converting: FilmSoundState['converting'];
  readonly transcripts: Transcripts;
  /** What scrolls. */
  readonly scroller: RefObject<HTMLElement | null>;
  readonly onPlay: (index: number) => void;
  /** Selects the episode, then lets the learner pick a subtitle file for it. */
  readonly onPickSubtitles: (index: number) => void;
}

interface Episode {
  readonly index: number;
  readonly row: EpisodeRow;
  readonly media: OpenedMedia;
  readonly record: LocalEpisode | undefined;
  readonly watched: Watched;
  /** How far it was watched, in words. */
  readonly progress: readonly string[];
}

/**
 * Stands in for an episode without a record, so that it counts as not begun.
 */
const NEW = { ms: 0, done: false };

function episodesOf({ source, state, records, converting }: EpisodeListProps): readonly Episode[] {
  return state.episodes.flatMap((row, index) => {
    // A row without a file at its position is left out. The index that is kept is still the one in
    // the state: if row 1 of 0, 1, 2 drops out, the last one keeps index 2 and plays the right
    // film.
    const media = source.episodes[index];
    if (!media) return [];
    const record = records.get(row.id);
    // Whether it is done comes from the player's row, which overrides what the record says.
    const watched = { ...(record ?? NEW), done: row.done };
    const progress = progressTexts(watched, converting.get(media.file.handle.path));
    return [{ index, row, media, record, watched, progress }];
  });
}

const { plain, withProgress } = ROW_HEIGHTS.folder;
/**
 * Has to agree with what an item draws: the progress texts that decide the height here are the
 * ones shown in its caption. The scroll position below adds up the same heights.
 */
const heightOf = ({ progress }: Episode) => (progress.length > 0 ? withProgress : plain);

export function EpisodeList(props: EpisodeListProps) {
  const { source, records, scroller } = props;
  const episodes = episodesOf(props);
  // What is known of the others moves it once more.
  const isRead = records.size > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever scrolls afterwards is left alone
  useLayoutEffect(() => {
    const list = scroller.current;
    // Gives -1 when no episode is current, and then the list stays where it is.
    const current = episodes.findIndex(({ row }) => row.current);
    if (!list || current < 0) return;
    const above = episodes.slice(0, current).reduce((sum, row) => sum + heightOf(row), 0);
    // Puts the current row in the middle. With 500 px of rows above it, a list 600 px high and a
    // row of 60 px, this gives 500 - 270 = 230. Near the top the result is negative, which the
    // browser treats as 0.
    list.scrollTop = above - (list.clientHeight - withProgress) / 2;
  }, [source, isRead]);
  return (
    <VirtualRows
      rows={episodes}
      label={props.state.folderName}
      scroller={scroller}
      keyOf={({ media }) => media.file.handle.path}
      heightOf={heightOf}
      render={(episode) => (
        <EpisodeItem
          {...episode}
          player={props.player}
          transcripts={props.transcripts}
          currentSubtitles={currentSubtitleName(props.state)}
          onPlay={() => props.onPlay(episode.index)}
          onPickSubtitles={() => props.onPickSubtitles(episode.index)}
        />
      )}
    />
  );
}

interface EpisodeItemProps extends Episode, Pick<EpisodeListProps, 'player' | 'transcripts'> {
  /** Those of the episode that plays. */
  readonly currentSubtitles: string | null | undefined;
  readonly onPlay: () => void;
  readonly onPickSubtitles: () => void;
}

function EpisodeItem(props: EpisodeItemProps) {
  const { player, row, media, record, watched, progress, transcripts, onPlay } = props;
  const opening = useSubtitleName(player, media, record?.subs);
  // The name from the state belongs to the current episode, so other rows must not take it.
  const known = row.current ? props.currentSubtitles : undefined;
  // Compares with undefined because null is an answer too: it says that the current episode has no
  // subtitles, and "??" would replace it with the looked-up name.
  const subtitles = known === undefined ? opening : known;
  // Asked for once it is certain that there are no subtitles, not while the name is still
  // undefined.
  const transcript = useTranscript(transcripts, media, subtitles === null);
  // A finished transcript counts as the subtitles in the caption. The buttons still go by
  // "subtitles", so for such a row the label decides whether they show.
  const name = transcript?.state === 'done' ? localize('自动转写') : subtitles;
  const thumb = useEpisodeThumb(media);
  // The second caption line has three cases: null gives the transcript's status or the words for
  // no subtitles, a name is shortened and shown, and undefined leaves the line blank.
  return (
    <ListRow
      element="div"
      className={styles.row}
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
      title={<StudyText isCut>{row.label}</StudyText>}
      caption={
        <>
          <span className={styles.line}>
            <DottedTexts texts={progress} />
          </span>
          <span className={styles.line} title={name ?? undefined} data-no-i18n-attrs="">
            {name === null
              ? (transcriptStatusText(transcript) ?? '没找到字幕')
              : name && localizeWith('字幕：{s}', { s: shortSubtitleName(name, media) })}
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
  extends Pick<EpisodeItemProps, 'row' | 'transcripts' | 'onPickSubtitles'> {
  readonly transcript: TranscribeJobStatus | undefined;
  /**
   * What a transcription is started and stopped by.
   */
  readonly path: string;
}

/** Ways to subtitles for an episode that has none. */
function SubtitleActions(props: SubtitleActionsProps) {
  const { row, transcripts, transcript, path, onPickSubtitles } = props;
  const label = localTranscribeLabel(transcript);
  // Without a label neither way is offered, not even picking a file.
  if (label === null) return null;
  if (transcript && isTranscribing(transcript)) {
    // A running job can only be stopped here; starting and picking come back once it no longer
    // runs.
    const stop = () => transcripts.stop(path, transcript);
    return <IconButton size="small" icon="stop" label="停止转写" onClick={stop} />;
  }
  return (
    <>
      <IconButton size="small" icon="cues" label={label} onClick={() => transcripts.start(path)} />
      <IconButton
        size="small"
        icon="subtitles"
        label={localizeWith('给{s}选字幕文件', { s: row.label })}
        title="选字幕"
        onClick={onPickSubtitles}
      />
    </>
  );
}
