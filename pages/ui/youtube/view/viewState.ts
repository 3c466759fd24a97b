import type { VideoTranscribeStatus } from '../../../../src/reader/records';
import { HOME } from '../../../../src/youtube/siteNames';
import type { CaptionChoice, TrackInfo } from '../../../../src/youtube/viewMessages';
import type { LangChoice, LangScope } from '../../stores/chosenCaptions';

/** How far the video's subtitles are. */
export type SubtitlePhase =
  | 'loading'
  | 'ready'
  /** There are none in a language that can be studied. */
  | 'absent'
  | 'failed'
  /** The video can't be played here. */
  | 'blocked';

/** What this page knows of the view. */
export interface ViewState {
  /** Null while the site shows no video. */
  readonly watchId: string | null;
  readonly title: string;
  readonly channel: string;
  readonly channelId: string | null;
  readonly phase: SubtitlePhase;
  /** Why there are no subtitles, in the phase `failed`. */
  readonly subsError: string;
  /** The site's page could not be loaded. */
  readonly hasFailed: boolean;
  /** The site asks for something first, on a page of its own: a consent or a sign-in. */
  readonly isAsking: boolean;
  /** There is a page to go back to that is no video. */
  readonly canBack: boolean;
  readonly quality: { readonly levels: readonly string[]; readonly current: string } | null;
  /** What is said is written down on this machine. */
  readonly transcript: VideoTranscribeStatus;
  readonly tracks: readonly TrackInfo[];
  /** The subtitles that are studied. */
  readonly using: CaptionChoice | 'whisper' | null;
  /** What a choice of subtitles holds for, and the one that was made earlier. */
  readonly scope: LangScope | null;
  readonly remembered: LangChoice | null;
}

export const NEW_VIDEO = {
  title: '',
  channel: '',
  channelId: null,
  phase: 'loading',
  subsError: '',
  quality: null,
  transcript: { state: 'none' },
  tracks: [],
  using: null,
  scope: null,
  remembered: null,
} as const satisfies Partial<ViewState>;

const SITE_HOST = new URL(HOME).host;

export function isAskingPage(address: string): boolean {
  const url = URL.parse(address);
  return url?.protocol === 'https:' && url.host !== SITE_HOST;
}

/** A page's title without the number of news and the site's name. */
export const videoTitleOf = (pageTitle: string): string =>
  pageTitle.replace(/^\(\d+\)\s*/, '').replace(/ - YouTube$/, '');
