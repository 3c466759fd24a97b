import type { ReactNode } from 'react';
import type { PlayedMedia, WindowLayout } from '../kit';

/**
 * What each page is opened with, by its name. A room adds its own in the file of its page:
 *
 *     declare module '../frame/page' {
 *       interface Routes { show: { readonly feedUrl: string } }
 *     }
 */
export interface Routes {
  /** Before the first page. */
  blank: undefined;
}
export type PageName = keyof Routes;

/** The kinds of study sessions. One of them runs at any time. */
export type SessionKind = 'local' | 'youtube' | 'article';

/** Where a page is drawn. Sizes are in pixels. */
export interface PageView {
  readonly layout: WindowLayout;
  /** What the page and the bar at its foot have together. */
  readonly width: number;
  readonly height: number;
  /** The foot of the window, for the page's own bar. */
  readonly foot: Element | null;
  /** The window's own buttons lie over the page's corner. */
  readonly lights: boolean;
}

/** One page of the application. `route` is what it was opened with. */
export interface Page<Name extends PageName = PageName> {
  readonly name: Name;
  /** The study session that runs meanwhile; films' when absent. */
  readonly session?: SessionKind;
  /** Given where something is studied: what plays it. Back never leads to such a page. */
  readonly media?: PlayedMedia;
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
