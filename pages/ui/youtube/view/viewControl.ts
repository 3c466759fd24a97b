import type { Bridge } from '../../../../src/bridge/channels';
import type { Cue } from '../../../../src/core/cue';
import type { Episode } from '../../../../src/core/episode';
import type { Settings } from '../../../../src/settings/allDefaults';
import { currentStudyLang } from '../../../../src/settings/studyLang';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { isCaptionFailure } from '../../../../src/youtube/captionTexts';
import { HOME } from '../../../../src/youtube/siteNames';
import type {
  CaptionChoice,
  WebEvent,
  WebNav,
  WebPrefs,
  WebTick,
} from '../../../../src/youtube/viewMessages';
import type { PlayedMedia } from '../../kit';
import {
  createStudyFeed,
  type SourceAdapter,
  type StudyHost,
  type VideoMaskEvents,
} from '../../session';
import { volumeStore } from '../../stores/volume';
import { createRemoteClock } from './remoteClock';
import { SiteMedia } from './siteMedia';
import { type CaptionChooser, createCaptionChooser } from './switchCaptions';
import { createVideoTranscript, type VideoTranscript } from './videoTranscript';
import { isAskingPage, NEW_VIDEO, type ViewState, videoTitleOf } from './viewState';

interface VideoStart {
  readonly id: string;
  readonly ms: number;
}

/** The view of the video site, as this page drives it and knows it. */
export interface ViewControl extends Observable<ViewState> {
  readonly media: PlayedMedia;
  readonly captions: Pick<
    CaptionChooser,
    'switchTo' | 'choose' | 'forget' | 'lookAt' | 'setWatching'
  >;
  readonly transcript: VideoTranscript;
  /** `start` says more exactly than the address where a video begins. */
  open(address: string, start?: VideoStart): void;
  /** Tries the last address again. */
  reopen(): void;
  /** Shows the site, where it stands or from its start. */
  home(): void;
  /** Ends the video, and returns to the page before it. */
  leave(): void;
  back(): void;
  /** Loads the subtitles again. */
  retrySubtitles(): void;
  setQuality(level: string): void;
  readonly createVideoMask: NonNullable<StudyHost['createVideoMask']>;
  createAdapter(settings: () => Settings): SourceAdapter;
}

const VOLUME_SLACK = 0.005;
/** An address only has whole seconds. */
const START_SLACK_MS = 1000;

