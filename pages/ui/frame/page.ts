import type { ReactNode } from 'react';
import type { Observable } from '../../../src/state/observable';
import type { PlayedMedia, WindowLayout } from '../kit';
import type { ShowRef } from '../shows';
import type { SessionKind } from '../stores/materialLangs';
import type { ReaderView } from '../stores/reader';

/**
 * What each page is opened with, by its name. Those that the frame itself leads to stand here. A room
 * adds further ones in the file of its page:
 *
 *     declare module '../frame/page' {
 *       interface Routes { show: { readonly feedUrl: string } }
 *     }
 */
export interface Routes {
  /** Before the first page. */
  blank: undefined;
  /** The subscriptions: home, or one of them. */
  reader: ReaderView;
  /** A podcast, a channel or a site, subscribed to or not. */
  show: ShowRef;
  podcasts: undefined;
  books: undefined;
  /** Channels of the video site. */
  channels: undefined;
  netflix: undefined;
  /** The video site. */
  youtube: undefined;
  /** Films of this machine: the start page, or the source that was opened. */
  local: undefined;
  saved: undefined;
  /** What is looked for stands in the top bar. */
  search: undefined;
}
export type PageName = keyof Routes;

/** Something that can be shown and hidden. */
interface ShownPart {
  readonly isOn: boolean;
  readonly toggle: () => void;
}

/** Where a page is drawn. Sizes are in pixels. */
export interface PageView {
  readonly layout: WindowLayout;
  readonly width: number;
  /** The bar at the foot spans the window. */
  readonly barWidth: number;
  /** What the page and the bar at its foot have together. */
  readonly height: number;
  /** The foot of the window, for the page's own bar. */
  readonly foot: Element | null;
  /** The window's own buttons lie over the page's corner. */
  readonly lights: boolean;
  /** For pages with a bar of their own. Absent while it can't be shown. */
  readonly sidebar?: ShownPart;
  /** For pages with a bar of their own. */
  readonly settings: ShownPart;
}

/** What is studied, as the small player names it. */
export interface StudySubject {
  readonly title: string;
  readonly cover?: string | null;
}

/** One page of the application. `route` is what it was opened with. */
export interface Page<Name extends PageName = PageName> {
  readonly name: Name;
  /** The window's bar with search, Back and Forward stands above it; else it brings its own bar. */
  readonly topBar?: true | Observable<boolean>;
  /** The study session that runs meanwhile, for what the page shows; films' when absent. */
  readonly session?: SessionKind;
  /** Given where something is studied: what plays it. Back never leads to such a page. */
  readonly media?: PlayedMedia;
  readonly subject?: Observable<StudySubject>;
  /** Runs before the page is shown, also when it is opened anew. */
  open?(route: Routes[Name]): void;
  /** Runs before another page is shown: saves the position, and silences what is not to go on. */
  leave?(): void;
  /** A step back inside the page, or to the page that it belongs to. Answers whether there was one. */
  back?(): boolean;
  /** What Back and Forward know it by; null keeps it out of them. Its name when absent. */
  keyOf?(route: Routes[Name]): string | null;
  render(route: Routes[Name], view: PageView): ReactNode;
}
