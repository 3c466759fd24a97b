// Reads from the site's page how its player does, for the study in the application page.

import { parseYoutubeUrl, youtubeWatchId } from '../../src/youtube/address';
import { SELECTORS } from '../../src/youtube/siteNames';
import type { WebEvent } from '../../src/youtube/viewMessages';
import type { YoutubeAdapter } from './captions';
import { readPlayability } from './mainWorld';
import { createPictureQuality } from './pictureQuality';
import { createAutoplayStopper } from './stopAutoplay';

const TICK_MS = 80;
/** To ask the player for its response is costly: it builds all of it anew. */
const PROBE_EVERY = 8;

interface Probe {
  readonly id: string;
  readonly blocked: boolean;
  readonly channel: string;
  readonly channelId: string | null;
}

export interface PlayerReports {
  start(): void;
  /** Tells at once which video is shown, before anything else is said of it. */
  report(): void;
  /** The learner has chosen a picture quality for this video. */
  pickQuality(level: string): void;
}

/** The same form as the application knows channels by. */
function channelIdOf(link: HTMLAnchorElement | null): string | null {
  const target = link && parseYoutubeUrl(link.href);
  if (!target || 'videoId' in target) return null;
  if ('channelId' in target) return target.channelId;
  return target.path.startsWith('/@') ? target.path.slice(1) : null;
}

function probe(id: string): Probe {
  const status = readPlayability();
  const link = document.querySelector<HTMLAnchorElement>(SELECTORS.channelLink);
  const named = document.querySelector(SELECTORS.channelName)?.getAttribute('content');
  return {
    id,
    // The page itself shows its errors late, and only when they can be seen.
    blocked:
      (status !== null && status !== 'OK') ||
      document.querySelector(`${SELECTORS.unavailable}, ${SELECTORS.playerError}`) !== null,
    channel: link?.textContent.trim() || named || '',
    channelId: channelIdOf(link),
  };
}

export function createPlayerReports(
  player: YoutubeAdapter['player'],
  send: (event: WebEvent) => void,
): PlayerReports {
  let tick = 0;
  let wasWatching = false;
  let probed: Probe | null = null;
  const quality = createPictureQuality(send);
  const stopAutoplay = createAutoplayStopper();

  function report(): void {
    const id = youtubeWatchId(location.pathname, location.search);
    // One more tick tells that a video has been left.
    if (!id && !wasWatching) return;
    wasWatching = id !== null;
    tick += 1;
    if (id) {
      stopAutoplay();
      if (probed?.id !== id || tick % PROBE_EVERY === 0) probed = probe(id);
    }
    const video = player.video();
    const ad = player.isAdShowing();
    const duration = video?.duration ?? 0;
    send({
      type: 'tick',
      t: player.now(),
      at: Date.now(),
      paused: video?.paused ?? true,
      rate: video?.playbackRate ?? 1,
      ad,
      dur: !ad && Number.isFinite(duration) ? duration : 0,
      id,
      muted: video?.muted ?? false,
      volume: video?.volume ?? 1,
      blocked: probed?.blocked ?? false,
      channel: probed?.channel ?? '',
      channelId: probed?.channelId ?? null,
    });
    // The application forgets the levels whenever a tick names another video, or none.
    quality.report(id);
  }

  return {
    start: () => void setInterval(report, TICK_MS),
    report,
    pickQuality: quality.pick,
  };
}
