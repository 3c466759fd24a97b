// Runs in every page of the video site's view, in a world that the site can't see.
import { ipcRenderer, webFrame } from 'electron';
import { WEB_QUESTIONS, webView } from '../../src/bridge/channels/web';
import { newestOfEach } from '../../src/state/newestOfEach';
import type { VideoMask } from '../../src/videoMask';
import { HOME } from '../../src/youtube/siteNames';
import {
  type AdblockCosmetics,
  type CaptionChoice,
  DEFAULT_WEB_PREFS,
  fitTracks,
  REPORT_GAP_MS,
  reportKind,
  type WebCommand,
  type WebEvent,
  type WebPrefs,
} from '../../src/youtube/viewMessages';
import { createYoutubeAdapter } from './captions';
import { runHook, runScript } from './mainWorld';
import { createMask } from './maskMessages';
import { createPlayerReports } from './playerReports';

/**
 * Mapping over every command type makes the compiler demand a handler here as soon as a command is
 * added to WebCommand.
 */
type Actions = {
  readonly [Type in WebCommand['type']]: (command: Extract<WebCommand, { type: Type }>) => void;
};

/**
 * Adapter callbacks, player reports and the mask all share this one sender, so the gap and the
 * kinds apply across them.
 */
const send = newestOfEach<WebEvent>(REPORT_GAP_MS, reportKind, (event) =>
  ipcRenderer.send(webView.report.name, event),
);

function hideAdvertisements(): void {
  // A synchronous question holds up this script until the answer is there, so the styles go in
  // before anything below runs.
  const found: AdblockCosmetics | null = ipcRenderer.sendSync(WEB_QUESTIONS.adblock, location.href);
  if (!found) return;
  webFrame.insertCSS(found.styles, { cssOrigin: 'user' });
  for (const script of found.scripts) {
    // Each script has its own catch, so one that rejects doesn't keep the later ones from running.
    runScript(script).catch((error) => console.warn('[Tessaline] 去广告脚本出错：', error));
  }
}

function start(): void {
  runHook();
  hideAdvertisements();
  // Reassigned by commands. The adapter gets functions that read it, so it sees new languages
  // without being made again.
  let prefs: WebPrefs = ipcRenderer.sendSync(WEB_QUESTIONS.prefs) ?? DEFAULT_WEB_PREFS;
  /** The video whose tracks are known. */
  let tracksOf = '';
  // The video's id is kept with the choice, so a track picked for one video isn't applied to the
  // next.
  let pinned: { readonly id: string; readonly track: CaptionChoice } | null = null;

  const adapter = createYoutubeAdapter(() => prefs.nativeLang, {
    trackLang: () => prefs.studyLang,
    onTracks(id, tracks, audioLang) {
      // Set before anything is reported, because `pinned` and the `track` command compare against
      // it.
      tracksOf = id;
      reports.report();
      send({ type: 'tracks', id, tracks: fitTracks(tracks), ...(audioLang && { audioLang }) });
    },
    pinned: () => (pinned?.id === tracksOf ? pinned.track : null),
  });
  adapter.onEpisode((episode) => send({ type: 'episode', episode }));
  adapter.onStatus((text) => send({ type: 'status', text }));
  adapter.onNotice((text) => send({ type: 'notice', text }));
  adapter.onClear(() => send({ type: 'clear' }));
  adapter.onAbsent(() => send({ type: 'absent' }));
  adapter.start();

  const { player } = adapter;
  const reports = createPlayerReports(player, send);
  reports.start();

  let mask: VideoMask | undefined;

  const obey: Actions = {
    seek: ({ ms }) => player.seek(ms),
    play: player.play,
    pause: player.pause,
    // Pauses every media element in the document, not just the player's video.
    hush() {
      for (const media of document.querySelectorAll<HTMLMediaElement>('video, audio'))
        media.pause();
    },
    rate: ({ rate }) => player.setRate(rate),
    resize: () => dispatchEvent(new Event('resize')),
    quality: ({ level }) => reports.pickQuality(level),
    track({ track }) {
      // With tracks known for video A, a choice is stored as A's; when B's tracks arrive,
      // `pinned()` gives null. A null track, or no known tracks yet, clears the choice.
      pinned = track && tracksOf ? { id: tracksOf, track } : null;
      adapter.reload();
    },
    reload(command) {
      prefs = command.prefs ?? prefs;
      adapter.reload();
    },
    muted({ on }) {
      const video = player.video();
      if (video) video.muted = on;
    },
    volume({ value }) {
      const video = player.video();
      if (video) video.volume = value;
    },
    prefs(command) {
      // The old languages are taken out before `prefs` is replaced; only a change in one of them
      // is worth loading the captions again.
      const { nativeLang, studyLang } = prefs;
      prefs = command.prefs;
      if (prefs.nativeLang !== nativeLang || prefs.studyLang !== studyLang) adapter.reload();
    },
    mask({ state }) {
      // The mask is made when first switched on and then kept. Switching it off before that does
      // nothing.
      if (state.on) mask ??= createMask(send);
      mask?.update(state);
    },
  };
  // The cast is needed because the compiler can't pair a handler with its command. An unknown type
  // finds no handler and is ignored.
  ipcRenderer.on(webView.onCommand.name, (_event, command: WebCommand) =>
    (obey[command.type] as (command: WebCommand) => void)?.(command),
  );
}

// Sign-in pages are none of our business.
if (location.host === new URL(HOME).host) start();
