// Turns the captions of the video in the address bar into an episode. Runs beside the site's page, in a
// world of its own; whatever needs the site's own objects is done by the hook in the page.

import type { Episode, Track } from '../../../src/core/episode';
import { langPackOf, type StudyLang } from '../../../src/settings/languagesToStudy';
import { createNewest } from '../../../src/state/newest';
import { newestOfEach } from '../../../src/state/newestOfEach';
import { youtubeWatchId } from '../../../src/youtube/address';
import {
  EMPTY_TRACK,
  LOADING_TEXT,
  NO_PRIMARY,
  NO_SECONDARY,
  WAIT_NOTICE,
} from '../../../src/youtube/captionTexts';
import {
  type CaptionChoice,
  REPORT_GAP_MS,
  type TrackInfo,
} from '../../../src/youtube/viewMessages';
import { type CsCommand, parseHookMessage, postToHook, type TracksMessage } from '../hookMessages';
import { createCaptionCache } from './captionCache';
import { createCaptionRequests } from './captionRequests';
import { choosePrimary, chooseSecondary, hasTrack } from './chooseCaptions';
import { followAddress } from './followAddress';
import { createSitePlayer, type SitePlayer } from './sitePlayer';
import { createTrackLoader } from './trackLoader';

/** Shorter than anybody can leave a video and come back to it. */
const CHECK_MS = 100;
/** The site's own, on each of its pages. */
const ARRIVED_EVENT = 'yt-navigate-finish';
const YT_ACTIVE_ATTR = 'data-kiv-yt-active';

export interface YoutubeAdapterDeps {
  readonly post?: (command: CsCommand) => void;
  /** The video in the address bar. */
  readonly watchId?: () => string | null;
  readonly timeoutMs?: number;
  /** How long the site wants to be left alone once it has refused. */
  readonly retryMs?: number;
  readonly trackLang: () => string;
  /** By this one it is told whether the learner reads a track anyway. */
  readonly nativeLang?: () => string;
  readonly onTracks: (
    videoId: string,
    tracks: readonly TrackInfo[],
    audioLang: string | undefined,
  ) => void;
  /** The track that the learner has chosen. */
  readonly pinned: () => CaptionChoice | null;
  readonly onDetectedLang?: (lang: StudyLang) => void;
}

export interface YoutubeAdapter {
  readonly player: SitePlayer;
  onEpisode(listener: (episode: Episode) => void): void;
  /** An empty text clears it. */
  onStatus(listener: (text: string) => void): void;
  onNotice(listener: (text: string) => void): void;
  /** Another video begins. */
  onClear(listener: () => void): void;
  /** There is nothing to study; told with the spoken language, where it is known. */
  onAbsent(listener: (spoken: string | null) => void): void;
  start(): void;
  stop(): void;
  /** Loads the captions again, after another choice of track or language. */
  reload(): void;
}

/** Listeners of one kind, and what tells them all. */
function createCall<Args extends readonly unknown[]>() {
  const listeners: ((...args: Args) => void)[] = [];
  return {
    add: (listener: (...args: Args) => void) => void listeners.push(listener),
    tell(...args: Args) {
      for (const listener of listeners) listener(...args);
    },
  };
}

/** Tells one announcement of tracks from the next. */
const keyOf = ({ videoId, tracks }: TracksMessage) =>
  `${videoId}|${tracks.map(({ lang, kind }) => `${lang}:${kind}`).join(',')}`;

