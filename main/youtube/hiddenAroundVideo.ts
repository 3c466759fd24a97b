// What the application hides of the video site's page while a video is studied, by the site's own names.

import { MOVIE_PLAYER_ID } from '../../src/youtube/siteNames';

/** Beside the player. Its parents `#primary` and `#player` must stay. */
const PAGE_PARTS = [
  '#masthead-container',
  '#watch-page-skeleton',
  '#secondary',
  '#below',
  '#related',
  '#comments',
  '#chat-container',
  '#chat',
  '#panels',
  'ytd-miniplayer',
  'tp-yt-app-drawer',
  '#fixed-side-menu',
  'yt-side-rail-view-model',
];

/** Whatever the application has controls of its own for. The button that skips advertisements stays. */
const PLAYER_PARTS = [
  '.caption-window',
  '.ytp-caption-window-container',
  '.ytp-caption-segment',
  '.ytp-chrome-top',
  '.ytp-chrome-bottom',
  '.ytp-gradient-top',
  '.ytp-gradient-bottom',
  '.ytp-overlays-container',
  '.ytp-overlay-top-left',
  '.ytp-overlay-top-right',
  '.ytp-overlay-bottom-right',
  '.ytp-fullscreen-quick-actions',
  '.ytp-fullscreen-grid',
  '.ytp-fullscreen-metadata',
  '.ytp-fullscreen-button',
  '.ytp-size-button',
  '.ytp-miniplayer-button',
  '.ytp-autonav-toggle-button',
  '.ytp-large-play-button',
  '.ytp-bezel',
  '.ytp-bezel-text-wrapper',
  '.ytp-watermark',
  '.ytp-ce-element',
  '.ytp-endscreen-content',
  '.html5-endscreen',
  '.ytp-videowall-still',
  '.ytp-modern-videowall-still',
  '.ytp-pause-overlay',
  '.ytp-pause-overlay-container',
  '.ytp-cards-teaser',
  '.ytp-cards-button',
  '.iv-branding',
  '.annotation',
  '.ytp-paid-content-overlay',
  '.ytp-suggested-action',
  '.ytp-featured-product',
  '.ytp-tooltip',
  '.ytp-popup',
  '.ytp-contextmenu',
  '.ytp-progress-bar-container',
  '.ytp-heat-map-container',
  '.ytp-chapters-container',
  '.ytp-timed-markers-container',
  '.ytp-scrubber-container',
  '.ytp-scrubber-button',
  '.ytp-storyboard-framepreview',
  '.ytp-fine-scrubbing-container',
  '.ytp-time-display',
  '.ytp-ad-persistent-progress-bar-container',
];

/** The element of the bar over burnt-in subtitles; our own. */
const VIDEO_MASK_TAG = 'kiv-video-mask';

/** Asks new visitors before any video plays, so it must lie over the player. */
const CONSENT_DIALOG = 'ytd-consent-bump-v2-lightbox';

/** Makes the player fill a watch page, and hides everything that the application replaces. */
export const WATCH_CSS = `
html, body { background: #000 !important; overflow: hidden !important; }
${[...PAGE_PARTS, ...PLAYER_PARTS.map((part) => `#${MOVIE_PLAYER_ID} ${part}`)].join(',\n')} {
  display: none !important;
}
#page-manager { margin-top: 0 !important; }
#${MOVIE_PLAYER_ID} {
  position: fixed !important;
  inset: 0 !important;
  width: 100% !important;
  height: 100% !important;
  max-width: none !important;
  max-height: none !important;
  border-radius: 0 !important;
  z-index: 2147483000 !important;
}
#cinematics, #cinematics * {
  position: fixed !important;
  inset: 0 !important;
  width: 100% !important;
  height: 100% !important;
}
${VIDEO_MASK_TAG} { z-index: 2147483001 !important; }
${CONSENT_DIALOG}, ${CONSENT_DIALOG} > * { z-index: 2147483002 !important; }
`;
