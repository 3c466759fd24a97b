import { formatClockSafe } from '../../../../src/core/clock';
import type { SubtitleTime } from '../../../../src/core/times';
import { kindOf } from '../../../../src/local/episodes';
import type { SubtitleEncoding, SubtitleRole } from '../../../../src/local/subtitles';
import { startCountdown } from '../../../../src/state/countdown';
import { createObservable, type Observable } from '../../../../src/state/observable';
import type { SourceHandle } from '../desktopLibrary';
import type { DesktopFile, DesktopHandle } from '../handles';
import type { LocalEpisode, LocalLibrary } from '../localLibrary';
import type {
  LocalSources,
  OpenedMedia,
  OpenedSource,
  OpenFailure,
  OpenResult,
} from '../localSources';
import { OFFSET_LIMIT_MS } from '../playerLimits';
import { newSubtitleNotes, type SubtitleNotes } from './episodeSubtitles';
import {
  CLOSED_PLAYER,
  type EpisodeRow,
  INITIAL_PLAYER_STATE,
  type LocalPlayerState,
  type RecentCard,
} from './playerState';
import { type PlayingDeps, type PlayingEpisode, playEpisode, type StartAt } from './playingEpisode';
import { createRecentSources, sourceTitle } from './recentSources';

/** Which source is open, which of its episodes plays, and with which subtitles. */
export interface LocalSession extends Observable<LocalPlayerState> {
  source(): OpenedSource | null;
  currentEpisodeId(): string | null;

  /** Both answer false when the learner chose nothing. */
  pickFolder(): Promise<boolean>;
  pickFiles(): Promise<boolean>;
  /**
   * Opens films and folders, from where they were left or from a time of the subtitles. Subtitles
   * alone are for the episode that plays. `episodeId` as for `LocalSources`.
   */
  drop(handles: readonly DesktopHandle[], ms?: SubtitleTime, episodeId?: string): Promise<void>;
  openRecent(sourceId: string): Promise<void>;
  /** Lets the learner show where a source is now. Its episodes keep what is known about them. */
  pickAgain(card: RecentCard): Promise<void>;
  /** Forgets a source with all that is known about its episodes. No file is touched. */
  removeRecent(sourceId: string): Promise<void>;
  refreshRecent(): Promise<void>;
  /** The interface speaks another language. */
  refreshTexts(): void;
  /** Closes the source. */
  back(): void;

  /** Plays an episode of the open source, by its place in the list. */
  select(index: number): void;
  /** Goes to a time of the subtitles of what plays. */
  seek(ms: SubtitleTime): void;
  /** Looks for an episode of any source. Until it is opened, all stays as it is. */
  findEpisode(episodeId: string): Promise<FoundEpisode>;
  cancelNext(): void;
  playNext(): void;

  /** The film that is open, with the language of the sound that is studied. */
  playedSound(): PlayedSound | null;
  /** Goes on with that sound, which was converted meanwhile. */
  followSound(): Promise<void>;
  /** Goes on with the film as it is on the disk now: it may only have been half copied. */
  followFile(): Promise<void>;

  /** Null chooses automatically; for the second line it means none. */
  chooseSub(role: SubtitleRole, path: string | null): Promise<void>;
  /** Answers the names of the files that the learner picked. */
  pickSubFile(role: SubtitleRole): Promise<readonly string[]>;
  setEncoding(encoding: SubtitleEncoding | 'auto'): void;
  /** Moves the subtitles by some milliseconds; later when positive. */
  nudgeOffset(delta: number): void;
  /** A transcript of what plays is finished. */
  refreshTranscript(): Promise<void>;

  /** Shows a short text where the learner looks. */
  tell(text: string): void;
  dismissHint(): void;
  /** The file of a media address is gone from the disk. */
  mediaMissing(token: string): void;
}

export type FoundEpisode =
  /** Plays it at a time of its subtitles, or from where it was left. */
  | { readonly ok: true; open(ms?: SubtitleTime): Promise<void> }
  /** Null where something else was asked for meanwhile. */
  | { readonly ok: false; readonly problem: string | null };

