// Reads from the site's page how its player does, for the study in the application page.

import { parseYoutubeUrl, youtubeWatchId } from '../../src/youtube/address';
import { SELECTORS } from '../../src/youtube/siteNames';
import type { WebEvent } from '../../src/youtube/viewMessages';
import type { YoutubeAdapter } from './captions';
import { readPlayability, readQualityLevels, setQuality } from './mainWorld';

const TICK_MS = 80;
/** To ask the player for its response is costly: it builds all of it anew. */
const PROBE_EVERY = 8;
const QUALITY_EVERY = 12;
const AUTOPLAY_CLICK_MS = 1000;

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
  let autoplayClickedAt = 0;
  const quality = { id: '', picked: 'auto', lastSent: '', wait: 0 };

  /** The site would go on to a video of its own choice. */
  function stopAutoplay(): void {
    const toggle = document.querySelector(SELECTORS.autoplay);
    const isOn = toggle?.getAttribute('aria-checked') === 'true';
    if (!isOn || Date.now() - autoplayClickedAt < AUTOPLAY_CLICK_MS) return;
    const button = toggle.closest('button');
    // While the site hides it, it is always on, and no click changes it. Our own styles hide the
    // controls around it.
    if (!button || getComputedStyle(button).display === 'none') return;
    autoplayClickedAt = Date.now();
    button.click();
  }

  function reportQuality(id: string): void {
    const isNew = quality.id !== id;
    if (isNew) Object.assign(quality, { id, picked: 'auto', lastSent: '', wait: 0 });
    if (quality.wait > 0) {
      quality.wait -= 1;
      return;
    }
    quality.wait = QUALITY_EVERY - 1;
    const offered = readQualityLevels();
    if (offered.length === 0) return;
    // The site takes the level of the last video for the viewer's lasting choice.
    if (quality.lastSent === '' && quality.picked === 'auto') setQuality('auto');
    const levels = offered.includes('auto') ? offered : [...offered, 'auto'];
    const current = levels.includes(quality.picked) ? quality.picked : 'auto';
    const event: WebEvent = { type: 'quality', levels, current };
    const text = JSON.stringify(event);
    if (text === quality.lastSent) return;
    quality.lastSent = text;
    send(event);
  }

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
    if (id) reportQuality(id);
    else quality.id = '';
  }

  return {
    start: () => void setInterval(report, TICK_MS),
    report,
    pickQuality(level) {
      quality.picked = level;
      quality.wait = 0;
      setQuality(level);
    },
  };
}
