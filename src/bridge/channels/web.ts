import type { StageRect, WebCommand, WebEvent, WebNav } from '../../youtube/viewMessages';
import { event, send } from '../channel';

/** The view of the video site, as the application page drives it. */
export const web = {
  /** Opens an address of the site, and nothing else. */
  open: send<[address: string]>('web:open'),
  /** Shows the site: the page it stands on, or its home page. */
  home: send('web:home'),
  /** Pauses the video and returns to the page before it. */
  leave: send('web:leave'),
  /** To the last page that is no video. */
  back: send('web:back'),
  /** Places the view over the page; null puts it away, and soon pauses it. */
  stage: send<[rect: StageRect | null]>('web:stage'),
  command: send<[command: WebCommand]>('web:cmd'),
  onEvent: event<[event: WebEvent]>('web:event'),
  onNav: event<[nav: WebNav]>('web:nav'),
};

/** What the script in the view has. The host trusts it no more than the site itself. */
export const webView = {
  report: send<[event: WebEvent]>('web:event'),
  onCommand: event<[command: WebCommand]>('web:cmd'),
};

/** Questions of that script, which waits for the answer. */
export const WEB_QUESTIONS = {
  prefs: 'web:prefs',
  adblock: 'web:adblock',
  /** An interface text, in the interface's language. */
  uiText: 'web:uiText',
} as const;
