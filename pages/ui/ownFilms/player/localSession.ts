import type { SubtitleTime } from '../../../../src/core/times';
import { kindOf } from '../../../../src/local/films';
import type { SubtitleEncoding, SubtitleRole } from '../../../../src/local/subtitles';
import { createNewest } from '../../../../src/state/newest';
import { createObservable, type Observable } from '../../../../src/state/observable';
import type { DesktopFile, DesktopHandle } from '../filesAndFolders';
import type { FilmRecords } from '../filmRecords';
import type { FolderHandle } from '../folderHandles';
import type { OpenedFolder, OpenedFolders } from '../openedFolders';
import { createRecentCards, type RecentCard } from '../recentlyWatched';
import { FAILED } from '../whyNotOpened';
import { readSubtitleFiles } from './folder/filesBesideFilms';
import { createFolderRun, type FolderRunDeps } from './folder/folderRun';
import { createFolderOpener, type FoundEpisode } from './folder/openAtEpisode';
import { CLOSED_PLAYER, INITIAL_PLAYER_STATE, type LocalPlayerState } from './playerState';

/** Which source is open, which of its episodes plays, and with which subtitles. */
export interface LocalSession extends Observable<LocalPlayerState> {
  source(): OpenedFolder | null;
  currentEpisodeId(): string | null;

  /** Both answer false when the learner chose nothing. */
  pickFolder(): Promise<boolean>;
  pickFiles(): Promise<boolean>;
  /**
   * Opens films and folders, from where they were left or from a time of the subtitles. Subtitles
   * alone are for the episode that plays. `episodeId` as for `OpenedFolders`.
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

export interface PlayedSound {
  readonly path: string;
  readonly title: string;
  /** Plays the film itself, also while a converted copy plays in its place. */
  readonly address: string;
  readonly lang: string;
}

export interface LocalSessionDeps extends FolderRunDeps {
  readonly filmRecords: FilmRecords<FolderHandle>;
  readonly sources: OpenedFolders;
  pickSubtitles(): Promise<readonly DesktopFile[]>;
  /** Ids of episodes that belong to subscriptions: they aren't listed among the films. */
  readItemEpisodes?(): Promise<ReadonlySet<string>>;
}

const isFilm = ({ kind, name }: DesktopHandle) =>
  kind === 'directory' || ['video', 'audio'].includes(kindOf(name) ?? '');

export function createLocalSession(deps: LocalSessionDeps): LocalSession {
  const { filmRecords, sources } = deps;
  const state = createObservable(INITIAL_PLAYER_STATE);
  const recent = createRecentCards(
    filmRecords,
    deps.readItemEpisodes ?? (async () => new Set()),
    (cards) => state.patch({ recent: cards }),
    deps.now,
  );

  const { begin: newRequest } = createNewest();

  /** Where the learner looks at the moment. */
  function tell(text: string) {
    state.patch(state.get().view === 'play' ? { hint: text } : { openError: text });
  }

  const run = createFolderRun(deps, state, {
    newRequest,
    onTakenOver: () => void recent.refresh(),
    tell,
  });
  const { playing } = run;
  const opener = createFolderOpener({ filmRecords, sources, recent, run, state, newRequest, tell });

  return {
    get: state.get,
    subscribe: state.subscribe,
    source: run.source,
    currentEpisodeId: () => playing()?.media.id ?? null,

    pickFolder: () => opener.open(sources.pickFolder, { isPicking: true }),
    pickFiles: () => opener.open(sources.pickFiles, { isPicking: true }),
    async drop(handles, ms, episodeId) {
      const episode = playing();
      if (episode && !handles.some(isFilm)) {
        await episode.subtitles.add(await readSubtitleFiles(handles));
      } else if (handles.length > 0) {
        await opener.open(() => sources.openHandles(handles, episodeId), { ms });
      }
    },
    openRecent: async (id) =>
      void (await opener.open(() => sources.openRecent(id), { recentId: id })),
    async pickAgain({ id, kind }) {
      const find = async () => {
        // Its drive may be back by now.
        const found = await sources.openRecent(id);
        if (found.ok) return found;
        return kind === 'folder' ? sources.pickFolder() : sources.pickFiles();
      };
      await opener.open(find, { isPicking: true });
      const source = run.source();
      if (source && source.record.id !== id) await recent.removeIfEmpty(id);
    },
    removeRecent: recent.remove,
    refreshRecent: recent.refresh,
    refreshTexts() {
      const episode = playing();
      if (episode) state.patch({ episodeLabel: episode.media.label });
      run.showRows();
      void recent.refresh();
    },
    back() {
      newRequest();
      const wasOpen = run.source() !== null;
      run.close();
      deps.language.close();
      state.patch({ ...CLOSED_PLAYER, view: 'open', openError: null });
      if (wasOpen) void recent.refresh();
    },

    select(index) {
      newRequest();
      run.play(index);
    },
    seek: (ms) => playing()?.seek(ms),
    findEpisode: opener.findEpisode,
    cancelNext: run.cancelNext,
    playNext: run.playNext,
    playedSound() {
      const episode = playing();
      const sound = episode?.sound();
      if (!episode || !sound) return null;
      const { file, title } = episode.media;
      return { ...sound, title, path: file.handle.path };
    },
    followSound: async () => playing()?.followSound(),
    followFile: async () => playing()?.followFile(),

    chooseSub: async (role, path) => playing()?.subtitles.use(role, path),
    async pickSubFile(role) {
      const episode = playing();
      try {
        const files = await deps.pickSubtitles();
        if (!episode || episode !== playing() || files.length === 0) return [];
        await episode.subtitles.add(files, role);
        return files.map(({ name }) => name);
      } catch (error) {
        console.warn('[Tessaline] 选字幕文件失败：', error);
        tell(FAILED);
        return [];
      }
    },
    setEncoding: (encoding) => playing()?.subtitles.setEncoding(encoding),
    nudgeOffset: run.nudgeOffset,
    refreshTranscript: async () => playing()?.subtitles.addTranscript(),

    tell,
    dismissHint: () => state.patch({ hint: null }),
    mediaMissing: (token) => playing()?.mediaMissing(token),
  };
}
