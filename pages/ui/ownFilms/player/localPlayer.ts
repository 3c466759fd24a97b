import type { Bridge } from '../../../../src/bridge/channels';
import type { SubtitleTime } from '../../../../src/core/times';
import { kindOf } from '../../../../src/local/films';
import {
  isAddedSubtitlePath,
  type SavedSubtitles,
  subtitleNoticeTexts,
  withoutOutsideSub,
} from '../../../../src/local/subtitles';
import { DEFAULT_SETTINGS, type Settings } from '../../../../src/settings/allDefaults';
import type { Observable } from '../../../../src/state/observable';
import type { TranscribeJobStatus } from '../../../../src/transcription/jobStatus';
import { audioOutput } from '../../session';
import { readItemEpisodeIds } from '../../stores/reader';
import { volumeStore } from '../../stores/volume';
import { createDesktopPickers } from '../chooseFiles';
import { desktopFileHandle, type HostFiles, handlesOfPaths } from '../filesAndFolders';
import { type LocalEpisode, openFilmRecords } from '../filmRecords';
import { withDesktopHandles } from '../folderHandles';
import { createOpenedFolders, failureOfFiles, type OpenedMedia } from '../openedFolders';
import { FAILED, FAILURE_TEXTS } from '../whyNotOpened';
import { createEpisodeFeed, type EpisodeFeed } from './episodeFeed';
import { createFilmElement } from './filmElement';
import type { FilmLanguage } from './filmLanguage';
import { createLocalSession, type LocalSession, type LocalSessionDeps } from './localSession';
import type { SavedLook } from './playerState';
import { routeSound } from './sound/routeSound';
import { addedSubtitleNotice } from './subtitles/addedSubtitleNotice';
import { openingSubtitle } from './subtitles/openingSubtitle';

/** The page's one media element with the films of this machine. */
export interface LocalPlayer {
  readonly video: HTMLVideoElement;
  readonly session: LocalSession;
  readonly feed: EpisodeFeed;
  /** Nothing plays by itself while it is held; it starts so. */
  hold(isHeld: boolean): void;
  /** The learner studies what plays here. */
  studying(): boolean;

  /**
   * Opens files and folders that were dropped or handed over. A film can begin at a time of its
   * subtitles. `episodeId` as for `OpenedFolders`.
   */
  open(paths: readonly string[], ms?: SubtitleTime, episodeId?: string): Promise<void>;
  /** Lists a folder among the recent sources, without opening it. */
  list(folder: string): Promise<void>;
  /** What is known about the episodes of the open source, by their ids. */
  readRecords(): Promise<ReadonlyMap<string, LocalEpisode>>;
  /** The subtitle file with which an episode of the open source would be studied; null for none. */
  openingSubtitle(episode: OpenedMedia, saved: SavedSubtitles | undefined): Promise<string | null>;
  /** Lets the learner pick a subtitle file to study. */
  swapSub(): Promise<void>;
  /** Studies with a file of the subtitle menu. Answers whether that could be. */
  chooseSub(path: string): Promise<boolean>;
  setEncoding: LocalSession['setEncoding'];
}

interface LocalPlayerDeps {
  readonly files: HostFiles & Pick<Bridge['fs'], 'pick' | 'onMediaMissing'>;
  /** As they are in force; null until they were read. */
  readonly settings: Observable<Settings | null>;
  readonly sounds: LocalSessionDeps['sounds'];
  readonly language: FilmLanguage;
  /** The saved line that the learner looks at. */
  readonly look: Observable<SavedLook | null>;
  /** The learner is busy with a line: the next episode waits. */
  isBusy(): boolean;
  /** What plays says nothing of how far the learner has come. */
  isJumping(): boolean;
  /** Goes on loading a file that broke off while it played. Answers what kept it from that. */
  loadOn(): Promise<string | null>;
  /** Where speech can be written down. */
  readonly transcripts: {
    localTranscript(path: string): Promise<TranscribeJobStatus>;
    onTranscriptDone(listener: (path: string) => void): void;
  };
}

