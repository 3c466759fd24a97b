/*
 * Joins the stores of sources, layout, navigation and sign-in into the section below the pages. It
 * shows either an invitation to add a first subscription or a head with tools, a note for those
 * not signed in, and the tree. It holds the id of the folder being named, which links two
 * children: the organize menu sets it for a new folder, and the tree sets it for a rename and
 * clears it when the name is done.
 */
import { useEffect, useState } from 'react';
import { keysOf } from '../../../src/keys/appKeys';
import type { Observable } from '../../../src/state/observable';
import type { FolderShelf, Navigation } from '../frame';
import { Button, Icon, IconButton, useObservable } from '../kit';
import type { SidebarLayoutStore } from '../stores/folders';
import type { ReaderStore } from '../stores/reader';
import { OrganizeMenu } from './OrganizeMenu';
import { refreshAgeLabel, stoppedAtLabel } from './refreshAge';
import styles from './Subscriptions.module.css';
import { SubscriptionTree } from './SubscriptionTree';

export interface SubscriptionsProps {
  readonly navigation: Navigation;
  readonly subscriptions: ReaderStore;
  readonly folders: SidebarLayoutStore;
  /** Folders of this machine. */
  readonly shelf: FolderShelf;
  readonly isSignedIn: Observable<boolean>;
  readonly onAdd: () => void;
  readonly onLogin: () => void;
}

const MINUTE_MS = 60_000;

/** How long ago something was fetched, as people say it. */
function useRefreshAge(time: number): string {
  // The count itself is not read. Changing it draws the component again, and the label is worked
  // out anew from the same `time`; without it the age would stand still until something else
  // changed.
  const [, tick] = useState(0);
  useEffect(() => {
    const timer = setInterval(() => tick((count) => count + 1), MINUTE_MS);
    // Stops the timer when the section goes away.
    return () => clearInterval(timer);
  }, []);
  return refreshAgeLabel(time);
}

/** Everything that is subscribed to, and what can be done about it. */
export function Subscriptions(props: SubscriptionsProps) {
  const { navigation, subscriptions, shelf, onAdd, onLogin } = props;
  const isSignedIn = useObservable(props.isSignedIn);
  const sources = useObservable(subscriptions, (state) => state.sources);
  const isLoaded = useObservable(subscriptions, (state) => state.loaded);
  const layout = useObservable(props.folders);
  const current = useObservable(navigation, ({ page }) => page.name);
  const view = useObservable(subscriptions, (state) => state.view);
  const hasFolders = useObservable(shelf, ({ folders }) => folders.length > 0);
  const [naming, setNaming] = useState<string | null>(null);
  // The latest fetch of any source, with null counted as 0: times 500, null and 900 give 900. The
  // leading 0 matters for an empty list, where `Math.max` would give minus infinity.
  const fetchedAt = Math.max(0, ...sources.map((source) => source.fetchedAt ?? 0));
  const age = useRefreshAge(fetchedAt);
  // Shown in place of the age when signed out. If nothing was ever fetched it is empty, and the
  // head gets no tooltip.
  const stopped = fetchedAt > 0 ? stoppedAtLabel(fetchedAt) : '';

  // Until loading is done an empty list proves nothing, so the invitation waits for `isLoaded`.
  // This return must stay below the hooks, which React needs in the same order on every render.
  if (isLoaded && sources.length === 0 && !hasFolders) {
    return (
      <section aria-label="订阅" className={styles.none}>
        <h2>订阅</h2>
        <p>还没有订阅</p>
        <Button size="small" icon="plus" onClick={onAdd}>
          添加订阅
        </Button>
      </section>
    );
  }
  return (
    <section aria-label="订阅" className={styles.section}>
      <header className={styles.head} title={(isSignedIn ? age : stopped) || undefined}>
        <h2>订阅</h2>
        {sources.length > 0 && <span className={styles.total}>{sources.length}</span>}
        <span className={styles.tools}>
          <OrganizeMenu sort={layout.sort} change={props.folders.change} onNew={setNaming} />
          <IconButton
            size="small"
            icon="plus"
            label="添加订阅"
            shortcut={keysOf('add-feed')}
            onClick={onAdd}
          />
        </span>
      </header>
      {!isSignedIn && (
        <p role="status" className={styles.away}>
          <Icon name="unsynced" size={14} />
          <span>登录后才会更新</span>
          <Button kind="link" onClick={onLogin}>
            登录
          </Button>
        </p>
      )}
      <SubscriptionTree
        sources={sources}
        layout={layout}
        naming={naming}
        change={props.folders.change}
        onNaming={setNaming}
        current={current === 'reader' && view.kind === 'source' ? view.key : null}
        onSource={(key) => navigation.go('reader', { kind: 'source', key })}
      />
    </section>
  );
}
