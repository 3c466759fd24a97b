// The names that the video site's own pages use, and the hosts they come from. They are the site's,
// and it changes them: whoever finds the view broken looks here first. Only the site itself can tell
// whether they are right; the played site of the tests uses the same ones.

export const HOME = 'https://www.youtube.com/';

/** With everything below them. */
export const SITE_DOMAINS: readonly string[] = ['youtube.com', 'youtu.be'];

/** Signing in leads through these, and through the sign-in host of the account's country. */
export const ACCOUNT_HOSTS: readonly string[] = [
  'accounts.google.com',
  'consent.google.com',
  'myaccount.google.com',
  'gds.google.com',
  'passkeys.google.com',
];

/** The countries' endings of the account provider's domain. */
export const ACCOUNT_COUNTRIES: ReadonlySet<string> = new Set(
  `ad ae al am as at az ba be bf bg bi bj bs bt by ca cat cd cf cg ch ci cl cm cn cv cz de dj dk dm dz ee es
  fi fm fr ga ge gg gl gm gr gy hn hr ht hu ie im iq is it je jo kg ki kz la li lk lt lu lv md me mg mk
  ml mn mu mv mw ne nl no nr nu pl pn ps pt ro rs ru rw sc se sh si sk sm sn so sr st td tg tl tm tn to
  tt vu ws co.ao co.bw co.ck co.cr co.id co.il co.in co.jp co.ke co.kr co.ls co.ma co.mz co.nz co.th
  co.tz co.ug co.uk co.uz co.ve co.vi co.za co.zm co.zw com.af com.ag com.ar com.au com.bd com.bh com.bn
  com.bo com.br com.bz com.co com.cu com.cy com.do com.ec com.eg com.et com.fj com.gh com.gi com.gt
  com.hk com.jm com.kh com.kw com.lb com.ly com.mm com.mt com.mx com.my com.na com.ng com.ni com.np
  com.om com.pa com.pe com.pg com.ph com.pk com.pr com.py com.qa com.sa com.sb com.sg com.sl com.sv
  com.tj com.tr com.tw com.ua com.uy com.vc com.vn`.split(/\s+/),
);

/** The element id of the player. It has the site's player functions, too. */
export const MOVIE_PLAYER_ID = 'movie_player';
/** The player's class while an advertisement plays, in the video's own element. */
export const AD_SHOWING_CLASS = 'ad-showing';

export const SELECTORS = {
  /** The switch inside the button says whether it is on. */
  autoplay: '.ytp-autonav-toggle-button',
  channelLink: 'ytd-watch-metadata ytd-channel-name a',
  /** Names the channel of the first video only, since the document stays. */
  channelName: 'link[itemprop="name"]',
  unavailable: 'ytd-watch-flexy[player-unavailable]',
  playerError: `#${MOVIE_PLAYER_ID} .ytp-error`,
} as const;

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
