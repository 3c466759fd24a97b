/*
 * Builds the long-lived parts of the application and ties them together into the one object that
 * the window is drawn from. The order of the steps follows their needs: the settings tools and the
 * share screens go into the study, the study's host tells the queue whether it is busy, and the
 * subscribe screens serve the search field and whatever is dropped or pasted. Call it once per
 * window, since each call makes another audio element and adds listeners to the window.
 */
import { saveSettings } from '../../../src/settings/settingsStore';
import { createObservable, type WritableObservable } from '../../../src/state/observable';
import {
  type AppFrame,
  createQueuePlayer,
  createSearchField,
  type Navigation,
  type Opener,
} from '../frame';
import { createPodcastPlayer, createQueueStore } from '../listening';
import { createSettingsTools, type SettingsPanel, type SettingsTools } from '../settings';
import { createSidebarLayoutStore } from '../stores/folders';
import { createReaderStore } from '../stores/reader';
import { createShareScreens, type ShareScreens } from '../stores/share';
import { createTranscriber } from '../transcription';
import { takeHandOvers } from './droppedAndPasted';
import type { StartedAccount } from './startAccount';
import type { Looks } from './startLooks';
import { type Runtime, startStudy } from './startStudy';
import { createSubscribeScreens, type SubscribeScreens } from './subscribe/subscribeScreens';

/**
 * `bridge`, `settings` and `tell` are passed on into the frame as they came; the rest is used here
 * to build its other parts, or handed to the study.
 */
interface FrameDeps extends Pick<AppFrame, 'bridge' | 'settings' | 'tell'> {
  readonly runtime: Runtime;
  readonly navigation: Navigation;
  readonly opener: Opener;
  readonly looks: Looks;
  readonly person: StartedAccount;
  readonly settingsPanel: SettingsPanel;
  /** The learning panel lies over the page. */
  readonly isPanelDrawer: () => boolean;
}

/** What the application lends to its rooms, with the screens that lie over all of them. */
export interface WholeFrame extends AppFrame {
  readonly share: ShareScreens;
  readonly subscribing: SubscribeScreens;
  readonly settingsTools: SettingsTools;
  /** The list of keys is open. */
  readonly shortcutSheet: WritableObservable<boolean>;
}

export function createFrame(deps: FrameDeps): WholeFrame {
  const { bridge, settings, looks, person, navigation, opener, tell } = deps;
  const { reader } = bridge;
  const { account, isSignedIn, isCovered, whenSignedIn } = person;
  const signIn = person.accountScreens.openLogin;

  // Made before the settings tools, which open the list of keys through it. The same observable
  // goes out in the frame, so whoever draws the list sees it change.
  const shortcutSheet = createObservable(false);
  const settingsTools = createSettingsTools({
    ...looks,
    bridge,
    settings,
    saveSettings,
    account,
    isSignedIn,
    showShortcuts: () => shortcutSheet.set(true),
    tell,
  });
  const share = createShareScreens();
  // The study gets all of `deps` besides the two parts made above, so a new field in FrameDeps
  // reaches it without a change here.
  const studying = startStudy({ ...deps, settingsTools, share });
  const player = createPodcastPlayer({ host: bridge, audio: new Audio(), page: document });
  const queue = createQueuePlayer({
    player,
    navigation,
    opener,
    reader,
    tell,
    store: createQueueStore(),
    isBusy: studying.study.host.isBusy,
  });
  const subscribing = createSubscribeScreens({ reader, signIn, whenSignedIn, tell });
  // Later entries win over the two spreads: a key of the same name in `looks` or `studying` would
  // be replaced by the one written out below.
  return {
    ...looks,
    ...studying,
    bridge,
    settings,
    settingsTools,
    shortcutSheet,
    navigation,
    opener,
    share,
    player,
    queue,
    subscribing,
    isSignedIn,
    isCovered,
    signIn,
    tell,
    transcriber: createTranscriber(reader),
    subscriptions: createReaderStore({ reader, appearance: looks.appearance }),
    folders: createSidebarLayoutStore(reader),
    search: createSearchField({ navigation, onLink: subscribing.add }),
    sync: {
      // Without accounts the state reads as null, whatever the account store holds. Subscribers
      // are still told of every change in that store, not only of changes to `sync`.
      get: () => (bridge.noAccount ? null : account.get().sync),
      subscribe: account.subscribe,
    },
    addSubscription: subscribing.add,
    importSubscriptions: subscribing.importOpml,
    isDragging: takeHandOvers({
      page: window,
      bridge,
      isCovered,
      // Wraps the paths in a request for the opener, which decides with `isForStudy` at hand what
      // becomes of them.
      openFiles: (paths, isForStudy) => opener.open({ kind: 'files', paths, isForStudy }),
      importOpml: subscribing.importOpmlFile,
      addSubscription: subscribing.add,
    }),
  };
}
