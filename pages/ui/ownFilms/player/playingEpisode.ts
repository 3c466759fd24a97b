import type { Bridge } from '../../../../src/bridge/channels';
import type { Episode, Track } from '../../../../src/core/episode';
import type { FileTime, SubtitleTime } from '../../../../src/core/times';
import { findSoundIn } from '../../../../src/local/soundTracks';
import {
  type ChosenSubtitles,
  type SubtitleMenuState,
  shiftAtOpening,
  subtitleNoticeTexts,
} from '../../../../src/local/subtitles';
import type { Observable } from '../../../../src/state/observable';
import { watchProgress } from '../../kit';
import type { DesktopFile } from '../filesAndFolders';
import type { FilmRecords, LocalEpisode } from '../filmRecords';
import type { FolderHandle } from '../folderHandles';
import type { OpenedFolder, OpenedMedia } from '../openedFolders';
import { type CopiedRecords, takeOverCopies } from '../takeOverCopies';
import type { EpisodeFeed } from './episodeFeed';
import { BROKE_OFF } from './filmElement';
import type { FilmLanguage } from './filmLanguage';
import type { LocalPlayerState, SavedLook } from './playerState';
import { durationMsOf } from './positionOfFilm';
import { createWatchedPlace, type StartAt } from './saveWatchedPlace';
import { watchSilentAudio } from './sound/silentSound';
import { playTrackIn } from './sound/studiedTrack';
import {
  createEpisodeSubtitles,
  type EpisodeSubtitles,
  type SubtitleNotes,
  type SubtitleSettings,
} from './subtitles/episodeSubtitles';
import { INCOMPLETE, OTHER_SOUND, pictureHint, silenceHint } from './whatCantBePlayed';

export interface PlayingEpisode {
  readonly index: number;
  readonly media: OpenedMedia;
  readonly subtitles: EpisodeSubtitles;
  position(): FileTime;
  /** To a time of the subtitles. */
  seek(time: SubtitleTime): void;
  setOffset(ms: number): void;
  /** The file and the language of the sound that is studied. */
  sound(): { readonly address: string; readonly lang: string } | null;
  /** Plays that sound; it may have been converted by now. */
  followSound(): Promise<void>;
  /** Plays the file as it is now. */
  followFile(): Promise<void>;
  /** Hands the episode to the study again. */
  studyAnew(): void;
  /** The file of a media address is gone from the disk. */
  mediaMissing(token: string): void;
  /** Lets go of the file, and keeps how far it was. */
  close(): void;
}

export interface PlayingDeps {
  readonly filmRecords: CopiedRecords & Pick<FilmRecords<FolderHandle>, 'touchFolder'>;
  /** What the host knows about the sound of a film. */
  readonly sounds: Pick<Bridge['reader'], 'filmCopies' | 'probe'>;
  readonly feed: EpisodeFeed;
  readonly video: HTMLVideoElement;
  settings(): SubtitleSettings;
  readonly language: FilmLanguage;
  /** The saved line that the learner looks at, until they leave it. */
  readonly look: Observable<SavedLook | null>;
  openFile(path: string): Promise<DesktopFile>;
  /** The path of a file's finished transcript. */
  transcriptOf(path: string): Promise<string | null>;
  /** What plays says nothing of how far the learner has come. */
  isJumping(): boolean;
  now(): number;
}

interface PlayingEvents {
  show(part: Partial<LocalPlayerState>): void;
  /** The position has changed. */
  onProgress(): void;
  onFinished(): void;
  onPlayable(isPlayable: boolean): void;
  onEnded(): void;
  /** What was stored of the film as another one is its own now. */
  onTakenOver(): void;
  /** The learner wants to go on with a file that was gone. */
  onRetry(): void;
}

const GONE = { reason: 'gone' } as const;
/** From where a file can't be played any more. */
const STEP_BACK_MS = 3000;

const isSameTrack = (a: Track | null, b: Track | null) =>
  a?.cues === b?.cues && a?.lang === b?.lang;

