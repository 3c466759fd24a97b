/*
 * Lays out the column of pages from top to bottom: home, the fixed entries around the local films,
 * saved items and the subscriptions. Apart from the local rows, an entry is drawn only if
 * `navigation.has` knows its page. The current page comes from the navigation and the unread sum
 * from the reader's store, so rows follow both without state of their own. The whole props object
 * goes on to `Subscriptions`, whose props this component extends.
 */
import type { ReactNode } from 'react';
import { AppMark, SIDEBAR_WIDTH, SidebarToggle, useObservable } from '../kit';
import { countUnread } from '../stores/reader';
import { useSavedCount } from '../stores/saved';
import { LocalRows } from './LocalRows';
import { NavRow } from './NavRow';
import styles from './Sidebar.module.css';
import { Subscriptions, type SubscriptionsProps } from './Subscriptions';
import { UnreadCount } from './UnreadCount';

interface SidebarProps extends SubscriptionsProps {
  /** The window's own buttons lie over its corner. */
  readonly lights: boolean;
  readonly onToggle: () => void;
}

/**
 * Page name, label and icon. `as const` keeps the names as literals rather than plain strings,
 * which `navigation` and `NavRow` are then given.
 */
const ABOVE_LOCAL = [
  ['podcasts', '播客', 'headphones'],
  ['books', '书', 'library'],
  ['channels', 'YouTube', 'channels'],
] as const;
const BELOW_LOCAL = [['netflix', 'Netflix', 'sites']] as const;

/** The way to all pages. What no room of the application has stands nowhere here. */
export function Sidebar(props: SidebarProps) {
  const { navigation, subscriptions, shelf, lights } = props;
  const current = useObservable(navigation, ({ page }) => page.name);
  const unread = useObservable(subscriptions, ({ sources }) => countUnread(sources));
  // The view is kept apart from the page, so the home row needs both: the reader page is current,
  // and its view is today's. With a single source open, the page is still `reader` but home is not
  // marked.
  const isHome = useObservable(subscriptions, ({ view }) => view.kind === 'today');

  // A page that is not there gives false, which React draws as nothing.
  const entries = (rows: typeof ABOVE_LOCAL | typeof BELOW_LOCAL): ReactNode =>
    rows.map(
      ([name, label, icon]) =>
        navigation.has(name) && (
          <NavRow
            key={name}
            icon={icon}
            isCurrent={current === name}
            onClick={() => navigation.go(name)}
          >
            {label}
          </NavRow>
        ),
    );

  return (
    <nav aria-label="主导航" className={styles.side} style={{ width: SIDEBAR_WIDTH }}>
      <header className={styles.head} data-lights={lights || undefined}>
        <p className={styles.brand} data-no-i18n="">
          <AppMark size={26} />
          <b>Tessaline</b>
          <span>澄汐</span>
        </p>
        <span className={styles.toggle}>
          <SidebarToggle on onToggle={props.onToggle} />
        </span>
      </header>
      <div className={styles.scroll}>
        {navigation.has('reader') && (
          <NavRow
            icon="home"
            end={<UnreadCount count={unread} />}
            isCurrent={current === 'reader' && isHome}
            onClick={() => navigation.go('reader', { kind: 'today' })}
          >
            首页
          </NavRow>
        )}
        {entries(ABOVE_LOCAL)}
        <LocalRows shelf={shelf} isOn={current === 'local'} />
        {entries(BELOW_LOCAL)}
        {navigation.has('saved') && (
          <>
            <hr className={styles.rule} />
            <NavRow
              icon="saved"
              end={<SavedCount />}
              isCurrent={current === 'saved'}
              onClick={() => navigation.go('saved')}
            >
              收藏
            </NavRow>
          </>
        )}
        {navigation.has('reader') && <Subscriptions {...props} />}
      </div>
    </nav>
  );
}

/**
 * A component of its own, so a change in the saved items draws this number again and not the whole
 * column. It is also mounted only where the saved page exists. Three lines and two words give 5;
 * zero gives false and no empty badge.
 */
function SavedCount() {
  const count = useSavedCount(({ lines, words }) => lines.length + words.length);
  return count > 0 && <span className={styles.count}>{count}</span>;
}