export function createYoutubeAdapter(
  getPref: () => string,
  deps: YoutubeAdapterDeps,
): YoutubeAdapter {
  const { post = postToHook, watchId = () => youtubeWatchId(location.pathname, location.search) } =
    deps;
  const player = createSitePlayer(post);
  const cache = createCaptionCache(() => sessionStorage);
  const requests = createCaptionRequests({ post, cache, timeoutMs: deps.timeoutMs });
  const statuses = createCall<[string]>();
  const loader = createTrackLoader({
    requests,
    player,
    onStatus: statuses.tell,
    refusedMs: deps.retryMs,
  });
  const episodes = createCall<[Episode]>();
  const notices = createCall<[string]>();
  const clears = createCall<[]>();
  const absences = createCall<[string | null]>();

  const loads = createNewest();
  const life = new AbortController();
  /** The last tracks that were announced. `isOld`: they are to be loaded again, even if they are the same. */
  let announced: { readonly message: TracksMessage; readonly isOld: boolean } | null = null;

  const mark = (isOn: boolean) => document.documentElement?.toggleAttribute(YT_ACTIVE_ATTR, isOn);

  async function load(message: TracksMessage): Promise<void> {
    if (life.signal.aborted) return;
    const isNewest = loads.begin();
    const { videoId, title, tracks } = message;
    const isLive = () => isNewest() && watchId() === videoId;
    if (address.load(videoId)) {
      player.restart();
      mark(false);
      clears.tell();
    }
    const known = tracks.flatMap(({ lang, label, kind }) =>
      kind === 'forced' ? [] : [{ lang, label, kind }],
    );
    deps.onTracks(videoId, known, message.audioLang);

    const choice = choosePrimary(message, {
      pinned: deps.pinned(),
      studyLang: deps.trackLang(),
      nativeLang: deps.nativeLang?.() ?? getPref(),
    });
    if (choice.lang === null) {
      address.nothingToStudy();
      mark(false);
      absences.tell(choice.spoken);
      return;
    }
    if (!choice.isPinned) deps.onDetectedLang?.(choice.lang);
    const { label: language } = langPackOf(choice.lang);
    if (!hasTrack(choice)) return statuses.tell(NO_PRIMARY(language));
    statuses.tell(LOADING_TEXT);
    const secondary = chooseSecondary(message, choice, getPref());
    const primary = await loader.loadPrimary(message, choice, isLive);
    if (!primary || !isLive()) return;
    if (primary.cues.length === 0) return statuses.tell(EMPTY_TRACK(language));

    const emit = (second: Track | null) => {
      if (!isLive()) return;
      statuses.tell('');
      mark(true);
      episodes.tell({ platform: 'youtube', id: videoId, title, primary, secondary: second });
    };
    if (secondary) return loader.loadSecondary(secondary, emit, isLive);
    emit(null);
    if (!choice.sameAsNative) notices.tell(NO_SECONDARY(language));
  }

  function hear(event: MessageEvent): void {
    if (event.source !== window) return;
    const message = parseHookMessage(event.data);
    if (message?.type === 'CAPTION') requests.settle(message);
    if (message?.type === 'TRACKS' && message.platform === 'youtube') takeTracks(message);
  }

  const takeTracks = newestOfEach<TracksMessage>(
    REPORT_GAP_MS,
    () => 'tracks',
    (message) => {
      const isKnown = announced && !announced.isOld && keyOf(announced.message) === keyOf(message);
      // The learner may have left the video while they were held back.
      if (isKnown || watchId() !== message.videoId) return;
      announced = { message, isOld: false };
      void load(message);
    },
  );

  const askForTracks = () => post({ type: 'REQUEST_TRACKS' });

  const loadAgain = () => {
    if (announced) announced = { ...announced, isOld: true };
  };

  const address = followAddress(watchId, {
    onVideo: askForTracks,
    onOther: () => mark(false),
    onLate: () => statuses.tell(WAIT_NOTICE),
    onBack(wasLate) {
      loadAgain();
      if (wasLate) statuses.tell('');
      askForTracks();
    },
    onGone() {
      loadAgain();
      loads.drop();
      mark(false);
    },
  });

  return {
    player,
    onEpisode: episodes.add,
    onStatus: statuses.add,
    onNotice: notices.add,
    onClear: clears.add,
    onAbsent: absences.add,
    start() {
      const { signal } = life;
      addEventListener('message', hear, { signal });
      // On a busy machine the next check comes late.
      document.addEventListener(ARRIVED_EVENT, address.check, { signal });
      const timer = setInterval(address.check, CHECK_MS);
      signal.addEventListener('abort', () => clearInterval(timer));
      askForTracks();
    },
    stop() {
      life.abort();
      loads.drop();
    },
    reload() {
      if (announced && watchId() === announced.message.videoId) void load(announced.message);
    },
  };
}