export interface PlayedSound {
  readonly path: string;
  readonly title: string;
  /** Plays the film itself, also while a converted copy plays in its place. */
  readonly address: string;
  readonly lang: string;
}

export interface LocalSessionDeps extends PlayingDeps {
  readonly library: LocalLibrary<SourceHandle>;
  readonly sources: LocalSources;
  pickSubtitles(): Promise<readonly DesktopFile[]>;
  /** Ids of episodes that belong to subscriptions: they aren't listed among the films. */
  readItemEpisodes?(): Promise<ReadonlySet<string>>;
  /** The learner is busy with a line: the next episode waits. */
  isBusy?(): boolean;
  /** Goes on loading a file that broke off while it played. Answers what kept it from that. */
  loadOn?(): Promise<string | null>;
}

/** What is known about an open source and its episodes until it is closed. */
interface OpenSource {
  readonly source: OpenedSource;
  readonly finished: Set<string>;
  readonly failed: Set<string>;
  readonly notes: Map<string, SubtitleNotes>;
}

const NEXT_SECONDS = 5;
const FAILED = '没能打开，再试一次';
const NOT_FOUND = '找不到这一集了，重新打开它所在的文件夹就能接着看';

const FAILURE_TEXTS: Readonly<Record<Exclude<OpenFailure, 'cancelled'>, string>> = {
  denied: '没有拿到读取权限，点一下再试',
  missing: '找不到这个文件夹了',
  empty: '这个文件夹里没找到视频或音频',
  emptyFiles: '这些文件里没有视频或音频',
  archive: '压缩包要先解压',
};

const isFilm = ({ kind, name }: DesktopHandle) =>
  kind === 'directory' || ['video', 'audio'].includes(kindOf(name) ?? '');

