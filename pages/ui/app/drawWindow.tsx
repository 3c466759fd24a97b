/*
 * Puts the React tree of the whole window together from the frame and mounts it in #root. The
 * sidebar, dialogs, playing bar and small player are prepared first and handed to App or set
 * beside it, inside the contexts that lend tools to the components below. The tree is built at
 * once, but its components run only after `textsIn` has resolved. The function is meant to run
 * once, as it creates the React root itself.
 */
import type { ComponentProps } from 'react';
import { createRoot } from 'react-dom/client';
import { CardFactsContext, createCardFacts } from '../cards';
import { createShowTools, type FolderShelf } from '../frame';
import { ErrorBoundary } from '../kit';
import { PlayQueueContext, QueueDrawer } from '../listening';
import { MiniWindow } from '../miniPlayer';
import { loadJapaneseLookup, StudyContext } from '../session';
import { SettingsToolsContext, ShortcutSheet } from '../settings';
import { ShareOverlay } from '../share';
import { ShowToolsContext } from '../shows';
import { Sidebar } from '../sidebar';
import { NowPlayingSlot } from '../study';
import { App } from './App';
import type { WholeFrame } from './createFrame';
import { openHeard } from './openHeard';
import { SubscribeOverlays } from './subscribe/SubscribeOverlays';

type AppProps = ComponentProps<typeof App>;

/** What the window shows around its rooms. */
interface Surroundings
  extends Pick<
    AppProps,
    | 'runSession'
    | 'media'
    | 'account'
    | 'accountScreens'
    | 'entrance'
    | 'onWelcomed'
    | 'settings'
    | 'notice'
    | 'sidebar'
    | 'pageLayout'
    | 'topBar'
    | 'updates'
  > {
  /**
   * Taken out before the rest is spread into App: the sidebar and the subscribe overlays share
   * this one shelf.
   */
  readonly shelf: FolderShelf;
  /** Carries out what the small player asks for. */
  readonly onMiniAct: ComponentProps<typeof MiniWindow>['onAct'];
}

/** Draws the window as soon as its texts are there, else it would flash up in Chinese. */
export function drawWindow(
  textsIn: Promise<unknown>,
  frame: WholeFrame,
  { shelf, onMiniAct, ...app }: Surroundings,
): void {
  const container = document.getElementById('root');
  if (!container) throw new Error('The page has no #root');
  const root = createRoot(container);
  const { bridge, navigation, subscriptions, folders, player, queue, parked, appearance } = frame;
  const { subscribing, share, search, isSignedIn, signIn } = frame;

  // A function and not an element, because App supplies the `place` props at the moment it renders
  // the sidebar.
  const sidebar: AppProps['renderSidebar'] = (place) => (
    <Sidebar
      {...place}
      navigation={navigation}
      subscriptions={subscriptions}
      folders={folders}
      shelf={shelf}
      isSignedIn={isSignedIn}
      onAdd={() => subscribing.add()}
      onLogin={signIn}
    />
  );
  const dialogs = (
    <>
      <SubscribeOverlays
        bridge={bridge}
        navigation={navigation}
        shelf={shelf}
        isSignedIn={isSignedIn}
        screens={subscribing}
        onLogin={signIn}
      />
      <ShortcutSheet isOpen={frame.shortcutSheet} />
      <ShareOverlay
        screens={share}
        images={bridge.reader}
        canShare={bridge.platform === 'darwin'}
      />
    </>
  );
  const nowBar = (
    <NowPlayingSlot
      player={player}
      queue={queue}
      parked={parked}
      appearance={appearance}
      onOpen={(item) => {
        // Nobody waits for the promise of a click, so a failure is logged here.
        openHeard(item, frame).catch((error) =>
          console.error('[Tessaline] 播放详情没打开：', error),
        );
      }}
    />
  );
  // With `noMini` set this is `false`, which React draws as nothing.
  const mini = !bridge.noMini && (
    <MiniWindow
      appearance={appearance}
      navigation={navigation}
      parked={parked}
      player={player}
      onAct={onMiniAct}
      onOpen={() => {
        // The small player goes and the main window comes forward before the parked study opens.
        // With nothing parked, the window still comes to the front.
        bridge.hideMini();
        bridge.toFront();
        parked.get()?.open();
      }}
    />
  );
  // From here on `window` names this element and hides the browser's global in the whole function,
  // so browser calls have to go without that prefix, as `requestIdleCallback` does below. The
  // context values are created once, with the tree, and therefore stay the same objects through
  // every later render. `lights` is read now too: the root's `data-corner` must be set before
  // drawWindow is called.
  const window = (
    <SettingsToolsContext value={frame.settingsTools}>
      <ShowToolsContext value={createShowTools(frame)}>
        <StudyContext value={frame.study}>
          <ErrorBoundary root>
            <PlayQueueContext value={queue}>
              <CardFactsContext value={createCardFacts(bridge.reader)}>
                <App
                  {...app}
                  navigation={navigation}
                  dialogs={dialogs}
                  nowBar={nowBar}
                  search={search}
                  renderSidebar={sidebar}
                  queue={
                    <QueueDrawer
                      queue={queue}
                      subscriptions={subscriptions}
                      readItem={bridge.reader.item}
                    />
                  }
                  hasNoAccount={bridge.noAccount === true}
                  lights={document.documentElement.dataset.corner !== undefined}
                  popupMenu={bridge.platform === 'win32' ? bridge.popupMenu : undefined}
                />
                {mini}
              </CardFactsContext>
            </PlayQueueContext>
          </ErrorBoundary>
        </StudyContext>
      </ShowToolsContext>
    </SettingsToolsContext>
  );
  // Only the mounting waits. Texts that components look up while rendering are there by then, but
  // anything called directly while the tree was built ran earlier.
  void textsIn.then(() => {
    root.render(window);
    // Before somebody clicks on a word.
    requestIdleCallback(loadJapaneseLookup);
  });
}
