import type { SyncStatusView } from '../../../src/account/accountReplies';
import type { Bridge } from '../../../src/bridge/channels';
import type { Settings } from '../../../src/settings/allDefaults';
import type { Observable, WritableObservable } from '../../../src/state/observable';
import type { PlayedMedia } from '../kit';
import type { PodcastPlayer, QueueControl } from '../listening';
import type { AppHost } from '../session';
import type { AppearanceStore, DesktopRecord, FloatSettings } from '../stores/appearance';
import type { SidebarLayoutStore } from '../stores/folders';
import type { MasteredExpressions } from '../stores/masteredExpressions';
import type { SessionKind } from '../stores/materialLangs';
import type { ReaderStore } from '../stores/reader';
import type { ShareScreens } from '../stores/share';
import type { StudySession, StudyStore } from '../stores/study';
import type { ParkedStudy, StudyPageParts } from '../study';
import type { Transcriber } from '../transcription';
import type { Navigation } from './navigation';
import type { Opener, PlaceOpeners } from './opener';
import type { Page } from './page';
import type { SavedLineRun } from './savedLineRun';
import type { SearchField } from './searchField';

/** What the application lends to its rooms. */
export interface AppFrame {
  readonly bridge: Bridge;
  /** As they are in force; null until they were read. */
  readonly settings: Observable<Settings | null>;
  readonly appearance: AppearanceStore;
  readonly floatSettings: DesktopRecord<FloatSettings>;
  /** What is subscribed to, and what there is of it. */
  readonly subscriptions: ReaderStore;
  /** How the learner arranged them. */
  readonly folders: SidebarLayoutStore;
  /** Plays episodes outside the study page. */
  readonly player: PodcastPlayer;
  readonly queue: QueueControl;
  /** A study that goes on while pages without one are shown: they then have its bar. */
  readonly parked: WritableObservable<ParkedStudy | null>;
  readonly transcriber: Transcriber;
  /** The colloquial expressions that the learner knows by now. */
  readonly known: MasteredExpressions;
  /** How the account's sync is doing; null without an account, and while nobody knows. */
  readonly sync: Observable<SyncStatusView | null>;
  /** Plays saved lines one after the other. */
  readonly lineRun: SavedLineRun;
  /** Makes a picture of a line. */
  readonly share: Pick<ShareScreens, 'showLine' | 'write'>;
  /** The study that runs, for whoever commands it. */
  readonly study: { readonly store: StudyStore; readonly host: AppHost };
  /** For the pages that show it. */
  readonly studyParts: StudyPageParts;
  readonly navigation: Navigation;
  readonly search: SearchField;
  readonly opener: Opener;
  /** Files are held over the window. */
  readonly isDragging: Observable<boolean>;
  /** The first start or the sign-in stands before the whole window. */
  readonly isCovered: Observable<boolean>;
  /** Somebody is signed in, or the application does without. */
  readonly isSignedIn: Observable<boolean>;
  /** Asks the learner to sign in. */
  signIn(): void;
  /** Offers to subscribe to something. A text is looked up at once. */
  addSubscription(text?: string): void;
  /** Takes over the subscriptions of another application. */
  importSubscriptions(): void;
  /** Shows a short text over the page, until the next one is opened. Null takes it away. */
  tell(text: string | null): void;
}

/** The folders of this machine that were opened lately. */
export interface FolderShelf
  extends Observable<{
    readonly folders: readonly ShelfFolder[];
    /** The one that is shown. */
    readonly openId: string | null;
  }> {
  open(id: string): void;
  /** Goes to the local films; from one of their sources, back to all of them. */
  show(): void;
  /** Lets the learner choose films or a folder, and shows them. */
  pick(kind: 'files' | 'folder'): Promise<void>;
}

interface ShelfFolder {
  readonly id: string;
  readonly name: string;
  /** It was not found. */
  readonly missing: boolean;
  /** What was watched last in it; may be empty. */
  readonly detail: string;
  /** "3/12", where there are several episodes. */
  readonly progress?: string;
}

/** What one subject adds to the application. */
export interface Room {
  readonly pages: readonly Page[];
  /** Opens its kinds of films, articles and the like. */
  readonly openers?: PlaceOpeners;
  /** Starts its kind of study sessions. */
  readonly sessions?: { readonly [Kind in SessionKind]?: () => Promise<StudySession> };
  /** For the sidebar. */
  readonly shelf?: FolderShelf;
  /** What it plays. Of all rooms only one is heard at a time. */
  readonly media?: readonly PlayedMedia[];
}