export function createLocalSession(deps: LocalSessionDeps): LocalSession {
  const { library, sources, feed, video } = deps;
  const state = createObservable(INITIAL_PLAYER_STATE);
  const recent = createRecentSources(
    library,
    deps.readItemEpisodes ?? (async () => new Set()),
    (cards) => state.patch({ recent: cards }),
    deps.now,
  );
  let open: OpenSource | null = null;
  let playing: PlayingEpisode | null = null;
  /** For episodes that have no offset of their own. */
  let lastOffsetMs = 0;
  let stopCountdown = () => {};

  let lastRequest = 0;
  /** Whatever was asked for before counts no more. */
  function newRequest(): () => boolean {
    lastRequest += 1;
    const own = lastRequest;
    return () => own === lastRequest;
  }

  /** Where the learner looks at the moment. */
  function tell(text: string) {
    state.patch(state.get().view === 'play' ? { hint: text } : { openError: text });
  }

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

  function cancelNext() {
    stopCountdown();
    state.patch({ nextUp: null });
  }

  function stopPlaying() {
    cancelNext();
    if (!playing) return;
    playing.close();
    playing = null;
    feed.clear();
  }

  function play(index: number, startAt: StartAt = 'resume') {
    const media = open?.source.episodes[index];
    if (!open || !media) return;
    const { source, finished, failed, notes } = open;
    stopPlaying();
    const ownNotes = notes.get(media.id) ?? newSubtitleNotes();
    notes.set(media.id, ownNotes);

    const next = source.episodes[index + 1];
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
        onTakenOver: () => void recent.refresh(),
        onEnded: () => next && !deps.isBusy?.() && announce(next.label),
        async onRetry() {
          const isNewest = newRequest();
          const problem = await deps.loadOn?.();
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

  function announce(label: string) {
    stopCountdown();
    stopCountdown = startCountdown(
      NEXT_SECONDS,
      (left) => state.patch({ nextUp: { label, left } }),
      playNext,
    );
  }

  function playNext() {
    if (!playing) return;
    newRequest();
    play(playing.index + 1);
  }

  function closeSource() {
    stopPlaying();
    open = null;
  }

  function leave() {
    const wasOpen = open !== null;
    closeSource();
    deps.language.close();
    state.patch({ ...CLOSED_PLAYER, view: 'open', openError: null });
    if (wasOpen) void recent.refresh();
  }

  async function readRecords({ record }: OpenedSource): Promise<readonly LocalEpisode[]> {
    try {
      return await library.episodesOf(record.id);
    } catch (error) {
      console.warn('[Tessaline] 读各集的记录失败：', error);
      return [];
    }
  }

  async function readCover({ cover }: OpenedSource): Promise<string | null> {
    try {
      return cover && (await cover.handle.getFile()).mediaUrl;
    } catch (error) {
      console.warn('[Tessaline] 读不到封面图：', error);
      return null;
    }
  }

  /** Shows a source that could be opened, with the episode that was asked for or the one to go on with. */
  async function enter(
    source: OpenedSource,
    isNewest: () => boolean,
    wanted?: { readonly id?: string; readonly ms: SubtitleTime | undefined },
  ) {
    const { record, episodes, chosen } = source;
    const [records, coverUrl] = await Promise.all([readRecords(source), readCover(source)]);
    if (!isNewest()) return;
    closeSource();
    recent.markFound(record.id);
    lastOffsetMs = record.lastOffsetMs;
    const finished = new Set(records.filter(({ done }) => done).map(({ episodeId }) => episodeId));
    open = { source, finished, failed: new Set(), notes: new Map() };
    state.patch({
      view: 'play',
      openError: null,
      sourceName: sourceTitle(record),
      sourceKind: record.kind,
      coverUrl,
    });
    const first =
      chosen.find(({ id }) => id === (wanted?.id ?? record.last?.episodeId)) ??
      chosen.find(({ id }) => !finished.has(id)) ??
      chosen[0];
    play(first ? episodes.indexOf(first) : 0, wanted?.ms);
    await recent.refresh();
  }

  /** Answers false when the learner chose nothing. */
  async function openSource(
    find: () => Promise<OpenResult>,
    { recentId, ms }: { readonly recentId?: string; readonly ms?: SubtitleTime | undefined } = {},
  ): Promise<boolean> {
    const isNewest = newRequest();
    if (state.get().view === 'open') state.patch({ openError: null });
    try {
      const result = await find();
      if (result.ok) {
        await enter(result.source, isNewest, { ms });
        return true;
      }
      const { reason } = result;
      if (reason === 'cancelled') return false;
      if (isNewest()) tell(FAILURE_TEXTS[reason]);
      if (reason === 'missing' && recentId !== undefined) {
        recent.markMissing(recentId);
        await recent.refresh();
      }
    } catch (error) {
      console.warn('[Tessaline] 打开本地文件失败：', error);
      if (isNewest()) tell(FAILED);
    }
    return true;
  }

  async function findElsewhere(id: string): Promise<OpenedSource | string> {
    const record = await library.getEpisode(id);
    if (!record) return NOT_FOUND;
    const result = await sources.openRecent(record.sourceId);
    if (result.ok) {
      return result.source.episodes.some((episode) => episode.id === id)
        ? result.source
        : NOT_FOUND;
    }
    if (result.reason === 'denied') return FAILURE_TEXTS.denied;
    if (result.reason === 'missing') recent.markMissing(record.sourceId);
    return NOT_FOUND;
  }

  async function addDropped(handles: readonly DesktopHandle[], to: PlayingEpisode) {
    const files = await Promise.all(
      handles.map(async (handle) => {
        if (handle.kind !== 'file' || kindOf(handle.name) !== 'subtitle') return [];
        try {
          return [await handle.getFile()];
        } catch (error) {
          console.warn(`[Tessaline] 读不到字幕文件 ${handle.name}：`, error);
          return [];
        }
      }),
    );
    await to.subtitles.add(files.flat());
    const isArchive = handles.some(({ name }) => kindOf(name) === 'archive');
    if (isArchive && files.flat().length === 0) tell(FAILURE_TEXTS.archive);
  }

  video.addEventListener('play', cancelNext);
  video.addEventListener('seeking', cancelNext);
  feed.onReload(() => playing?.studyAnew());
  deps.language.subscribe(() => playing?.subtitles.choose());

  return {
    get: state.get,
    subscribe: state.subscribe,
    source: () => open?.source ?? null,
    currentEpisodeId: () => playing?.media.id ?? null,

    pickFolder: () => openSource(sources.pickFolder),
    pickFiles: () => openSource(sources.pickFiles),
    async drop(handles, ms, episodeId) {
      if (playing && !handles.some(isFilm)) await addDropped(handles, playing);
      else if (handles.length > 0)
        await openSource(() => sources.openHandles(handles, episodeId), { ms });
    },
    openRecent: async (id) =>
      void (await openSource(() => sources.openRecent(id), { recentId: id })),
    async pickAgain({ id, kind }) {
      await openSource(async () => {
        // Its drive may be back by now.
        const found = await sources.openRecent(id);
        if (found.ok) return found;
        return kind === 'folder' ? sources.pickFolder() : sources.pickFiles();
      });
      if (open && open.source.record.id !== id) await recent.removeIfEmpty(id);
    },
    removeRecent: recent.remove,
    refreshRecent: recent.refresh,
    refreshTexts() {
      if (playing) state.patch({ episodeLabel: playing.media.label });
      showRows();
      void recent.refresh();
    },
    back() {
      newRequest();
      leave();
    },

    select(index) {
      newRequest();
      play(index);
    },
    seek: (ms) => playing?.seek(ms),
    async findEpisode(id) {
      const isNewest = newRequest();
      const index = open?.source.episodes.findIndex((episode) => episode.id === id) ?? -1;
      if (index >= 0) {
        return {
          ok: true,
          async open(ms) {
            if (index !== playing?.index) play(index, ms);
            else if (ms !== undefined) playing.seek(ms);
          },
        };
      }
      const found = await findElsewhere(id).catch((error: unknown) => {
        console.warn('[Tessaline] 找这一集失败：', error);
        return FAILED;
      });
      if (!isNewest()) return { ok: false, problem: null };
      if (typeof found === 'string') return { ok: false, problem: found };
      return { ok: true, open: (ms) => enter(found, isNewest, { id, ms }) };
    },
    cancelNext,
    playNext,
    playedSound() {
      const sound = playing?.sound();
      if (!playing || !sound) return null;
      const { file, title } = playing.media;
      return { ...sound, title, path: file.handle.path };
    },
    followSound: async () => playing?.followSound(),
    followFile: async () => playing?.followFile(),

    chooseSub: async (role, path) => playing?.subtitles.use(role, path),
    async pickSubFile(role) {
      const episode = playing;
      try {
        const files = await deps.pickSubtitles();
        if (!episode || episode !== playing || files.length === 0) return [];
        await episode.subtitles.add(files, role);
        return files.map(({ name }) => name);
      } catch (error) {
        console.warn('[Tessaline] 选字幕文件失败：', error);
        tell(FAILED);
        return [];
      }
    },
    setEncoding: (encoding) => playing?.subtitles.setEncoding(encoding),
    nudgeOffset(delta) {
      if (!playing || !open) return;
      const before = state.get().offsetMs;
      const offsetMs = Math.min(OFFSET_LIMIT_MS, Math.max(-OFFSET_LIMIT_MS, before + delta));
      if (offsetMs === before) return;
      lastOffsetMs = offsetMs;
      playing.setOffset(offsetMs);
      Promise.all([
        library.patchEpisode(playing.media.id, { offsetMs }),
        library.touchSource(open.source.record.id, { lastOffsetMs }),
      ]).catch((error) => console.warn('[Tessaline] 记住时间偏移失败：', error));
    },
    refreshTranscript: async () => playing?.subtitles.addTranscript(),

    tell,
    dismissHint: () => state.patch({ hint: null }),
    mediaMissing: (token) => playing?.mediaMissing(token),
  };
}