export function createViewControl({
  web,
  reader,
}: {
  readonly web: Bridge['web'];
  readonly reader: Parameters<typeof createVideoTranscript>[0]['reader'];
}): ViewControl {
  const clock = createRemoteClock(web.command);
  const media = new SiteMedia(clock);
  const feed = createStudyFeed(clock.player);
  const state = createObservable<ViewState>({
    ...NEW_VIDEO,
    watchId: null,
    hasFailed: false,
    isAsking: false,
    canBack: false,
  });

  let lastAddress = HOME;
  let episode: Episode | null = null;
  let status = '';
  let isAbsent = false;
  let isBlocked = false;
  let isAdOn = false;
  /** The volume of this video has been looked at. */
  let isHeard = false;
  /** Where the video that is opened begins, until it has. */
  let start: VideoStart | null = null;
  let prefs: WebPrefs | null = null;
  let maskEvents: VideoMaskEvents | null = null;

  const isTranscript = () => state.get().using === 'whisper' && episode !== null;

  function phase(): ViewState['phase'] {
    if (isBlocked) return 'blocked';
    if (episode) return 'ready';
    if (isAbsent) return 'absent';
    return isCaptionFailure(status) ? 'failed' : 'loading';
  }
  const showPhase = (more: Partial<ViewState> = {}) =>
    state.patch({ ...more, phase: phase(), subsError: isCaptionFailure(status) ? status : '' });

  function dropEpisode() {
    episode = null;
    status = '';
    isAbsent = false;
  }

  function takeLines(cues: readonly Cue[]) {
    const { watchId, title } = state.get();
    if (watchId === null) return;
    const lang =
      captions.spokenLang() ?? captions.chosenLang() ?? prefs?.studyLang ?? currentStudyLang();
    const primary = { lang, label: '转写', cues, kind: 'manual' } as const;
    status = '';
    isAbsent = false;
    episode = {
      platform: 'youtube',
      id: watchId,
      title: title || 'YouTube',
      primary,
      secondary: null,
    };
    showPhase({ using: 'whisper' });
    captions.takeLines(lang);
    feed.tell().episode(episode);
  }

  const transcript = createVideoTranscript({
    reader,
    state,
    spokenLang: () => captions.spokenLang(),
    onLines: takeLines,
    onFailure(reason) {
      // Where there are no subtitles, the page itself tells it.
      if (episode) feed.tell().notice(reason || '转写没做完');
    },
  });
  const captions = createCaptionChooser({
    state,
    pin(choice: CaptionChoice | null) {
      const track = choice && { lang: choice.lang, kind: choice.kind };
      web.command({ type: 'track', track });
      if (!track) return;
      dropEpisode();
      showPhase({ using: track });
    },
    studyTranscript: () => void transcript.look(true),
  });

  /** Whatever is known belongs to one video. */
  function enter(watchId: string | null) {
    if (watchId === state.get().watchId) return;
    dropEpisode();
    isBlocked = false;
    isHeard = false;
    captions.reset();
    state.patch({ ...NEW_VIDEO, watchId });
    // Whoever hears of the change may still ask how far the last one was.
    clock.reset();
  }

  function takeTick(tick: WebTick) {
    enter(tick.id);
    clock.apply(tick);
    // Before its video is there, the player has no volume that could be set.
    const hasVideo = tick.dur > 0 || tick.ad || !tick.paused;
    if (tick.id !== null && hasVideo && !isHeard) {
      isHeard = true;
      const volume = volumeStore.get();
      if (Math.abs(tick.volume - volume) > VOLUME_SLACK) clock.setVolume(volume);
    }
    if (start?.id === tick.id && tick.dur > 0) {
      const early = start.ms - tick.t;
      if (early > 0 && early < START_SLACK_MS) clock.player.seek(start.ms);
      start = null;
    }
    media.follow();
    state.patch({ channel: tick.channel, channelId: tick.channelId ?? null });
    captions.takeChannel();
    if (tick.ad !== isAdOn) {
      isAdOn = tick.ad;
      feed.tell().ad(isAdOn);
    }
    if (tick.blocked !== isBlocked) {
      isBlocked = tick.blocked;
      showPhase();
    }
  }

  function takeEpisode(next: Episode) {
    if (isTranscript()) return;
    episode = next;
    isAbsent = false;
    const { lang, kind } = next.primary;
    showPhase({ title: next.title, using: { lang, kind: kind === 'asr' ? 'asr' : 'manual' } });
    if (state.get().transcript.state === 'none') void transcript.look(false);
    captions.takeLines(lang);
    feed.tell().episode(next);
  }

  function takeAbsence() {
    if (isTranscript()) return;
    dropEpisode();
    isAbsent = true;
    showPhase();
    void transcript.look(true);
    feed.tell().absent();
  }

  function takeClearing() {
    // Where the same video was opened again, its page has forgotten what was set and chosen.
    isHeard = false;
    if (isTranscript()) return;
    dropEpisode();
    // Until now the player may have told of the video before.
    clock.reset();
    captions.reset();
    showPhase({ using: null });
    feed.tell().clear();
    // With the episode the session has forgotten the advertisement that runs before the next one.
    if (isAdOn) feed.tell().ad(true);
  }

  function takeEvent(event: WebEvent) {
    switch (event.type) {
      case 'tick':
        return takeTick(event);
      case 'episode':
        return takeEpisode(event.episode);
      case 'status':
        if (isTranscript()) return;
        status = event.text;
        showPhase();
        return feed.tell().status(status);
      case 'notice':
        return feed.tell().notice(event.text);
      case 'clear':
        return takeClearing();
      case 'absent':
        return takeAbsence();
      case 'quality':
        return state.patch({ quality: { levels: event.levels, current: event.current } });
      case 'tracks':
        if (event.id === state.get().watchId) captions.takeTracks(event.tracks, event.audioLang);
        return;
      case 'mask':
        return maskEvents?.onChange(event.box, event.done);
      case 'maskClose':
        return maskEvents?.onClose();
      case 'press':
        // As a click in the page does. A button that kept the focus would take the next Space.
        return (document.activeElement as HTMLElement | null)?.blur();
      case 'ad': // the ticks tell it
        return;
    }
  }

  function takeNav({ url, watchId, title, failed, canBack }: WebNav) {
    if (url) lastAddress = url;
    // A new page still has the title of the one before.
    const isNew = watchId !== state.get().watchId;
    // A page that could not be loaded shows no video.
    enter(failed ? null : watchId);
    state.patch({
      hasFailed: failed,
      isAsking: isAskingPage(url),
      canBack,
      title: episode?.title ?? (isNew ? '' : videoTitleOf(title)),
    });
  }

  web.onNav(takeNav);
  web.onEvent(takeEvent);

  function open(address: string, from?: VideoStart) {
    lastAddress = address;
    start = from ?? null;
    state.patch({ hasFailed: false, isAsking: false });
    web.open(address);
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    media,
    captions,
    transcript,
    open,
    reopen: () => open(lastAddress),
    // Not the methods themselves: a button would pass its event on, which can't be sent.
    home: () => web.home(),
    leave: () => web.leave(),
    back: () => web.back(),
    retrySubtitles() {
      status = '';
      showPhase();
      web.command({ type: 'reload' });
    },
    setQuality: (level) => web.command({ type: 'quality', level }),
    createVideoMask(events) {
      maskEvents = events;
      return {
        update: ({ x, y, width, height, on }) =>
          web.command({ type: 'mask', state: { x, y, width, height, on } }),
        destroy() {
          if (maskEvents === events) maskEvents = null;
          web.command({ type: 'mask', state: { x: 0, y: 0, width: 0, height: 0, on: false } });
        },
      };
    },
    createAdapter(settings) {
      function currentPrefs(): WebPrefs {
        const { nativeLang, studyLang } = settings();
        prefs = { nativeLang, studyLang: captions.wantedLang() ?? studyLang };
        return prefs;
      }
      return feed.createAdapter({
        onStart(session) {
          web.command({ type: 'prefs', prefs: currentPrefs() });
          if (isAbsent) session.absent();
          else if (status) session.status(status);
          if (episode) session.episode(episode);
          if (isAdOn) session.ad(true);
        },
        onReload() {
          web.command({ type: 'reload', prefs: currentPrefs() });
          // The view has the site's lines, and not the transcript that is studied.
          if (!episode || !isTranscript()) return;
          captions.takeLines(episode.primary.lang);
          feed.tell().episode(episode);
        },
      });
    },
  };
}
