import { createContext, useContext } from 'react';
import type { SyncStatusView } from '../../../src/account/accountReplies';
import type { Bridge } from '../../../src/bridge/channels';
import type { SavedLine } from '../../../src/saved';
import type { Observable } from '../../../src/state/observable';
import type { AppearanceStore } from '../stores/appearance';
import type { MasteredExpressions } from '../stores/masteredExpressions';
import type { ShareScreens } from '../stores/share';

/** A place in an episode, or a web page. */
export interface SavedPlace {
  readonly platform: string;
  readonly episodeId: string;
  readonly title?: string;
  readonly ms: number;
  readonly line: number;
  readonly text: string | undefined;
  /** What it is written in, where that is known. */
  readonly lang: string | undefined;
  readonly url?: string;
}

/** What the saved page needs of the application. */
export interface SavedTools {
  readonly reader: Pick<Bridge['reader'], 'item'>;
  readonly saveText: Bridge['fs']['saveText'];
  /** Where the learner's own shortcuts stand. */
  readonly appearance: Pick<AppearanceStore, 'get' | 'subscribe'>;
  readonly known: MasteredExpressions;
  readonly sync: Observable<SyncStatusView | null>;
  /** Goes back to where something was saved. */
  open(place: SavedPlace): void;
  /** Plays lines one after the other. */
  listen(lines: readonly SavedLine[]): void;
  readonly share: Pick<ShareScreens, 'showLine' | 'write'>;
  /** Shows a short text over the page. */
  tell(text: string): void;
}

const Tools = createContext<SavedTools | null>(null);

export const SavedToolsProvider = Tools.Provider;

export function useSavedTools(): SavedTools {
  const tools = useContext(Tools);
  if (!tools) throw new Error('The saved page has no tools');
  return tools;
}
