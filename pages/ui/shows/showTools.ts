import { createContext, useContext } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import type { SourceKind } from '../../../src/reader/records';
import type { Observable } from '../../../src/state/observable';
import type { PodcastPlayer } from '../listening';
import type { ReaderStore } from '../stores/reader';
import type { Recommendation } from './recommended/recommendations';

/** A show as it is first heard of, before anybody has looked into it. */
export interface ShowRef {
  readonly feedUrl: string;
  readonly kind: SourceKind;
  readonly title: string;
  readonly imageUrl: string | null;
  /** Of its texts, where that is known; the studied one by default. */
  readonly lang?: string;
}

/** What can be done with a show, subscribed to or not, from whichever page. */
export interface ShowTools {
  readonly reader: Pick<
    Bridge['reader'],
    | 'browse'
    | 'browseMore'
    | 'adoptEpisode'
    | 'subscribe'
    | 'topShows'
    | 'podcastGenres'
    | 'searchShows'
  >;
  readonly player: PodcastPlayer;
  readonly subscriptions: ReaderStore;
  /**
   * For a study language; without what is subscribed to. `hear` is told what there is so far, where
   * that takes long.
   */
  recommendations(
    lang: string,
    hear?: (soFar: readonly Recommendation[]) => void,
  ): Promise<readonly Recommendation[]>;
  readonly isSignedIn: Observable<boolean>;
  signIn(): void;
  /** Opens the page of a show. */
  open(show: ShowRef): void;
  /** Opens a subscription, by its source's key. */
  openSource(sourceKey: string): void;
  /** Opens an address in the system's browser. */
  openUrl(address: string): void;
  /** Opens a video for study; null where nothing here shows videos. */
  watcher(): ((address: string) => void) | null;
}

export const ShowToolsContext = createContext<ShowTools | null>(null);

export function useShowTools(): ShowTools {
  const tools = useContext(ShowToolsContext);
  if (!tools) throw new Error('Shows can only be looked into inside the application');
  return tools;
}
