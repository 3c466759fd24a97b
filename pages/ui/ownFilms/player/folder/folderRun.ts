import { formatClockSafe } from '../../../../../src/core/minutesAndSeconds';
import { movedShift } from '../../../../../src/local/subtitles';
import type { WritableObservable } from '../../../../../src/state/observable';
import type { OpenedFolder, OpenedMedia } from '../../openedFolders';
import type { EpisodeRow, LocalPlayerState } from '../playerState';
import { type PlayingDeps, type PlayingEpisode, playEpisode } from '../playingEpisode';
import type { StartAt } from '../saveWatchedPlace';
import { newSubtitleNotes, type SubtitleNotes } from '../subtitles/episodeSubtitles';
import { createCountdownToNext, episodeAfter } from './nextEpisode';

/** The source that is open, and how its episodes are played, one after the other. */
export interface FolderRun {
  source(): OpenedFolder | null;
  playing(): PlayingEpisode | null;
  /** Takes another source in place of the one before. `finished`: episodes watched to the end. */
  open(source: OpenedFolder, finished: Set<string>): void;
  /** Plays an episode by its place in the list. */
  play(index: number, startAt?: StartAt): void;
  playNext(): void;
  /** The next episode doesn't start by itself. */
  cancelNext(): void;
  /** Lists the episodes as they are now. */
  showRows(): void;
  /** Moves the subtitles by some milliseconds; later when positive. */
  nudgeOffset(delta: number): void;
  close(): void;
}

export interface FolderRunDeps extends PlayingDeps {
  /** The learner is busy with a line: the next episode waits. */
  isBusy(): boolean;
  /** Goes on loading a file that broke off while it played. Answers what kept it from that. */
  loadOn(): Promise<string | null>;
}

interface FolderRunEvents {
  /** Whatever was asked for before counts no more. Answers whether that still holds for this. */
  newRequest(): () => boolean;
  /** What was stored of an episode as another one is its own now. */
  onTakenOver(): void;
  tell(text: string): void;
}

/** What is known about an open source and its episodes until it is closed. */
interface OpenFolder {
  readonly source: OpenedFolder;
  readonly finished: Set<string>;
  readonly failed: Set<string>;
  readonly notes: Map<string, SubtitleNotes>;
}

export function createFolderRun(
  deps: FolderRunDeps,
  state: WritableObservable<LocalPlayerState>,
  { newRequest, onTakenOver, tell }: FolderRunEvents,
): FolderRun {
  const { filmRecords, feed, video } = deps;
  let open: OpenFolder | null = null;
  let playing: PlayingEpisode | null = null;
  /** For episodes that have no offset of their own. */
  let lastOffsetMs = 0;
  const nextEpisode = createCountdownToNext(state, playNext);

  function rowOf({ id, label }: OpenedMedia, index: number): EpisodeRow {
    const current = index === playing?.index;
    return {
      id,
      label,
      current,
      done: open?.finished.has(id) === true,
      failed: open?.failed.has(id) === true,
      at: current ? formatClockSafe(playing?.position() ?? 0) : null,
    };
  }
  const showRows = () => state.patch({ episodes: open?.source.episodes.map(rowOf) ?? [] });

  function play(index: number, startAt: StartAt = 'resume') {
    const media = open?.source.episodes[index];
    if (!open || !media) return;
    const { source, finished, failed, notes } = open;
    stopPlaying();
    const ownNotes = notes.get(media.id) ?? newSubtitleNotes();
    notes.set(media.id, ownNotes);

    const next = episodeAfter(source, index);
    playing = playEpisode(
      deps,
      {
        show: state.patch,
        onProgress: showRows,
        onFinished: () => finished.add(media.id),
        onPlayable(isPlayable) {
          if (isPlayable) failed.delete(media.id);
          else failed.add(media.id);
          showRows();
        },
        onTakenOver,
        onEnded: () => next && !deps.isBusy() && nextEpisode.announce(next.label),
        async onRetry() {
          const isNewest = newRequest();
          const problem = await deps.loadOn();
          if (!isNewest()) return;
          if (problem) tell(problem);
          else play(index);
        },
      },
      { source, index, media, notes: ownNotes, startAt, offsetMs: lastOffsetMs },
    );
    state.patch({
      episodeLabel: media.label,
      offsetMs: lastOffsetMs,
      subs: null,
      subtitleNotice: null,
      mediaUrl: null,
      stageError: null,
      hint: null,
      audioOnly: false,
    });
    showRows();
  }

  function playNext() {
    if (!playing || !open) return;
    newRequest();
    const next = episodeAfter(open.source, playing.index);
    if (next) play(next.index);
  }

  function stopPlaying() {
    nextEpisode.cancel();
    if (!playing) return;
    playing.close();
    playing = null;
    feed.clear();
  }

  function close() {
    stopPlaying();
    open = null;
  }

  video.addEventListener('play', nextEpisode.cancel);
  video.addEventListener('seeking', nextEpisode.cancel);
  feed.onReload(() => playing?.studyAnew());
  deps.language.subscribe(() => playing?.subtitles.choose());

  return {
    source: () => open?.source ?? null,
    playing: () => playing,
    open(source, finished) {
      close();
      lastOffsetMs = source.record.lastOffsetMs;
      open = { source, finished, failed: new Set(), notes: new Map() };
    },
    play,
    playNext,
    cancelNext: nextEpisode.cancel,
    showRows,
    nudgeOffset(delta) {
      if (!playing || !open) return;
      const before = state.get().offsetMs;
      const offsetMs = movedShift(before, delta);
      if (offsetMs === before) return;
      lastOffsetMs = offsetMs;
      playing.setOffset(offsetMs);
      Promise.all([
        filmRecords.patchEpisode(playing.media.id, { offsetMs }),
        filmRecords.touchFolder(open.source.record.id, { lastOffsetMs }),
      ]).catch((error) => console.warn('[Tessaline] 记住时间偏移失败：', error));
    },
    close,
  };
}