export function createLocalPlayer(deps: LocalPlayerDeps): LocalPlayer {
  const { files, transcripts, language } = deps;
  const video = createFilmElement();
  volumeStore.bind(video);
  routeSound(video, audioOutput);

  let isHeld = true;
  const feed = createEpisodeFeed(video, () => !isHeld);
  const filmRecords = withDesktopHandles(openFilmRecords(), files);
  const pickers = createDesktopPickers(files);

  async function transcriptOf(path: string): Promise<string | null> {
    const status = await transcripts.localTranscript(path);
    return status.state === 'done' ? (status.vtt ?? status.srt) : null;
  }

  const sources = createOpenedFolders({ filmRecords, pickers });
  const session = createLocalSession({
    filmRecords,
    sources,
    feed,
    video,
    sounds: deps.sounds,
    settings: () => deps.settings.get() ?? DEFAULT_SETTINGS,
    language,
    look: deps.look,
    openFile: (path) => desktopFileHandle(path, files).getFile(),
    transcriptOf,
    pickSubtitles: pickers.pickSubtitles,
    readItemEpisodes: readItemEpisodeIds,
    isBusy: deps.isBusy,
    isJumping: deps.isJumping,
    loadOn: deps.loadOn,
    now: Date.now,
  });

  files.onMediaMissing(session.mediaMissing);
  transcripts.onTranscriptDone((path) => {
    const playing = session.source()?.episodes.find(({ id }) => id === session.currentEpisodeId());
    if (playing?.file.handle.path === path) void session.refreshTranscript();
  });

  const subs = () => session.get().subs;
  /** What was told of the files that the learner gave last: it goes once others serve. */
  let told: string | null = null;
  function tell(problem: string | null) {
    if (problem !== null) session.tell(problem);
    else if (session.get().hint === told) session.dismissHint();
    told = problem;
  }

  /** Answers what to tell about the files, if anything. */
  async function openPaths(
    paths: readonly string[],
    ms?: SubtitleTime,
    episodeId?: string,
  ): Promise<string | null> {
    const { view, subs: before } = session.get();
    const handles = await handlesOfPaths(paths, files);
    await session.drop(handles, ms, episodeId);
    if (view !== 'play' || handles.some(({ kind }) => kind === 'directory')) return null;
    const kinds = new Set(handles.map(({ name }) => kindOf(name)));
    if (kinds.has('video') || kinds.has('audio')) return null;
    if (!kinds.has('subtitle')) return FAILURE_TEXTS[failureOfFiles(handles)];
    const names = handles.map(({ name }) => name).filter((name) => kindOf(name) === 'subtitle');
    return addedSubtitleNotice(before, subs(), names);
  }

  /** Answers why the file can't be studied, if so. */
  async function tryToStudyWith(path: string): Promise<string | null> {
    const episode = session.currentEpisodeId();
    const before = subs()?.primary ?? null;
    await session.chooseSub('primary', path);
    const after = subs();
    if (!after || after.primary === path || session.currentEpisodeId() !== episode) return null;
    if (after.others.some((other) => other.path === path)) return FAILED;
    const chosen = after.options.find((option) => option.path === path);
    if (after.suspicious && chosen?.lang === 'unknown') {
      return subtitleNoticeTexts('garbled', after.studyLang);
    }
    // It has nothing to study, so the line before it comes back.
    await session.chooseSub('primary', null);
    const isOther = before !== null && before !== subs()?.primary;
    if (isOther || (before !== null && isAddedSubtitlePath(before))) {
      await session.chooseSub('primary', before);
    }
    return subtitleNoticeTexts('noJapanese', after.studyLang);
  }

  async function withoutGoneSubtitle(record: LocalEpisode): Promise<LocalEpisode> {
    const path = record.subs?.outside?.primary;
    if (!record.subs || path === undefined || (await files.stat(path)).ok) return record;
    return { ...record, subs: withoutOutsideSub(record.subs, 'primary') };
  }

  return {
    video,
    session,
    feed,
    hold(held) {
      isHeld = held;
    },
    studying: () => !isHeld,

    async open(paths, ms, episodeId) {
      try {
        tell(await openPaths(paths, ms, episodeId));
      } catch (error) {
        console.warn('[Tessaline] 打开本地文件失败：', error);
        tell(FAILED);
      }
    },

    async list(folder) {
      await sources.openHandles(await handlesOfPaths([folder], files));
      await session.refreshRecent();
    },

    async readRecords() {
      const id = session.source()?.record.id;
      try {
        const records = id === undefined ? [] : await filmRecords.episodesOf(id);
        const present = await Promise.all(records.map(withoutGoneSubtitle));
        return new Map(present.map((record) => [record.episodeId, record]));
      } catch (error) {
        console.warn('[Tessaline] 读各集的记录失败：', error);
        return new Map();
      }
    },

    async openingSubtitle(episode, saved = {}) {
      const source = session.source();
      return source && openingSubtitle(source, episode, saved, await language.wantedFor(episode));
    },

    async swapSub() {
      const before = subs();
      const names = await session.pickSubFile('primary');
      tell(addedSubtitleNotice(before, subs(), names, 'primary'));
    },
    async chooseSub(path) {
      const problem = await tryToStudyWith(path);
      tell(problem);
      return problem === null;
    },
    setEncoding(encoding) {
      session.setEncoding(encoding);
      tell(null);
    },
  };
}
