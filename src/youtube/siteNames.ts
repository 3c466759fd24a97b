// The names that the video site's own pages use, and the hosts they come from. They are the site's,
// and it changes them: whoever finds the view broken looks here first, and then at what is hidden around a
// video. Only the site itself can tell whether they are right; the played site of the tests uses the same
// ones.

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
