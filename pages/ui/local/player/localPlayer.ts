import type { Bridge } from '../../../../src/bridge/channels';
import { kindOf } from '../../../../src/local/episodes';
import { isAddedSubtitlePath, subtitleNoticeTexts } from '../../../../src/local/subtitles';
import { DEFAULT_SETTINGS, type Settings } from '../../../../src/settings/settings';
import type { Observable } from '../../../../src/state/observable';
import type { TranscribeJobStatus } from '../../../../src/transcription/jobStatus';
import { audioOutput } from '../../session';
import { volumeStore } from '../../stores/volume';
import { withDesktopHandles } from '../desktopLibrary';
import { desktopFileHandle, type HostFiles, handlesOfPaths } from '../handles';
import { openLocalLibrary } from '../localLibrary';
import { createLocalSources } from '../localSources';
import { createDesktopPickers } from '../pickers';
import { addedSubtitleNotice } from './addedSubtitles';
import { createEpisodeFeed, type EpisodeFeed } from './episodeFeed';
import { createLocalSession, type LocalSession } from './localSession';
import type { LocalPlayerState } from './playerState';
import { routeSound } from './routeSound';

/** The page's one media element with the films of this machine. */
export interface LocalPlayer {
  readonly video: HTMLVideoElement;
  readonly session: LocalSession;
  readonly feed: EpisodeFeed;
  /** Nothing plays by itself while it is held; it starts so. */
  hold(isHeld: boolean): void;
  /** The learner studies what plays here. */
  studying(): boolean;

  /** Opens files that were dropped or handed over. Answers what to tell the learner, if anything. */
  open(paths: readonly string[]): Promise<string | null>;
  /** Lets the learner pick a subtitle file to study. Answers what is wrong with it, if anything. */
  swapSub(): Promise<string | null>;
  /** Studies with a file of the subtitle menu. Answers why not, if it can't be. */
  chooseSub(path: string): Promise<string | null>;
  /** What stands in place of the picture. */
  stageError(state: LocalPlayerState): string | null;
}

interface LocalPlayerDeps {
  readonly files: HostFiles & Pick<Bridge['fs'], 'pick' | 'onMediaMissing'>;
  /** As they are in force; null until they were read. */
  readonly settings: Observable<Settings | null>;
  /** Material in another language is studied in its own. */
  studyLangOverride(): Settings['studyLang'] | null;
  /** Where speech can be written down. */
  readonly transcripts?: {
    localTranscript(path: string): Promise<TranscribeJobStatus>;
    onTranscriptDone(listener: (path: string) => void): void;
  };
}

const UNREADABLE = '没能打开，再试一次';

export function createLocalPlayer(deps: LocalPlayerDeps): LocalPlayer {
  const { files, transcripts } = deps;
  const video = document.createElement('video');
  video.playsInline = true;
  video.preload = 'auto';
  volumeStore.bind(video);
  routeSound(video, audioOutput());

  let isHeld = true;
  const feed = createEpisodeFeed(video, () => !isHeld);
  const library = withDesktopHandles(openLocalLibrary(), files);
  const pickers = createDesktopPickers(files);

  async function transcriptOf(path: string): Promise<string | null> {
    const status = await transcripts?.localTranscript(path);
    return status?.state === 'done' ? (status.vtt ?? status.srt) : null;
  }

  const session = createLocalSession({
    library,
    sources: createLocalSources({ library, pickers }),
    feed,
    video,
    settings() {
      const settings = deps.settings.get() ?? DEFAULT_SETTINGS;
      return { ...settings, studyLang: deps.studyLangOverride() ?? settings.studyLang };
    },
    openFile: (path) => desktopFileHandle(path, files).getFile(),
    transcriptOf,
    pickSubtitles: pickers.pickSubtitles,
    now: Date.now,
  });

  files.onMediaMissing(session.mediaMissing);
  transcripts?.onTranscriptDone((path) => {
    const playing = session.source()?.episodes.find(({ id }) => id === session.currentEpisodeId());
    if (playing?.file.handle.path === path) void session.refreshTranscript();
  });

  const subs = () => session.get().subs;

  return {
    video,
    session,
    feed,
    hold(held) {
      isHeld = held;
    },
    studying: () => !isHeld,

    async open(paths) {
      const { view, subs: before } = session.get();
      try {
        const handles = await handlesOfPaths(paths, files);
        await session.drop(handles);
        if (view !== 'play' || handles.some(({ kind }) => kind === 'directory')) return null;
        const names = handles.map(({ name }) => name);
        const kinds = names.map(kindOf);
        if (kinds.every((kind) => kind === null || kind === 'image')) {
          return '这些文件里没有视频或音频';
        }
        if (kinds.some((kind) => kind === 'video' || kind === 'audio')) return null;
        return addedSubtitleNotice(
          before,
          subs(),
          names.filter((_, index) => kinds[index] === 'subtitle'),
        );
      } catch (error) {
        console.warn('[Tessaline] 打开本地文件失败：', error);
        return UNREADABLE;
      }
    },

    async swapSub() {
      const before = subs();
      const names = await session.pickSubFile('primary');
      return addedSubtitleNotice(before, subs(), names, 'primary');
    },

    async chooseSub(path) {
      const episode = session.currentEpisodeId();
      const before = subs()?.primary ?? null;
      await session.chooseSub('primary', path);
      const after = subs();
      if (!after || after.primary === path || session.currentEpisodeId() !== episode) return null;
      if (after.others.some((other) => other.path === path)) return UNREADABLE;
      const chosen = after.options.find((option) => option.path === path);
      if (after.suspicious && chosen?.lang === 'unknown') {
        return '字幕像是乱码，点顶上的字幕换个编码试试';
      }
      // It has nothing to study, so the line before it comes back.
      await session.chooseSub('primary', null);
      const isOther = before !== null && before !== subs()?.primary;
      if (isOther || (before !== null && isAddedSubtitlePath(before))) {
        await session.chooseSub('primary', before);
      }
      return subtitleNoticeTexts('noJapanese', after.studyLang);
    },

    stageError: (state) => state.stageError,
  };
}
