/*
 * Shows the settings as a column with a search field, an account entry, a rail of groups, and a
 * body that holds one group, the account or the search hits. The panel knows which place is open,
 * while the query and the row to jump to are local state. Changes of place made here go through
 * open, which ends a search first. A picked hit opens its group, and an effect then jumps to the
 * row.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { AccountGroup, accountInitial, SyncChip } from '../account';
import {
  Button,
  ErrorBoundary,
  Icon,
  IconButton,
  isEditableTarget,
  NARROWS_VIEWS,
  preventButtonFocus,
  SETTINGS_WIDTH,
  TextField,
  useEscape,
  useObservable,
} from '../kit';
import type { SettingsPanel } from './openAndCloseSettings';
import { useReset } from './resets/useReset';
import { SettingsNote } from './rows';
import styles from './SettingsPage.module.css';
import { jumpToRow } from './search/jumpToRow';
import { SettingsSearchHits } from './search/SettingsSearchHits';
import type { SettingsIndexItem } from './search/settingsIndex';
import { NOT_RESET } from './settingsErrors';
import { type SettingsGroup, type SettingsPlace, settingsGroups } from './settingsGroups';
import { useSettingsTools } from './settingsTools';

interface SettingsPageProps {
  readonly panel: SettingsPanel;
  readonly onLogin: () => void;
}

/** The settings, in a column beside the page that they change. */
export function SettingsPage({ panel, onLogin }: SettingsPageProps) {
  const { bridge, account, settings } = useSettingsTools();
  const isRead = useObservable(settings, (value) => value !== null);
  const { place } = useObservable(panel);
  const [query, setQuery] = useState('');
  const [wanted, setWanted] = useState<SettingsIndexItem | null>(null);
  const page = useRef<HTMLElement>(null);
  const body = useRef<HTMLDivElement>(null);
  // Until the settings are read, typed text stays in the field but brings up no hits. A query of
  // nothing but spaces counts as none.
  const isSearching = isRead && query.trim() !== '';
  useEscape(true, panel.close);
  useEscape(isSearching, () => setQuery(''));
  // Runs once per mount. The focused element has to be noted before the focus moves to the page,
  // since it gets the focus back on unmount.
  useEffect(() => {
    // Tab goes on from here, and the keys of a study beside it still work.
    const before = document.activeElement;
    page.current?.focus({ preventScroll: true });
    return () => {
      if (before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, []);
  // Depends on the identity of wanted, so a fresh object jumps again. What jumpToRow returns is
  // handed to React as the effect's cleanup.
  useEffect(() => {
    if (wanted && body.current) return jumpToRow(body.current, wanted);
  }, [wanted]);

  function open(next: SettingsPlace) {
    setQuery('');
    setWanted(null);
    panel.open(next);
  }

  // The account place has no group, which is how the content below is chosen. A place that matches
  // no group's id falls back to the first group, and the rail marks that one as current.
  const group =
    place === 'account'
      ? null
      : (settingsGroups.find(({ id }) => id === place) ?? settingsGroups[0]);
  const content = group ? (
    <GroupBody key={group.id} group={group} isRead={isRead} />
  ) : (
    <AccountGroup account={account} onLogin={onLogin} />
  );
  return (
    <aside
      {...NARROWS_VIEWS}
      ref={page}
      tabIndex={-1}
      // Space belongs to the player, unless the keyboard is what put the focus here.
      data-takes-space=""
      onMouseDown={(event) => {
        preventButtonFocus(event);
        // Runs on mouse down, so a field has lost the focus before the pressed button's click
        // handler runs.
        leaveField(event.target as Element);
      }}
      aria-label="设置"
      className={styles.page}
      style={{ width: SETTINGS_WIDTH }}
    >
      <header className={styles.head}>
        <b>设置</b>
        <IconButton label="关上设置" icon="close" data-closes-panel="" onClick={panel.close} />
      </header>
      <div className={styles.top}>
        <TextField
          label="搜索设置"
          placeholder="搜索设置"
          icon="search"
          canClear
          className={styles.search}
          value={query}
          onChange={setQuery}
        />
        {!bridge.noAccount && (
          <AccountEntry
            isCurrent={place === 'account'}
            onOpen={() => open('account')}
            onLogin={onLogin}
          />
        )}
      </div>
      <div ref={body} key={isSearching ? 'search' : place} className={styles.body}>
        {isSearching ? (
          <SettingsSearchHits
            query={query}
            onPick={(item) => {
              // open has to come first, as it sets wanted to null: in the other order the null
              // would win and no jump would follow.
              open(item.group);
              setWanted({ ...item }); // another jump, also to the same row
            }}
          />
        ) : (
          <ErrorBoundary resetKey={place}>{content}</ErrorBoundary>
        )}
      </div>
      <nav aria-label="设置分组" className={styles.rail}>
        {settingsGroups.map(({ id, icon, title, shortTitle = title }) => (
          <button
            key={id}
            type="button"
            title={title}
            aria-label={title}
            aria-current={id === group?.id || undefined}
            data-group={id}
            onClick={() => open(id)}
          >
            <Icon name={icon} size={18} />
            {shortTitle}
          </button>
        ))}
      </nav>
    </aside>
  );
}

/** Buttons don't take the focus, but a name that was typed is to be kept before they act. */
function leaveField(pressed: Element) {
  // A press is elsewhere only if the focused field has a label around it and the press fell
  // outside that label. Without a label the chain gives undefined, not false, and nothing is
  // blurred.
  const field = document.activeElement;
  const isElsewhere = field?.closest('label')?.contains(pressed) === false;
  if (isElsewhere && isEditableTarget(field)) (field as HTMLElement).blur();
}

interface GroupBodyProps {
  readonly group: SettingsGroup;
  /** Until then its rows have nothing to show. */
  readonly isRead: boolean;
}

/**
 * The title doesn't wait for isRead, only the rows do. Their element is memoised, so React can
 * skip them when this component renders again with the same group.
 */
function GroupBody({ group, isRead }: GroupBodyProps) {
  const { canReset, hasFailed, reset } = useReset([group.id]);
  // The way back is looked for at every change of any setting. The rows see to themselves.
  const rows = useMemo(() => <group.Body />, [group]);
  return (
    <section>
      <header className={styles.title}>
        <h2>{group.title}</h2>
        {canReset && (
          <Button kind="quiet" size="small" icon="reload" onClick={() => void reset()}>
            恢复默认
          </Button>
        )}
      </header>
      {isRead && rows}
      {hasFailed && <SettingsNote isProblem>{NOT_RESET}</SettingsNote>}
    </section>
  );
}

interface AccountEntryProps {
  readonly isCurrent: boolean;
  readonly onOpen: () => void;
  readonly onLogin: () => void;
}

/** Who is signed in, or the way to it. */
function AccountEntry({ isCurrent, onOpen, onLogin }: AccountEntryProps) {
  const { view, sync } = useObservable(useSettingsTools().account);
  // Without a view it isn't known whether anybody is signed in, so neither button is drawn.
  if (!view) return null;
  // An unverified account is shown like a signed-in one and leads to the account place. Any other
  // state gets the button that calls onLogin.
  if (view.state !== 'signed-in' && view.state !== 'unverified') {
    return (
      <button type="button" aria-haspopup="dialog" className={styles.account} onClick={onLogin}>
        <span className={styles.initial}>
          <Icon name="account" size={18} />
        </span>
        登录
        <Icon name="chev" size={16} />
      </button>
    );
  }
  const email = view.email ?? '';
  return (
    <button
      type="button"
      aria-current={isCurrent || undefined}
      className={styles.account}
      onClick={onOpen}
    >
      <span aria-hidden="true" data-no-i18n="" className={styles.initial}>
        {accountInitial(email)}
      </span>
      <span data-no-i18n="" title={email} className={styles.email}>
        {email}
      </span>
      <SyncChip sync={sync} />
    </button>
  );
}
