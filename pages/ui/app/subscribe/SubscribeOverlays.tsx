/*
 * Draws the two dialogs for new subscriptions from the state that `screens` holds, and keeps no
 * state of its own. A dialog's callbacks go back into `screens`, which changes what is drawn next.
 * Handlers that lead to another page pass through `leaveTo`, so no dialog stays open over the
 * place they go to.
 */
import type { Bridge } from '../../../../src/bridge/channels';
import type { Observable } from '../../../../src/state/observable';
import type { FolderShelf, Navigation } from '../../frame';
import { useObservable } from '../../kit';
import { AddSubscriptionDialog, ImportResults } from '../../subscriptions';
import type { SubscribeScreens } from './subscribeScreens';

interface SubscribeOverlaysProps {
  readonly screens: SubscribeScreens;
  readonly bridge: Pick<Bridge, 'reader' | 'platform'>;
  readonly navigation: Navigation;
  readonly shelf: FolderShelf;
  readonly isSignedIn: Observable<boolean>;
  readonly onLogin: () => void;
}

/** The dialogs that bring new subscriptions. */
export function SubscribeOverlays(props: SubscribeOverlaysProps) {
  const { screens, bridge, navigation, shelf, onLogin } = props;
  const isSignedIn = useObservable(props.isSignedIn);
  const { adding, importing } = useObservable(screens);
  const { reader } = bridge;
  // Closing the adding dialog brings a finished import's result back into sight, so the import is
  // closed too. One that still runs is merely hidden by this.
  const leaveTo = (go: () => void) => () => {
    screens.closeAdding();
    screens.closeImport();
    go();
  };
  // An empty text still opens the dialog; null closes it. As the text is also the key, another
  // address mounts a fresh dialog.
  return (
    <>
      {adding !== null && (
        <AddSubscriptionDialog
          key={adding}
          reader={reader}
          isSignedIn={isSignedIn}
          onLogin={onLogin}
          initial={adding}
          onClose={screens.closeAdding}
          onDone={(key) => leaveTo(() => navigation.go('reader', { kind: 'source', key }))()}
          onImport={screens.importOpml}
          onImportApple={bridge.platform === 'darwin' ? screens.importApple : undefined}
          onOpenFolder={leaveTo(() => shelf.pick('folder'))}
          onLocal={leaveTo(shelf.show)}
          onYoutube={
            navigation.has('youtube') ? leaveTo(() => navigation.go('youtube')) : undefined
          }
        />
      )}
      {importing && (
        <ImportResults
          {...importing}
          subscribe={reader.subscribe}
          onClose={screens.closeImport}
          onRetry={screens.retry}
        />
      )}
    </>
  );
}