/** Plays one episode of an opened source, with its subtitles and from where the learner stopped. */
export function playEpisode(
  { filmRecords, feed, video, ...deps }: PlayingDeps,
  events: PlayingEvents,
  episode: {
    readonly source: OpenedFolder;
    readonly index: number;
    readonly media: OpenedMedia;
    readonly notes: SubtitleNotes;
    readonly startAt: StartAt;
    /** For an episode without an offset of its own. */
    readonly offsetMs: number;
  },
): PlayingEpisode {
  const { source, media } = episode;
  const end = new AbortController();
  const { signal } = end;
  /** The film itself; its sound may play from a copy. */
  let film: DesktopFile | null = null;
  let soundLang: string = deps.language.wanted()[0];
  let url: string | null = null;
  /** Ends when another file is loaded. */
  let loaded = new AbortController();
  let hasMetadata = false;
  let hasPlayed = false;
  let isGone = false;
  /** The file broke off. It may only have been half copied. */
  let isIncomplete = false;
  let studied: Episode | null = null;

  const place = createWatchedPlace(
    {
      ...deps,
      filmRecords,
      player: feed.player,
      video,
      source,
      episodeId: media.id,
      isPlayable: () => hasMetadata && !isGone,
    },
    events,
    episode.startAt,
  );
  const subtitles = createEpisodeSubtitles({
    ...deps,
    filmRecords,
    source,
    episode: media,
    notes: episode.notes,
    signal,
    duration: () => (hasMetadata ? durationMsOf(video) : null),
    onChosen: study,
  });

  function study({ primary, secondary, notice }: ChosenSubtitles, menu: SubtitleMenuState) {
    // First, since the study goes by the language when it takes the lines.
    deps.language.use(menu.studyLang, primary !== null);
    if (menu.studyLang !== soundLang) {
      soundLang = menu.studyLang;
      void followSound();
    }
    if (!primary) {
      feed.clear();
      studied = null;
    } else if (
      !studied ||
      !isSameTrack(studied.primary, primary) ||
      !isSameTrack(studied.secondary, secondary)
    ) {
      const { id, title } = media;
      studied = { platform: 'local', id, title, primary, secondary };
      feed.setEpisode(studied);
    }
    const subtitleNotice = notice && subtitleNoticeTexts(notice, menu.studyLang);
    feed.setStatus(subtitleNotice ?? '');
    // The encoding is chosen on the study page, so only that page speaks of it.
    events.show({ subs: menu, subtitleNotice: notice === 'garbled' ? null : subtitleNotice });
  }

  function onData() {
    hasMetadata = true;
    place.noteLoaded();
    events.onPlayable(true);
    const audioOnly = video.videoWidth === 0;
    events.show({ audioOnly });
    if (audioOnly) void tellOf(pictureHint, loaded.signal);
    // Only now can subtitles of another film be told by their length.
    subtitles.choose();
    void followSound();
  }

  /** The rest of the file is damaged or missing, but what has played can be seen again. */
  function goBefore(address: string) {
    hasPlayed = false;
    const before = Math.max(0, feed.player.now() - STEP_BACK_MS);
    load(address);
    feed.player.seek(before);
    breakOff();
  }

  function breakOff() {
    isIncomplete = true;
    events.show({ hint: INCOMPLETE });
  }

  function onError() {
    const { error } = video;
    const isDamaged = error && error.code === error.MEDIA_ERR_DECODE;
    if (isDamaged && hasPlayed && url !== null) return goBefore(url);
    // A file that could be played before is gone, or the drive that it lies on.
    isGone ||= hasPlayed;
    if (isGone) {
      events.show({ stageError: GONE });
      return;
    }
    events.onPlayable(false);
    events.show({ stageError: { reason: 'unplayable', fileName: media.name } });
  }

  function onPlay() {
    if (!isGone && !isIncomplete) return;
    video.pause();
    if (isGone) return events.onRetry();
    isIncomplete = false;
    // It would break off again, though it may be whole by now.
    void followFile().then(() => signal.aborted || feed.player.play());
  }

  const findCopies = () =>
    deps.sounds.filmCopies(media.file.handle.path, soundLang).catch((error) => {
      console.warn('[Tessaline] 没查到转过音轨的文件：', error);
      return null;
    });

  const readStreams = async () =>
    (await deps.sounds.probe(media.file.handle.path).catch(() => null))?.streams ?? null;

  /** Looks into the file for what is wrong with it. */
  async function tellOf(hintOf: typeof silenceHint, ownSignal: AbortSignal) {
    const hint = hintOf(await readStreams());
    if (hint !== null && !signal.aborted && !ownSignal.aborted) events.show({ hint });
  }

  /** The studied language may be among the sound tracks, or only in a copy that was converted. */
  async function followSound() {
    const lang = soundLang;
    const copy = (await findCopies())?.file;
    const file = copy ? await deps.openFile(copy).catch(() => film) : film;
    if (signal.aborted || isGone || lang !== soundLang || !file) return;
    if (file.mediaUrl !== url) load(file.mediaUrl);
    else if (hasMetadata && !copy && !playTrackIn(video, lang)) {
      const isThere = findSoundIn((await readStreams()) ?? [], lang) >= 0;
      if (isThere && !signal.aborted && lang === soundLang) events.show({ hint: OTHER_SOUND });
    }
  }

  async function followFile() {
    if (!film) return;
    film = (await openMedia()) ?? film;
    await followSound();
  }

  /** Goes on in the other file where this one is. */
  function load(address: string) {
    const { paused, currentTime } = video;
    if (hasMetadata) events.show({ hint: null });
    hasMetadata = false;
    isIncomplete = false;
    url = address;
    video.src = address;
    video.currentTime = currentTime;
    events.show({ mediaUrl: address });
    loaded.abort();
    loaded = new AbortController();
    const ownSignal = AbortSignal.any([signal, loaded.signal]);
    watchSilentAudio(video, () => void tellOf(silenceHint, ownSignal), ownSignal);
    if (!paused) feed.player.play();
  }

  function attach() {
    video.addEventListener('loadeddata', onData, { signal });
    video.addEventListener(BROKE_OFF, breakOff, { signal });
    video.addEventListener('error', onError, { signal });
    video.addEventListener('ended', events.onEnded, { signal });
    const notePlaying = () => {
      hasPlayed = true;
    };
    video.addEventListener('playing', notePlaying, { signal });
    watchProgress(video, place.save, signal);
  }

  function detach() {
    if (url === null) return;
    url = null;
    video.pause();
    video.removeAttribute('src');
    video.load();
  }

  async function readRecord(): Promise<LocalEpisode | null> {
    try {
      return await filmRecords.getEpisode(media.id);
    } catch (error) {
      console.warn('[Tessaline] 读这一集的记录失败：', error);
      return null;
    }
  }

  function setOffset(ms: number) {
    feed.setOffset(ms);
    events.show({ offsetMs: ms });
  }

  async function openMedia(): Promise<DesktopFile | null> {
    try {
      return await media.file.handle.getFile();
    } catch (error) {
      console.warn('[Tessaline] 读不到视频文件：', error);
      return null;
    }
  }

  async function start() {
    const copies = await findCopies();
    if (copies && (await takeOverCopies(filmRecords, media.id, copies.folder).catch(() => false))) {
      events.onTakenOver();
    }
    if (signal.aborted) return;
    const record = await readRecord();
    if (signal.aborted) return;
    setOffset(shiftAtOpening(record, episode.offsetMs));
    place.restore(record?.ms ?? 0, record?.durationMs ?? null);
    if (record?.done) events.onFinished();
    events.onProgress();

    film = await openMedia();
    if (signal.aborted) return;
    if (!film) {
      isGone = true;
      events.onPlayable(false);
      events.show({ stageError: GONE });
      return;
    }
    attach();
    await followSound();
    if (signal.aborted) return;
    // Whoever pressed the key before there was a film has begun it, too.
    let isBegun = !video.paused;
    const noteBegin = () => {
      isBegun = true;
    };
    video.addEventListener('play', noteBegin, { signal, once: true });
    await subtitles.load(record?.subs);
    if (signal.aborted) return;
    // Whoever has paused it meanwhile wants it to stand still.
    if (!isBegun) feed.player.play();
    place.noteOpened();
  }

  signal.addEventListener('abort', deps.look.subscribe(place.followLook));
  video.addEventListener('play', onPlay, { signal });
  void start();
  return {
    index: episode.index,
    media,
    subtitles,
    position: place.position,
    seek: place.seek,
    setOffset,
    sound: () => film && { address: film.mediaUrl, lang: soundLang },
    followSound,
    followFile,
    studyAnew() {
      studied = null;
      subtitles.choose();
    },
    mediaMissing(token) {
      if (isGone || !url?.endsWith(`/${token}`)) return;
      if (url !== film?.mediaUrl) return void followSound();
      isGone = true;
      detach();
      onError();
    },
    close() {
      place.save();
      end.abort();
      detach();
    },
  };
}
